/*
 * Drives the composer as a user would, by pressing labels and typing, with the back end mocked.
 * Each test begins with open, which renders the composer inside its providers and returns the
 * spies, a way to write text from outside and a way to change props. Attached profiles live in
 * real React state, so removals take effect on screen. Double taps and delayed forms are played by
 * advancing the clock by hand, which needs Jest's fake timers to be on.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, useState } from 'react';
import type { Profile } from '@/profiles/types';
import { HomeProfileProvider } from '@/profiles/HomeProfileContext';
import { mediaPickers } from '@/platform/mediaPickers';
import { answerByHand } from '@/testing/answerByHand';
import { PhoneScreen } from '@/testing/PhoneScreen';
import type { Skill } from '../../engine/types';
import { AgentChatBottom } from './AgentChatBottom';
import type { AgentChatBottomProps } from './composerProps';
import { TextHolder } from './TextHolder';

// The router is an empty object, so a composer that tried to navigate in these tests would throw.
jest.mock('expo-router', () => ({ useIsFocused: () => true, useRouter: () => ({}) }));
/**
 * One skill of each kind: the chip prefixes the next message, the direct one sends its prompt at
 * once, and the instruction opens a form. Jest lifts jest.mock above the imports and lets its
 * factories refer to outer variables only if their names begin with "mock".
 */
const mockSkills: Skill[] = [
  { id: 'day', type: 'CHIP', label: { en: 'Pick a day' }, placeholder: { en: 'For what?' } },
  { id: 'today', type: 'DIRECT', label: { en: 'Today' }, prompt: { en: 'How will my day be?' } },
  {
    id: 'name',
    type: 'INSTRUCTION',
    label: { en: 'Name a child' },
    components: [
      { type: 'TEXTINPUT', title: { en: 'Surname' } },
      { type: 'FILE_SELECTOR', optional: true },
    ],
  },
];
jest.mock('../../engine/api/agents', () => ({
  // The list is read when the search is called, not when the factory runs; at that earlier moment
  // the constant has no value yet.
  searchQuilmarSkills: async () => ({ data: { results: mockSkills } }),
}));

/**
 * Keeps a request for an upload address pending until a test calls answer, so that a test can act
 * while the file is still on its way.
 */
const mockUpload = answerByHand<unknown[], unknown>();
jest.mock('../../engine/api/files', () => ({
  generateUploadSasUrl: (...place: unknown[]) => mockUpload.call(...place),
  uploadFileToSasUrl: async () => {},
}));

const profile = { id: 'p1', nickname: 'Mei' } as Profile;
/**
 * Translation keys stand in for the words in these tests. The button has this label for a new
 * message and for an edit alike.
 */
const SEND = 'agent:tool.sendEdit';

/**
 * Later props win: the shared defaults, then given, then the changes of a rerender. The returned
 * spies are the shared ones, so a test that passes its own handleSend has to watch that one
 * instead.
 */
async function open(given: Partial<AgentChatBottomProps> = {}) {
  const handleSend = jest.fn();
  const text = new TextHolder();
  const shared = {
    agentChatUserId: {
      id: 'quilmar',
      content: '',
      fastOperators: mockSkills.map(({ id }) => ({ type: 'QUILMAR_SKILL' as const, quilmarSkillId: id })),
    },
    inputValueRef: text,
    textInputRef: createRef(),
    attachButtonRef: createRef(),
    isInputDisabled: false,
    isEditingMessage: false,
    editingMessageOriginalText: '',
    editingMessageSubmitting: false,
    showStopButton: false,
    stopButtonEnabled: false,
    isAuthenticated: true,
    instructionQueueItems: [],
    handleSend,
    onInstructionGenerate: jest.fn().mockResolvedValue(true),
    onRemoveQueuedInstructionTask: jest.fn(),
    onStop: jest.fn(),
    onRequestLogin: jest.fn(),
    onSubmitMessageEdit: jest.fn(),
    onCancelMessageEdit: jest.fn(),
    setFocused: jest.fn(),
    onLayoutMetricsChange: jest.fn(),
  } satisfies Partial<AgentChatBottomProps>;
  function Screen(changes: Partial<AgentChatBottomProps>) {
    // The given profiles are just the starting value. The state is spread last, so passing other
    // profiles through change has no effect.
    const [profiles, setProfiles] = useState<readonly Profile[]>(given.selectedProfilesForChat ?? []);
    return (
      <PhoneScreen>
        <HomeProfileProvider>
          <AgentChatBottom
            {...shared}
            {...given}
            {...changes}
            selectedProfilesForChat={profiles}
            setSelectedProfilesForChat={setProfiles}
          />
        </HomeProfileProvider>
      </PhoneScreen>
    );
  }
  render(<Screen />);
  // Lets the mocked skill search resolve, so that the chips are drawn before the test goes on.
  await act(async () => {});
  // Writes into the holder as the screen does, without a typing event from the field.
  const write = (next: string) =>
    act(() => {
      text.current = next;
    });
  // The component type stays the same, so its state survives. Changes replace the previous ones
  // and don't add up: change({}) goes back to the props given to open.
  const change = (changes: Partial<AgentChatBottomProps>) => screen.rerender(<Screen {...changes} />);
  return { ...shared, text, write, change };
}

