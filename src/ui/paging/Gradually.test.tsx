import { act, render, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Text } from 'react-native';
import { Gradually } from './Gradually';

test('what fills the screen is drawn first, then all the rest, and nothing twice', () => {
  const names = Array.from({ length: 12 }, (_, index) => `part ${index}`);
  const onDrawn = jest.fn();
  function Part({ name }: { name: string }) {
    useEffect(() => onDrawn(name), [name]);
    return <Text>{name}</Text>;
  }
  render(
    <Gradually first={3}>
      {names.map((name) => (
        <Part key={name} name={name} />
      ))}
    </Gradually>,
  );
  expect(screen.getAllByText(/part/)).toHaveLength(3);
  while (screen.getAllByText(/part/).length < names.length) act(() => jest.runOnlyPendingTimers());
  expect(onDrawn.mock.calls.flat()).toEqual(names);
});
