// Everything that reads and draws markup. It is heavy, and loaded only through `import('./drawing')`: what two such
// parts shared, the bundler would put into the first load of the app.
export { default as MarkdownIt } from 'markdown-it';
export { default as ReportText } from './report/ReportText';
export { default as RichText } from './RichText';
export { unwrapUnknown } from './text/elements';
export { markdownParser } from './text/markdownParser';
