/** A part of a picture as wide as the picture, in its pixels. */
export interface PictureBand {
  top: number;
  width: number;
  height: number;
}

/** How much there is to see in a band: the length of its Base64 text as a small JPEG. */
export type DetailOf = (uri: string, band: PictureBand) => Promise<number>;

export const detailOf: DetailOf = async () => {
  throw new Error('Nothing here opens pictures');
};
