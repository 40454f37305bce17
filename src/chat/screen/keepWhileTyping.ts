import { rowText, type Rows } from '@/chat/engine/rows';

/**
 * While an answer is being typed out, its text changes many times a second, and nothing else does. What follows from the
 * rows as a whole is then the same as before, and needn't be worked out again: the last list stands for the new one.
 */
export function keepWhileTyping(): (rows: Rows) => Rows {
  let kept: Rows = [];
  let last: Rows = [];
  return (rows) => {
    const [typed, before] = [rows.at(-1), last.at(-1)];
    const isSameAnswer =
      rows.length === last.length &&
      typed?.isStreaming === true &&
      typed.clientId === before?.clientId &&
      rowText(typed).trim() !== '' &&
      rowText(before ?? {}).trim() !== '' &&
      rows.every((row, index) => index === rows.length - 1 || row === last[index]);
    last = rows;
    if (!isSameAnswer) kept = rows;
    return kept;
  };
}
