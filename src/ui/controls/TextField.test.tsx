import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState, type ComponentProps } from 'react';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { TextField } from './TextField';

type Props = Partial<ComponentProps<typeof TextField>>;

function Form(props: Props) {
  const [text, setText] = useState('plum');
  return <TextField placeholder="Word" {...props} value={text} onChangeText={setText} />;
}
const show = (props: Props) => render(<Form {...props} />, { wrapper: PhoneScreen });

test('what is typed is hidden until the switch shows it', () => {
  show({ secure: 'switch' });
  const field = screen.getByLabelText('Word');
  expect(field.props.secureTextEntry).toBe(true);
  fireEvent.press(screen.getByRole('switch'));
  expect(field.props.secureTextEntry).toBe(false);
  expect(screen.getByRole('switch')).toBeChecked();
});

test('the clear button is there while there is something to clear', () => {
  show({ canClear: true });
  fireEvent.press(screen.getByRole('button', { name: 'me:memory.clear' }));
  expect(screen.getByLabelText('Word')).toHaveDisplayValue('');
  expect(screen.queryByRole('button')).toBeNull();
});

test('the label names the field, an error takes the place of the hint, and Enter submits', () => {
  const onSubmit = jest.fn();
  const { rerender } = show({ label: 'Fruit', hint: 'Any will do', onSubmit });
  const field = screen.getByLabelText('Fruit');
  expect(field.props.accessibilityHint).toBe('Any will do');
  fireEvent(field, 'submitEditing');
  expect(onSubmit).toHaveBeenCalledTimes(1);

  rerender(<Form label="Fruit" hint="Any will do" error="No such fruit" />);
  expect(screen.getByRole('alert')).toHaveTextContent('No such fruit');
  expect(screen.queryByText('Any will do')).toBeNull();
});
