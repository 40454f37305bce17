import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { PhoneScreen } from '@/testing/PhoneScreen';
import AppPhoneInput from './AppPhoneInput';

let edits: string[];

function Form({ disabled }: { disabled?: boolean }) {
  const [text, setText] = useState('');
  const [country, setCountry] = useState('CN');
  return (
    <AppPhoneInput
      value={text}
      countryCode={country}
      disabled={disabled}
      placeholder="Number"
      onChangeText={(next) => {
        edits.push(next);
        setText(next);
      }}
      onChangeCountry={(next) => {
        edits.push(next);
        setCountry(next);
      }}
    />
  );
}

const show = async (disabled?: boolean) => {
  edits = [];
  render(<Form disabled={disabled} />, { wrapper: PhoneScreen });
  // The names of the countries are loaded meanwhile.
  await act(async () => {});
};

test.each([
  ['+44 7400 123456', ['GB', '7400123456']],
  ['0044 7400 123456', ['GB', '7400123456']],
  ['\u202d+44 7400 123456\u202c', ['GB', '7400123456']],
  ['+44 7400', ['+44 7400']],
  ['7400 123456', ['7400 123456']],
  // The Vatican has numbers, but no codes go there.
  ['+39 06 69812345', ['+39 06 69812345']],
])('%s becomes %j', async (text, expected) => {
  await show();
  fireEvent.changeText(screen.getByLabelText('Number'), text);
  expect(edits).toEqual(expected);
});

test('a country is picked from the list, and the number stays', async () => {
  await show();
  fireEvent.changeText(screen.getByLabelText('Number'), '7400 123456');
  fireEvent.press(screen.getByLabelText(/\+86$/));
  fireEvent.press(await screen.findByLabelText('Albania, +355'));
  expect(edits).toEqual(['7400 123456', 'AL']);
  expect(screen.queryByLabelText('Albania, +355')).toBeNull();
  screen.getByLabelText(/\+355$/);
});

test('a disabled field neither opens the list nor takes a number', async () => {
  await show(true);
  fireEvent.press(screen.getByLabelText(/\+86$/));
  fireEvent.changeText(screen.getByLabelText('Number'), '1');
  expect([edits, screen.queryByText('A')]).toEqual([[], null]);
});
