// `*.test.ts` runs in plain Node: rules, core, back end, build scripts.
// `*.test.tsx` runs with the platform's test renderer: components and screens.
const preset = require('jest-expo/jest-preset');

const alias = { '^@/(.*)$': '<rootDir>/src/$1' };
const esmPackages = ['@noble/hashes'];

module.exports = {
  // Only for what hangs: on a busy machine a sound test takes many times as long as on an idle one.
  testTimeout: 120_000,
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
      testMatch: ['<rootDir>/src/**/*.test.tsx'],
      // These come as modules only.
      transformIgnorePatterns: preset.transformIgnorePatterns.map((pattern) =>
        pattern.replace('(?!(', `(?!(${esmPackages.join('|')}|stringify-entities|character-entities|`),
      ),
      // The same compilation as in the app, the React Compiler's included.
      transform: {
        '\\.[jt]sx?$': [
          'babel-jest',
          { caller: { name: 'metro', bundler: 'jest', platform: 'ios', supportsReactCompiler: true } },
        ],
      },
      // The device's facilities are played by the plain files, as in Node.
      moduleNameMapper: {
        // Jest takes scripts, not modules.
        '^lucide-react-native/icons/(.*)$': '<rootDir>/node_modules/lucide-react-native/dist/cjs/icons/$1.js',
        '^@/platform/(.*)$': ['<rootDir>/src/platform/$1.ts', '<rootDir>/src/platform/$1.tsx'],
        ...alias,
      },
      setupFiles: ['<rootDir>/src/testing/setup.ts'],
      fakeTimers: { enableGlobally: true },
    },
  ],
};
