/*
 * Mounts the list and checks which rows are drawn again, what is announced and what surrounds the
 * last answer. Most tests use one helper that hands new props to the same mounted list, so what it
 * keeps between renders is tested too. Drawn texts gather in one array, emptied before a rerender.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { NavigationContext } from 'expo-router/react-navigation';
import type { ComponentProps } from 'react';
import { Text } from 'react-native';
import type { AgentMessage } from '@/chat/engine/types';
import { announce } from '@/platform/announce';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { AgentChatList, type AgentChatListProps } from './AgentChatList';

jest.mock('@/platform/announce', () => ({ announce: jest.fn() }));

/**
 * Even places are questions and odd ones answers, so the list ends with question m28 and its
 * answer m29.
 */
const past: AgentMessage[] = Array.from({ length: 30 }, (_, place) => ({
  id: `m${place}`,
  from: place % 2 === 0 ? 'USER' : 'AI',
  type: 'TEXT',
  text: `Message ${place}`,
}));

/**
 * The props of a test are spread after the recording renderMessage, so a test that brings its own
 * records nothing. The function show returns the same array each time: compare its result before
 * calling it again.
 */
function openList(first: AgentChatListProps) {
  const drawn: string[] = [];
  const list = (props: AgentChatListProps) => (
    <AgentChatList
      // A new function each time, as a screen hands it in.
      renderMessage={({ text = '' }) => {
        drawn.push(text);
        return <Text>{text}</Text>;
      }}
      {...props}
    />
  );
  render(list(first), { wrapper: PhoneScreen });
  const show = (props: AgentChatListProps) => {
    drawn.length = 0;
    screen.rerender(list(props));
    return drawn;
  };
  return { show };
}

test('a step of an answer draws one row', () => {
  const answer = (text: string): AgentMessage => ({
    from: 'AI',
    clientId: 'local_streaming_1',
    isStreaming: true,
    text,
  });
  const asked = [...past, { from: 'USER', id: 'q', text: 'And now?' } as const];
  const { show } = openList({ data: asked });
  expect(screen.getByText('And now?')).toBeTruthy();
  // Each step brings a new array, a new answer object and a new callback, so a row can be spared
  // only by comparing what it holds, not by identity.
  const step = (text: string) =>
    show({
      data: [...asked, answer(text)],
      thinking: 'output',
      hasStreamingText: true,
      onStreamingTextDisplay: jest.fn(),
    });
  step('This');
  expect(step('This year')).toEqual(['This year']);
  // The same again, from the server: nobody sees a difference.
  expect(step('This year')).toEqual([]);
});

test('a message that cannot be drawn leaves the others where they are', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const Message = ({ text }: AgentMessage) => {
    // Thrown while Message itself renders, not in the call of renderMessage. Of the four texts
    // that match below, 26 and 29 remain.
    if (text === 'Message 28' || text === 'Message 27') throw new Error('no');
    return <Text>{text}</Text>;
  };
  openList({ data: past, renderMessage: (message) => <Message {...message} /> });
  expect(screen.getAllByText(/^Message 2[6-9]$/)).toHaveLength(2);
});

test('an answer is said once it is complete, and no other that is turned to meanwhile', () => {
  const inFront = { isFocused: () => true } as ComponentProps<typeof NavigationContext>['value'];
  const list = (props: AgentChatListProps) => (
    <NavigationContext value={inFront}>
      <AgentChatList {...props} />
    </NavigationContext>
  );
  render(list({ data: past, thinking: 'output' }), { wrapper: PhoneScreen });
  // Here thinking falls back to 'end' while the turn keeps its key, which lets the answer be said.
  // Rows of the user are left out, so Message 28 is not in the call.
  screen.rerender(list({ data: past }));
  expect(jest.mocked(announce).mock.calls).toEqual([['Message 29']]);
  screen.rerender(list({ data: past, thinking: 'output' }));
  // The list now ends with Message 9: the turn that was awaited is no longer the one shown, so
  // nothing is said.
  screen.rerender(list({ data: past.slice(0, 10) }));
  expect(announce).toHaveBeenCalledTimes(1);
});

test('what a message looks like beyond its own content draws only the rows that it changes', () => {
  const { show } = openList({ data: past, getMessageRenderSignature: () => 'idle' });
  expect(
    show({ data: past, getMessageRenderSignature: ({ id }) => (id === 'm28' ? 'sharing' : 'idle') }),
  ).toEqual(['Message 28']);
});

test('a row holds the place of an answer until its text comes', () => {
  const data: AgentMessage[] = [
    ...past,
    { id: 'loading_1', from: 'AI', loading: true, loadingKind: 'instruction', text: 'x' },
  ];
  const { show } = openList({ data, thinking: 'init' });
  expect(screen.getAllByText('agent:chatting').length).toBeGreaterThan(0);
  expect(screen.getByText('agent:agentchat.instructionWaitHint')).toBeTruthy();
  expect(screen.queryByText('x')).toBeNull();
  // Streaming text ends the waiting whatever thinking says, though the loading row is still in
  // data.
  show({ data, thinking: 'output', hasStreamingText: true });
  expect(screen.queryByText('agent:chatting')).toBeNull();
});

test('questions come with the end of an answer, can be pressed, and step back during an edit', async () => {
  const quickQuestionPress = jest.fn();
  const asked = { data: past, questions: ['And my work?', ' '], quickQuestionPress };
  const { show } = openList({ ...asked, thinking: 'output' });
  expect(screen.queryByRole('button')).toBeNull();
  show(asked);
  fireEvent.press(screen.getByRole('button', { name: 'And my work?' }));
  expect(quickQuestionPress).toHaveBeenCalledWith('And my work?');

  show({ ...asked, messageFocusActive: true, isMessageDimmed: () => true });
  // By default the queries pass over what is hidden from accessibility, so null here doesn't mean
  // that the row is gone.
  expect(screen.queryByRole('button')).toBeNull();
  expect(screen.queryByText('Message 29')).toBeNull();

  show({ ...asked, thinking: 'init' });
  await act(() => jest.advanceTimersByTimeAsync(1000));
  // With hidden elements included, null means that the question has left the tree.
  expect(screen.queryByText('And my work?', { includeHiddenElements: true })).toBeNull();
});

test('tells of a reader who has left the end', () => {
  const onIsNearBottomChange = jest.fn();
  openList({ data: past, onIsNearBottomChange });
  const scrollTo = (y: number) =>
    fireEvent.scroll(screen.getByText('Message 29'), {
      nativeEvent: {
        contentOffset: { x: 0, y },
        contentSize: { width: 390, height: 3000 },
        layoutMeasurement: { width: 390, height: 600 },
      },
    });
  // The list is inverted, so the offset counts from the newest message: 25 is still near the end,
  // while 2400, which is 3000 - 600, is the far end of the history.
  scrollTo(25);
  expect(onIsNearBottomChange).not.toHaveBeenCalled();
  scrollTo(2400);
  expect(onIsNearBottomChange).toHaveBeenCalledWith(false);
});
