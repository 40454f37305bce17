/** Writes runs of empty lines as line breaks, which markdown would swallow; those at the very start fall away. */
export const breakLines = (text: string): string =>
  text
    .split('\n')
    .map((line, index, lines) => (isBlank(line) && isBlank(lines[index + 1]) ? '<br>' : line))
    .join('\n')
    .replace(/^(?:<br>\n)+/, '');

const isBlank = (line: string | undefined) => line !== undefined && line.trim() === '';
