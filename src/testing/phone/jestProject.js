const { getConfig } = require('expo/config');

const rootDir = `${__dirname}/../../..`;
process.env.LOCAL_BACKEND_URL ??= 'http://127.0.0.1:8787';
const appConfig = JSON.parse(JSON.stringify(getConfig(rootDir).exp));

/**
 * The whole app as one phone puts it together: `*.ios.*` or `*.android.*` before `*.native.*` before the plain files,
 * with the packages' own scripts. Only what lies below them is played, by `device.ts`.
 */
module.exports = (platform, { transformIgnorePatterns, moduleNameMapper }) => {
  const { watchPlugins: _, ...preset } = require(`jest-expo/${platform}/jest-preset`);
  return {
    ...preset,
    displayName: platform,
    testMatch: ['<rootDir>/src/**/*.phone.test.tsx'],
    transformIgnorePatterns,
    transform: {
      ...preset.transform,
      '\\.[jt]sx?$': [
        'babel-jest',
        { caller: { name: 'metro', bundler: 'jest', platform, supportsReactCompiler: true } },
      ],
    },
    moduleNameMapper: {
      ...preset.moduleNameMapper,
      ...moduleNameMapper,
      // As on phones, from its sources: the compiled code looks to the animations' copying as if it mentioned modules.
      '^react-native-keyboard-controller$': '<rootDir>/node_modules/react-native-keyboard-controller/src',
      '^expo-router/_ctx$': '<rootDir>/src/testing/phone/routes.ts',
      '\\.png$': '<rootDir>/src/testing/phone/png.js',
    },
    setupFiles: [...preset.setupFiles, '<rootDir>/src/testing/phone/device.ts'],
    globals: { appConfig },
    fakeTimers: { enableGlobally: true, doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] },
  };
};
