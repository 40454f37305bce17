/** The language tags that the user prefers, most wanted first, such as "zh-Hant-TW". Plain Node speaks English. */
export const deviceLocales = (): string[] => ['en-US'];
