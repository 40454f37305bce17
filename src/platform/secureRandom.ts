/** Whole numbers of 32 bits that nobody can guess. */
export const secureRandomNumbers = (count: number): Uint32Array =>
  crypto.getRandomValues(new Uint32Array(count));
