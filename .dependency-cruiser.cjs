// Which room may import which. Imports point one way:
// platform <- core <- i18n <- ui <- features <- shell <- app; `bazi` and the engines stand alone.
const features = 'analytics|auth|profiles|rich-text|chart|chat|creations|almanac|home|matching|me|updates';

const forbid = (name, from, to, comment) => ({
  name,
  severity: 'error',
  comment,
  from: { path: from, pathNot: '\\.test\\.tsx?$|^src/testing/' },
  to: { path: to, dependencyTypesNot: ['type-only'] },
});

module.exports = {
  forbidden: [
    {
      name: 'no-cycles',
      severity: 'error',
      from: {},
      to: { circular: true, viaOnly: { dependencyTypesNot: ['type-only'] } },
    },
    // Packages that only store builds install are imported dynamically; see src/platform/optionalPackages.d.ts.
    { name: 'no-unresolved', severity: 'error', from: {}, to: { couldNotResolve: true, dynamic: false } },
    forbid(
      'platform-is-the-floor',
      '^src/platform/',
      '^src/(?!platform/)',
      'platform/ knows nothing of the app.',
    ),
    forbid(
      'core-below-i18n',
      '^src/core/',
      `^src/(i18n|ui|${features}|shell|app)/`,
      'core/ offers places to register instead.',
    ),
    forbid('i18n-below-ui', '^src/i18n/', `^src/(ui|${features}|shell|app)/`),
    forbid('ui-below-features', '^src/ui/', `^src/(${features}|shell|app)/`),
    forbid('features-below-shell', `^src/(${features})/`, '^src/(shell|app)/'),
    forbid('shell-below-app', '^src/shell/', '^src/app/'),
    forbid('bazi-stands-alone', '^src/bazi/', '^src/(?!bazi/)', 'Pure rules: the back end runs them too.'),
    forbid('engines-stand-alone', '^src/[^/]+/engine/', 'node_modules/(react|@?(react-native|expo)[^/]*)/'),
    forbid(
      'today-loads-no-almanac',
      '^src/almanac/engine/(date|deviceLocalDate|types)\\.ts$',
      '^(?!src/almanac/engine/(date|types)\\.ts$)',
      'The home screen asks for the date at every start.',
    ),
    forbid(
      'core-runs-in-node',
      '^src/(core|bazi)/',
      'node_modules/@?(react-native|expo)[^/]*/',
      'Device and browser are reached through platform/.',
    ),
    forbid('backend-apart', '^src/', '^backend/'),
    forbid('no-tests-in-app', '^src/', '\\.test\\.tsx?$'),
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    exclude: { path: '^(\\.\\./)*(dist|build|\\.expo)/' },
    tsPreCompilationDeps: 'specify',
    tsConfig: { fileName: 'tsconfig.json' },
    enhancedResolveOptions: {
      exportsFields: ['exports'],
      extensions: ['.ts', '.tsx', '.js', '.json'],
      conditionNames: ['import', 'require', 'node', 'default', 'types'],
    },
  },
};
