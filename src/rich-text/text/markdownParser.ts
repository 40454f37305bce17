import MarkdownIt from 'markdown-it';

/** The one markdown reader of the app. It is heavy: only files that are themselves loaded on demand import it. */
export const markdownParser = new MarkdownIt({
  html: true,
  linkify: true,
  typographer: false,
  breaks: false,
});
