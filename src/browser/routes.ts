// Where a browser finds the screens of `src/app`. Those of the start come with the page. All others come together, when
// the first of them opens or the start is over: what two parts share, the bundler puts into the first load.

const start = require.context(
  '../app',
  true,
  /^\.\/(.*_layout|index|splash|\(home\)\/\(tabs\)\/index)\.tsx$/,
);
const startFiles = new Set(start.keys());
const files: string[] = require('../../build/routes.json');
let others: typeof start | undefined;

/** Answers with a promise only where it must: a screen that waits for one shows nothing for a moment. */
function load(file: string): unknown {
  if (startFiles.has(file)) return start(file);
  return others ? others(file) : fetchOthers().then((screens) => screens(file));
}

async function fetchOthers() {
  others = (await import('./allRoutes')).allRoutes;
  return others;
}

/** In place of the router's own list. */
export const ctx = Object.assign(load, { keys: () => files });
