import { StyleSheet } from 'react-native';

// React Native loses a hair of a paragraph's height on the way to whole pixels, and iOS leaves out the line that no
// longer fits. Lines that are a hair lower always fit. React Native 0.88 rounds rightly; then this file can go.
StyleSheet.setStyleAttributePreprocessor('lineHeight', (height: unknown) =>
  typeof height === 'number' ? height - 0.01 : height,
);
