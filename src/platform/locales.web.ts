export const deviceLocales = (): string[] => [...navigator.languages];
