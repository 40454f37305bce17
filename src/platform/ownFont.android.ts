import { StyleSheet } from 'react-native';

// Android's own font is there without being named. A name that the phone doesn't know gets it too, but only regular or
// bold, and titles and buttons lie between.
StyleSheet.setStyleAttributePreprocessor('fontFamily', (family: unknown) =>
  typeof family === 'string' && family.startsWith('Noto Sans') ? null : family,
);
