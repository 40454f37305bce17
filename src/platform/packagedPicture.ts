import type { ImageSourcePropType } from 'react-native';

/** A PNG picture that the app brings along, as a data address. */
export type PackagedPicture = (source: ImageSourcePropType) => Promise<string>;

export const packagedPicture: PackagedPicture = async () => '';
