type Size = number | string | undefined;

/** A size as a number: a text counts by its leading number. */
export function leadingNumber(size: unknown): number | undefined {
  const number = typeof size === 'number' ? size : parseFloat(String(size ?? ''));
  return Number.isFinite(number) ? number : undefined;
}

/** A `width` or `height` attribute as a style has it. */
export const attributeSize = (value: string | undefined): Size =>
  /^\s*\d+(?:\.\d+)?%\s*$/.test(value ?? '') ? value?.trim() : leadingNumber(value);

/** How large an inline drawing becomes. It never is wider than its text. */
export function drawingSize(width: number | undefined, height: number | undefined, contentWidth: number) {
  if (width !== undefined && width <= contentWidth) return { width, height };
  const scale = width === undefined ? 1 : contentWidth / width;
  return { width: contentWidth, height: height === undefined ? undefined : height * scale };
}

export const isImageAddress = (source: string): boolean => /^(?:https?:|data:image)/i.test(source.trim());
