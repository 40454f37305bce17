/** The cover's height, and by how much everything is made smaller so that it fits. Both are 0 without any room. */
export function skeletonMeasures({ width, height }: { width: number; height: number }) {
  if (width <= 0 || height <= 0) return { scale: 0, cover: 0 };
  const cover = Math.min(0.78 * width, 360);
  const scale = Math.max(0.5, Math.min(1, height / (cover + 360)));
  return { scale, cover: cover * scale };
}
