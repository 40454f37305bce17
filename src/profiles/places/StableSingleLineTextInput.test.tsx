import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import StableSingleLineTextInput, { type StableSingleLineTextInputHandle } from './StableSingleLineTextInput';

const ref = createRef<StableSingleLineTextInputHandle>();
const field = (value: string) => (
  <StableSingleLineTextInput ref={ref} accessibilityLabel="Name" value={value} onChangeText={() => {}} />
);
const told = () => {
  const { value, defaultValue } = screen.getByLabelText('Name').props;
  return { value, defaultValue };
};

test('the field is told nothing while somebody writes in it', () => {
  const { rerender } = render(field('Mei'));
  const atFirst = told();
  fireEvent(screen.getByLabelText('Name'), 'focus');
  fireEvent.changeText(screen.getByLabelText('Name'), 'Meil');
  rerender(field('Meil'));
  expect(told()).toEqual(atFirst);
  fireEvent(screen.getByLabelText('Name'), 'blur');
  expect(told()).toEqual({ value: undefined, defaultValue: 'Meil' });
});

test('a new text from outside is written, also the one that was written before', () => {
  const { rerender } = render(field('Mei'));
  rerender(field('Lan'));
  expect(told().value).toBe('Lan');
  fireEvent.changeText(screen.getByLabelText('Name'), 'La');
  expect(told().value).toBeUndefined();
  act(() => ref.current?.setText('Lan'));
  expect(told().value).toBe('Lan');
});

test('a long text lies over the field until that has the focus', () => {
  render(field('A name longer than its field'));
  const text = () => screen.queryByText(/A name/, { includeHiddenElements: true });
  expect(text()).toBeTruthy();
  fireEvent(screen.getByLabelText('Name'), 'focus');
  expect(text()).toBeNull();
});
