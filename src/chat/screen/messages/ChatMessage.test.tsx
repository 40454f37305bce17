/*
 * Renders one message at a time and checks what can be seen and pressed. The helper open fills in
 * harmless surroundings, lets a test replace some of them, and returns them so that the callbacks
 * can be inspected.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { AgentMessage } from '@/chat/engine/types';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { ChatMessage, type MessageSurroundings } from './ChatMessage';

// Hands the text back unparsed, so that queries find the words exactly as the message holds them.
jest.mock('@/rich-text/MarkdownCustom', () => ({
  __esModule: true,
  TextEnum: {},
  default: ({ children }: { children: string }) => children,
}));
// The screen counts as focused throughout. The router has no methods, so a test that tried to
// navigate would fail.
jest.mock('expo-router', () => ({ useIsFocused: () => true, useRouter: () => ({}) }));

/**
 * What a test gives is spread last and wins over the defaults. The id 'gone' is already among the
 * deleted ones, for the case of the deleted document.
 */
function open(message: AgentMessage, given: Partial<MessageSurroundings> = {}) {
  const surroundings: MessageSurroundings = {
    threadId: 't',
    resourceCacheRef: { current: new Map() },
    hiddenResourceMessages: new Set(),
    deletedAssetIds: new Set(['gone']),
    relationshipMatchAssetIds: new Set(),
    focusedProfileId: '',
    runningInstructions: {},
    isInputDisabled: false,
    isSystemShareActive: false,
    disableMessageActions: false,
    // One action with a known label: finding 'Delete' tells that the action bar was drawn.
    getMessageMenuActions: () => [{ key: 'delete', accessibilityLabel: 'Delete', onPress: jest.fn() }],
    onMenuOpen: jest.fn(),
    onOpenProfile: jest.fn(),
    onOpenAssetDetail: jest.fn(),
    onAssetChange: jest.fn(),
    onGenerate: jest.fn(),
    ...given,
  };
  render(<ChatMessage message={message} surroundings={surroundings} showBottomActions />, {
    wrapper: PhoneScreen,
  });
  return surroundings;
}
/**
 * The given resource is spread last, so a case can replace even the type or the id.
 */
const asset = (resource: AgentMessage['resource']): AgentMessage => ({
  from: 'AI',
  type: 'RESOURCE',
  locale: 'en',
  resource: { type: 'ASSET', id: 'a1', ...resource },
});

// Two things are looked for because some cases hold no 'Hello'. For those the missing 'Delete'
// shows that the message drew nothing at all.
test.each<[string, AgentMessage]>([
  ['a place held for an answer', { from: 'AI', loading: true, text: 'Hello' }],
  ['spaces', { from: 'AI', text: '  ' }],
  ['an empty text, whatever else is there', { from: 'AI', text: '', content: 'Hello' }],
  ['an instruction that says nothing', { from: 'AI', resource: { type: 'INSTRUCTION', id: 'i' } }],
  ['a deleted document', asset({ id: 'gone', data: { title: 'Hello' } })],
  [
    'a document in its first making',
    asset({ status: 'PROCESSING', retryCount: 0, data: { title: 'Hello' } }),
  ],
])('shows nothing of %s', (_case, message) => {
  open(message);
  expect([screen.queryByText('Hello'), screen.queryByLabelText('Delete')]).toEqual([null, null]);
});

// The odd type still counts as an asset. The widget stays unseen because data goes before it, and
// the single tag because a card shows tags only from two on.
test('a document opens with a press, but not while the share sheet lies above it', () => {
  const message = asset({ type: 'AASET', widget: 'Old', data: { title: 'My year', tags: ['one'] } });
  const { onOpenAssetDetail } = open(message);
  expect([screen.queryByText('Old'), screen.queryByText('one')]).toEqual([null, null]);
  fireEvent.press(screen.getByText('My year'));
  expect(onOpenAssetDetail).toHaveBeenCalledWith({ resourceId: 'a1', locale: 'en' });

  // Without this the next query would find the title in two trees and throw.
  screen.unmount();
  const shared = open(message, { isSystemShareActive: true });
  fireEvent.press(screen.getByText('My year'));
  expect(shared.onOpenAssetDetail).not.toHaveBeenCalled();
});

// The user's message keeps a bar that is in the tree but hidden and disabled, so only a query that
// includes hidden elements finds it. The agent's message gets no bar at all, not even a hidden
// one.
test('a question that is being answered keeps the room of its actions, out of reach', () => {
  const isMessageActionSuppressed = () => true;
  open({ from: 'USER', text: 'Why?' }, { isMessageActionSuppressed });
  expect(screen.queryByLabelText('Delete')).toBeNull();
  expect(screen.getByLabelText('Delete', { includeHiddenElements: true })).toBeDisabled();

  screen.unmount();
  open({ from: 'AI', text: 'Because.' }, { isMessageActionSuppressed });
  expect(screen.queryByLabelText('Delete', { includeHiddenElements: true })).toBeNull();
});

// The callback gets the whole message, not just its words.
test('a question that wasn’t sent says so, and a tap sends it again', () => {
  const question: AgentMessage = { from: 'USER', text: 'Why?', isUnsent: true };
  const onSendAgain = jest.fn();
  open(question, { onSendAgain });
  fireEvent.press(screen.getByText('agent:agentchat.notSent'));
  expect(onSendAgain).toHaveBeenCalledWith(question);

  screen.unmount();
  open({ ...question, isUnsent: false }, { onSendAgain });
  expect(screen.queryByText('agent:agentchat.notSent')).toBeNull();
});
