// First, as in the app.
import './fixedFontScale.native';
import { render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Text, TextInput } from 'react-native';

test('texts ignore the font size of the phone unless they ask for it', () => {
  const field = createRef<TextInput>();
  render(
    <>
      <Text>fixed</Text>
      <Text allowFontScaling>follows</Text>
      <TextInput ref={field} placeholder="field" />
    </>,
  );
  expect(screen.getByText('fixed').props.allowFontScaling).toBe(false);
  expect(screen.getByText('follows').props.allowFontScaling).toBe(true);
  expect(screen.getByPlaceholderText('field').props.allowFontScaling).toBe(false);
  expect(typeof field.current?.focus).toBe('function');
  expect(typeof TextInput.State.currentlyFocusedInput).toBe('function');
});
