// The package's own entry is one that the bundler can't read. This one holds all that it needs.
declare module 'pdf-lib/dist/pdf-lib.esm.min.js' {
  export { PDFDocument } from 'pdf-lib';
}