/**
 * The placeholder varies with the chip, so any non-empty one matches. The query throws if two
 * fields match.
 */
const field = () => screen.getByPlaceholderText(/./);
const canSend = () => !screen.getByLabelText(SEND).props.accessibilityState?.disabled;

test('typing draws the composer anew only when there is something to send, or no longer', async () => {
  const renderMatchAttachment = jest.fn(() => null);
  const match = { entrySessionId: '', assetId: 'a1', title: '', relationType: '', participants: [] };
  const { text } = await open({
    renderMatchAttachment,
    agentChatUserId: {
      content: '',
      source: 'relationship_match',
      relationshipMatch: { ...match, prompt: '', threadTitle: '' },
    },
  });
  // The attachment is rendered as part of the composer, so its calls count how often the composer
  // is drawn.
  const drawn = () => renderMatchAttachment.mock.calls.length;
  const before = drawn();
  expect(canSend()).toBe(false);
  fireEvent.changeText(field(), 'H');
  expect(canSend()).toBe(true);
  // Counted after 'H', since the step from nothing to something may draw anew. The four longer
  // texts must not add to it.
  const after = drawn();
  for (const typed of ['He', 'Hel', 'Hell', 'Hello']) fireEvent.changeText(field(), typed);
  expect(text.current).toBe('Hello');
  // Without the check on before, an attachment that was never drawn would pass with 0 equal to 0.
  expect([before > 0, drawn()]).toEqual([true, after]);
});

test('a chip begins the next message, and what the screen writes stands in the field', async () => {
  const { write, handleSend } = await open();
  fireEvent.press(screen.getByText('Pick a day'));
  expect(screen.getByPlaceholderText('For what?')).toBeTruthy();
  // The chip alone is not a message.
  expect(canSend()).toBe(false);
  write('A wedding ');
  expect(field().props.value).toBe('A wedding ');
  fireEvent.press(screen.getByLabelText(SEND));
  // The chip's label and the text are joined by a line break, and the space after 'A wedding ' is
  // trimmed.
  expect(handleSend).toHaveBeenLastCalledWith('Pick a day\nA wedding', { analyticsSkillId: 'day' });
  // The usual placeholder is back, so the chip was spent by the send.
  expect(screen.getByPlaceholderText('dashboard:chat.chatPlaceholder')).toBeTruthy();

  fireEvent.press(screen.getByText('How will my day be?'));
  expect(handleSend).toHaveBeenLastCalledWith('How will my day be?', { analyticsSkillId: 'today' });
});

test('a chip comes back with the text that could not be sent', async () => {
  // Resolving to false is how the session says that the message was not sent.
  const { write } = await open({ handleSend: async () => false });
  fireEvent.press(screen.getByText('Pick a day'));
  write('A wedding');
  // The async act waits for that answer, since the chip can return only after it.
  await act(async () => fireEvent.press(screen.getByLabelText(SEND)));
  expect(screen.getByPlaceholderText('For what?')).toBeTruthy();
});

test('a double tap sends a question without stopping its reply', async () => {
  const { write, change, onStop } = await open();
  write('Hello');
  fireEvent.press(screen.getByLabelText(SEND));
  // The reply has begun, and the stop button now stands in for the send button, so the second tap
  // of a pair lands on it.
  change({ showStopButton: true, stopButtonEnabled: true });
  const stop = screen.getByLabelText('chat:composer.stop');
  fireEvent.press(stop);
  expect(onStop).not.toHaveBeenCalled();
  // After a second the same press counts as a deliberate stop.
  act(() => jest.advanceTimersByTime(1000));
  fireEvent.press(stop);
  expect(onStop).toHaveBeenCalledTimes(1);
});

test('people who are attached can go alone', async () => {
  const { handleSend } = await open({ selectedProfilesForChat: [profile] });
  fireEvent.press(screen.getByLabelText(SEND));
  // The text may be empty when someone is attached; with the last person removed, there is nothing
  // left to send.
  expect(handleSend).toHaveBeenLastCalledWith('', { analyticsSkillId: undefined });
  fireEvent.press(screen.getByLabelText('chat:composer.remove'));
  expect(screen.queryByText('Mei')).toBeNull();
  expect(canSend()).toBe(false);
});

test('people who are attached have the chart that the back end has cast, also on the southern hemisphere', async () => {
  const solarTime = { year: 2001, month: 1, day: 9, hour: 23, minute: 30 };
  // By the northern seasons, 9 January falls in the month of 丑. The given chart has 未, the
  // opposite branch, so finding 未 shows that the string was used and not a chart worked out from
  // the date.
  await open({ selectedProfilesForChat: [{ ...profile, solarTime, bazi: '庚辰癸未壬申辛亥' }] });
  expect(screen.getByText('global:bazi.dizhi.未')).toBeTruthy();
});

