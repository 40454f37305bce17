/**
 * Tells a browser in which language the page is, as a tag such as "zh-TW". By it screen readers choose their voice,
 * Chinese characters take their national forms, and lines break where readers expect it. Phones, and plain Node, have
 * no page.
 */
export function setPageLanguage(_tag: string): void {}
