/**
 * The country of the app store that the user shops in, three letters such as "CHN". Only iPhones tell, and only in a
 * build with a module for purchases.
 */
export const storefrontCountry = async (): Promise<string | undefined> => undefined;