test('a double tap on a cross takes one person away, not also the next who slides under the finger', async () => {
  await open({ selectedProfilesForChat: [profile, { ...profile, id: 'p2', nickname: 'Jun' }] });
  act(() => jest.advanceTimersByTime(1000));
  // Looked up afresh for each press: once Mei is gone, the first cross is Jun's.
  const cross = () => screen.getAllByLabelText('chat:composer.remove')[0]!;
  fireEvent.press(cross());
  fireEvent.press(cross());
  expect(screen.getByText('Jun')).toBeTruthy();
  // After 400 ms a press on the same spot counts again, and Jun can be removed.
  act(() => jest.advanceTimersByTime(400));
  fireEvent.press(cross());
  expect(screen.queryByText('Jun')).toBeNull();
});

test('an edit hides what belongs to the next message, and gives it back', async () => {
  const { write, change, onSubmitMessageEdit } = await open({ selectedProfilesForChat: [profile] });
  const editing = { isEditingMessage: true, editingMessageOriginalText: 'Old' };
  write('Old');
  change(editing);
  // The field still holds the original text, so there is no change to submit.
  expect([screen.queryByText('Mei'), screen.queryByText('Pick a day'), canSend()]).toEqual([
    null,
    null,
    false,
  ]);
  fireEvent.changeText(field(), ' New ');
  fireEvent.press(screen.getByLabelText(SEND));
  expect(onSubmitMessageEdit).toHaveBeenCalledWith('New');
  change({ ...editing, editingMessageSubmitting: true });
  expect([canSend(), field().props.editable]).toEqual([false, false]);
  // Leaves the edit. Mei was hidden and not removed, because the profiles stayed in the state.
  change({});
  expect(screen.getByText('Mei')).toBeTruthy();
});

test('the skill that people came for opens its form, unless they have begun to write', async () => {
  const onShortcutSkillConsumed = jest.fn();
  const agentChatUserId = { id: 'quilmar', content: '', skillId: 'name' };
  const { write, change } = await open({ agentChatUserId, onShortcutSkillConsumed, isInputDisabled: true });
  act(() => jest.advanceTimersByTime(1000));
  // While input is disabled the shortcut waits, however much time passes.
  expect(onShortcutSkillConsumed).not.toHaveBeenCalled();
  write('Hello');
  change({ isInputDisabled: false });
  act(() => jest.advanceTimersByTime(300));
  // The skill is reported as consumed although the form stays closed, because 'Hello' was already
  // in the field.
  expect(onShortcutSkillConsumed).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('* Surname')).toBeNull();

  write('');
  // The spy doesn't clear skillId from the props, so enabling the input a second time, now with an
  // empty field, tries the shortcut again and opens the form.
  change({ isInputDisabled: true });
  change({ isInputDisabled: false });
  act(() => jest.advanceTimersByTime(300));
  expect(screen.getByText('* Surname')).toBeTruthy();
});

test('a form whose task was refused keeps what was written', async () => {
  // False means that the task was not accepted.
  const onInstructionGenerate = jest.fn().mockResolvedValue(false);
  await open({ onInstructionGenerate });
  fireEvent.press(screen.getByText('Name a child'));
  await act(async () => jest.advanceTimersByTime(1000));
  const surname = () => screen.getByLabelText('* Surname');
  fireEvent.changeText(surname(), 'Lin');
  fireEvent.press(screen.getByText('agent:agentchat.generateNow'));
  await act(async () => {});
  expect(onInstructionGenerate).toHaveBeenCalledTimes(1);
  // The form is still open with its value, so the user can try again without typing the name a
  // second time.
  expect(surname().props.value).toBe('Lin');
});

test('a form waits for the file that is on its way', async () => {
  jest
    .spyOn(mediaPickers, 'pickDocument')
    .mockResolvedValue({ uri: 'file:///names.csv', name: 'names.csv', size: 9 });
  const { onInstructionGenerate } = await open();
  fireEvent.press(screen.getByText('Name a child'));
  await act(async () => jest.advanceTimersByTime(1000));
  fireEvent.changeText(screen.getByLabelText('* Surname'), 'Lin');
  await act(async () => fireEvent.press(screen.getByLabelText('chat:composer.chooseFile')));
  const generate = () => act(async () => fireEvent.press(screen.getByText('agent:agentchat.generateNow')));
  await generate();
  // The file is optional, yet once one has been chosen the form doesn't go out without it.
  expect(onInstructionGenerate).not.toHaveBeenCalled();

  await act(async () => mockUpload.answer({ uploadUrl: 'put', accessUrl: 'https://read' }));
  await generate();
  // The form carries the address for reading the file, not the one used for uploading it.
  const instructionData = expect.objectContaining({ FILE_SELECTOR_1: 'https://read' });
  expect(onInstructionGenerate).toHaveBeenCalledWith(expect.objectContaining({ instructionData }));
});

test('without an account every press asks to sign in', async () => {
  // Input is disabled as well, which shows that the sign-in press works even when the field does
  // not.
  const { onRequestLogin } = await open({ isAuthenticated: false, isInputDisabled: true });
  fireEvent.press(screen.getByLabelText('agent:agentchat.loginTip'));
  expect(onRequestLogin).toHaveBeenCalledTimes(1);
});
