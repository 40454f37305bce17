import MarkdownIt from 'markdown-it';

/** The one markdown reader of the app. It is heavy: only files that are themselves loaded on demand import it. */
export const markdownParser = new MarkdownIt({
  html: true,
  linkify: true,
  typographer: false,
  breaks: false,
});

/**
 * Markdown tells where bold text begins and ends by the blanks around it. Chinese and Japanese write none, Korean none
 * before a particle: `**重点：**内容` would keep its asterisks.
 */
class StateOfAnyScript extends markdownParser.inline.State {
  override scanDelims(start: number, canSplitWord: boolean) {
    const run = super.scanDelims(start, canSplitWord);
    const before = this.src.charAt(start - 1);
    const after = this.src.charAt(start + run.length);
    if (!canSplitWord || !(UNSPACED.test(before) || UNSPACED.test(after))) return run;
    return { ...run, can_open: /\S/.test(after), can_close: /\S/.test(before) };
  }
}
markdownParser.inline.State = StateOfAnyScript;

const UNSPACED = /[\u1100-\u11FF\u2E80-\u9FFF\uAC00-\uD7AF\uF900-\uFAFF\uFF00-\uFFEF]/;

/** Nor does Chinese write a blank behind an address: it ends at the first mark that no address has. */
const { linkify } = markdownParser;
const match = linkify.match.bind(linkify);
const matchAtStart = linkify.matchAtStart.bind(linkify);
const MARKS = '\\u3000-\\u303F\\uFF00-\\uFF0F\\uFF1A-\\uFF20“”';
const anyMark = new RegExp(`[${MARKS}]`, 'g');
const address = new RegExp(`^(?:(?!&lt;)[^\\s${MARKS}])*`);
linkify.match = (text) => match(text.replace(anyMark, ' '));
linkify.matchAtStart = (text) => matchAtStart(address.exec(text)?.[0] ?? '');
