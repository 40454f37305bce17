import { createElement, type ComponentType } from 'react';

// An import would give a copy of the package's record; this is the one that everybody reads.
// eslint-disable-next-line @typescript-eslint/no-require-imports
const reactNative: Record<'Text' | 'TextInput', ComponentType> = require('react-native');

// Function components have no default properties any more, so whoever asks for these two gets them wrapped.
for (const name of ['Text', 'TextInput'] as const) {
  const Original: ComponentType<{ allowFontScaling?: boolean }> = reactNative[name];
  const Fixed = (props: object) => createElement(Original, { allowFontScaling: false, ...props });
  const Wrapped = Object.assign(Fixed, Original, { displayName: name });
  Object.defineProperty(reactNative, name, { configurable: true, enumerable: true, get: () => Wrapped });
}
