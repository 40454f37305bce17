// `*.test.ts` runs in plain Node: rules, core, back end, build scripts.
// `*.test.tsx` runs with the platform's test renderer: components and screens.
// `*.phone.test.tsx` runs with the whole app, once as iOS and once as Android puts it together.
const preset = require('jest-expo/jest-preset');
const phone = require('./src/testing/phone/jestProject');

// Far from UTC, and with summer time: whoever reads the date of the wrong clock gets another day.
process.env.TZ = 'America/Anchorage';

const alias = { '^@/(.*)$': '<rootDir>/src/$1' };
// Jest takes scripts, not modules.
const icons = {
  '^lucide-react-native/icons/(.*)$': '<rootDir>/node_modules/lucide-react-native/dist/cjs/icons/$1.js',
};
const esmPackages = ['@noble/hashes'];
// These come as modules only.
const transformIgnorePatterns = preset.transformIgnorePatterns.map((pattern) =>
  pattern.replace('(?!(', `(?!(${esmPackages.join('|')}|stringify-entities|character-entities|`),
);

module.exports = {
  // Only for what hangs: on a busy machine a sound test takes many times as long as on an idle one.
  testTimeout: 1_800_000,
  projects: [
    {
      displayName: 'node',
      testEnvironment: 'node',
      testMatch: ['<rootDir>/{src,backend,scripts}/**/*.test.ts'],
      moduleNameMapper: alias,
      transform: {
        '\\.[jt]sx?$': ['babel-jest', { caller: { name: 'metro', bundler: 'metro', platform: 'ios' } }],
      },
      transformIgnorePatterns: [`/node_modules/(?!(${esmPackages.join('|')})/)`],
    },
    {
      displayName: 'components',
      preset: 'jest-expo',
      testMatch: ['<rootDir>/src/**/!(*.phone).test.tsx'],
      transformIgnorePatterns,
      // The same compilation as in the app, the React Compiler's included.
      transform: {
        '\\.[jt]sx?$': [
          'babel-jest',
          { caller: { name: 'metro', bundler: 'jest', platform: 'ios', supportsReactCompiler: true } },
        ],
      },
      // The device's facilities are played by the plain files, as in Node.
      moduleNameMapper: {
        ...icons,
        '^@/platform/(.*)$': ['<rootDir>/src/platform/$1.ts', '<rootDir>/src/platform/$1.tsx'],
        ...alias,
      },
      setupFiles: ['<rootDir>/src/testing/setup.ts'],
      fakeTimers: { enableGlobally: true },
    },
    ...['ios', 'android'].map((platform) =>
      phone(platform, { transformIgnorePatterns, moduleNameMapper: { ...icons, ...alias } }),
    ),
  ],
};
