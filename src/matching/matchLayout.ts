interface Surroundings {
  width: number;
  /** Of the system's texts. */
  fontScale: number;
  language: string;
}

/** How the cards of a result make use of a window. */
export function matchLayout({ width, fontScale, language }: Surroundings) {
  const isLargeText = fontScale >= 1.3;
  const isShortScript = /^(zh|ja)/i.test(language);
  return {
    /** People stand side by side. */
    isWide: width >= 720 && !isLargeText,
    /** Labels stand above their values, and names are never cut. */
    isLargeText,
    /** Tables keep a width at which they can be read, and scroll. */
    hasScrollingTables: isLargeText || (width < 480 && !isShortScript),
  };
}
