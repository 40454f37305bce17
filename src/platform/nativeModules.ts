/** A module of the app binary by the name it is registered under; `null` where there is none, as in every browser. */
export const findNativeModule = (_name: string): unknown => null;
