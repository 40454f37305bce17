import { act, render, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Text } from 'react-native';
import { Gradually } from './Gradually';
import NoScrollBarFlatList from './NoScrollBarFlatList';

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

test('what cannot be drawn leaves only itself out, and gets another try', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const draw = (text: string) => {
    if (text === 'bad') throw new Error('no');
    return <Text>{text}</Text>;
  };
  const Part = ({ text }: { text: string }) => draw(text);
  const page = (text: string) => (
    <>
      <Gradually>
        <Part text={text} />
        <Text>next part</Text>
      </Gradually>
      <NoScrollBarFlatList data={[text, 'next row']} renderItem={({ item }) => draw(item)} />
    </>
  );
  render(page('bad'));
  expect(screen.getAllByText(/next/)).toHaveLength(2);
  screen.rerender(page('good'));
  expect(screen.getAllByText('good')).toHaveLength(2);
});
