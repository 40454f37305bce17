// Runs before each component test file.
export {};
