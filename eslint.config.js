const { defineConfig } = require('eslint/config');
const expo = require('eslint-config-expo/flat');

const noLookbehind = {
  selector: 'Literal[regex.pattern=/\\(\\?<[!=]/]',
  message: 'Safari before 16.4 reads no script that has a lookbehind in it.',
};

module.exports = defineConfig([
  { ignores: ['**/dist/**', '.expo/**', 'android/**', 'ios/**'] },
  expo,
  {
    rules: {
      eqeqeq: ['error', 'smart'],
      'prefer-const': 'error',
      // Types and imports are checked by the compiler, and layers by dependency-cruiser.
      'import/no-unresolved': 'off',
      'import/namespace': 'off',
    },
  },
  {
    files: ['**/*.{ts,tsx}'],
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
    },
  },
  {
    // The package's front door brings in all of its 1,700 icons.
    files: ['src/**/*.{ts,tsx}'],
    rules: {
      '@typescript-eslint/no-restricted-imports': [
        'error',
        {
          name: 'lucide-react-native',
          allowTypeImports: true,
          message: "Import each icon from 'lucide-react-native/icons/…'.",
        },
      ],
    },
  },
  {
    // A test's fixtures are handed on with a function named `use`, which is no hook.
    files: ['e2e/**'],
    rules: { 'react-hooks/rules-of-hooks': 'off', 'no-empty-pattern': 'off' },
  },
  {
    // Each launch of the played phone loads the app anew.
    files: ['src/testing/phone/**', '**/*.phone.test.tsx'],
    languageOptions: { globals: { __dirname: 'readonly' } },
    rules: { '@typescript-eslint/no-require-imports': 'off' },
  },
  {
    // What differs between phone and browser stands in `.web` files, so that screens never ask where they run.
    files: ['src/**/*.{ts,tsx}'],
    ignores: ['src/platform/**', 'src/ui/**', '**/*.test.*'],
    rules: {
      'no-restricted-properties': [
        'error',
        { object: 'Platform', property: 'OS', message: 'Ask a module of src/platform instead.' },
      ],
    },
  },
  { files: ['src/**/*.{ts,tsx}'], rules: { 'no-restricted-syntax': ['error', noLookbehind] } },
  {
    files: ['src/platform/**'],
    rules: {
      'no-restricted-syntax': [
        'error',
        noLookbehind,
        {
          selector: "CallExpression[callee.object.type='ImportExpression']",
          message: 'A missing package throws before there is a promise: await the import inside a `try`.',
        },
      ],
    },
  },
]);
