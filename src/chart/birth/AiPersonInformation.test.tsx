/*
 * Works the birth card and its edit sheet through their buttons and fields, on fake timers. The
 * first test refuses one copy and lets the next one through, to see which of them is tracked. The
 * other two put answerByHand behind saveProfile, so that a save can stay pending while the sheet
 * is closed and opened again, and so that the edit handed over can be looked at. The clock is
 * moved by hand between steps, which lets timers and promises finish before the screen is read.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { TrackingService } from '@/analytics/TrackingService';
import { clipboard } from '@/platform/clipboard';
import type { Profile } from '@/profiles/types';
import { answerByHand } from '@/testing/answerByHand';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { OverlayHost } from '@/ui/overlay/OverlayHost';
import ToastManager from '@/ui/overlay/ToastManager';
import { AiPersonInformation } from './AiPersonInformation';
import { saveProfile } from './saveProfile';

jest.mock('./saveProfile');

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('a prompt counts as copied once it is', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(ToastManager, 'show').mockImplementation();
  const service = TrackingService.getInstance();
  jest.spyOn(service, 'canTrack').mockReturnValue(true);
  const count = jest.spyOn(service, 'trackEvent').mockImplementation();
  // Refuses one call only. The next one passes through the spy to clipboard.set itself, so a
  // single test sees both outcomes.
  jest.spyOn(clipboard, 'set').mockRejectedValueOnce(new Error('refused'));

  const profile = { id: 'lan', nickname: 'Lan', promptForOthers: 'Read my chart' } as Profile;
  render(<AiPersonInformation data={profile} setDetails={() => {}} />, { wrapper: PhoneScreen });
  const copy = async () => {
    await act(async () =>
      fireEvent.press(screen.getByRole('button', { name: 'dashboard:copyPrompt.title' })),
    );
    // A second press soon after is taken for a slip.
    act(() => jest.advanceTimersByTime(1000));
  };
  await copy();
  // handleCopy awaits the clipboard before it tracks, so the rejection jumps to its catch and the
  // event is never sent.
  expect(count).not.toHaveBeenCalled();
  await copy();
  expect(count).toHaveBeenCalledWith('BOARD_CLICK_COPY_PROMPT', expect.anything());
});

test('a late answer closes only the sheet that was saved, not the next one', async () => {
  const profile = { id: 'lan', nickname: 'Lan', solarTime: { year: 1990, month: 5, day: 17 } } as Profile;
  const server = answerByHand<Parameters<typeof saveProfile>, Profile>();
  jest.mocked(saveProfile).mockImplementation(server.call);
  render(
    <PhoneScreen>
      <OverlayHost>
        <AiPersonInformation data={profile} setDetails={() => {}} />
      </OverlayHost>
    </PhoneScreen>,
  );
  const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));
  const press = async (name: string) => {
    fireEvent.press(screen.getByRole('button', { name }));
    await settle();
  };
  // The answer is the old profile and setDetails does nothing, so the card still holds 'Lan' and
  // 'Lan Li' counts as a change again in the second round.
  const answerSave = async () => {
    await act(async () => server.answer(profile));
    await settle();
  };
  const NAME = 'dashboard:editInfo.name';
  const saveAs = async (nickname: string) => {
    await press('dashboard:editInfo.title');
    fireEvent.changeText(screen.getByLabelText(NAME), nickname);
    await settle();
    await press('global:buttons.save');
  };

  // The pending save belongs to the first opening, while the sheet on the screen at the time of
  // the answer is the second.
  await saveAs('Lan Li');
  await press('global:buttons.cancel');
  await press('dashboard:editInfo.title');
  await answerSave();
  expect(screen.getByLabelText(NAME)).toBeOnTheScreen();

  await press('global:buttons.cancel');
  await saveAs('Lan Li');
  await answerSave();
  expect(screen.queryByLabelText(NAME)).toBeNull();
});

test('what is saved takes back nothing that was changed elsewhere', async () => {
  const known = { id: 'lan', nickname: 'Lan', location: 'Wuhan', sect: 1 } as Profile;
  const server = answerByHand<Parameters<typeof saveProfile>, Profile>();
  const save = jest.mocked(saveProfile).mockImplementation(server.call);
  const draw = (profile: Profile) => (
    <PhoneScreen>
      <OverlayHost>
        <AiPersonInformation data={profile} setDetails={() => {}} />
      </OverlayHost>
    </PhoneScreen>
  );
  const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));
  render(draw(known));
  fireEvent.press(screen.getByRole('button', { name: 'dashboard:editInfo.title' }));
  await settle();
  fireEvent.changeText(screen.getByLabelText('dashboard:editInfo.name'), 'Lan Li');
  // Only the name was entered. Place and sect were not touched and have to follow the newer
  // profile, where sect 2 reads as true in the edit.
  screen.rerender(draw({ ...known, location: 'Harbin', sect: 2 }));
  await settle();
  fireEvent.press(screen.getByRole('button', { name: 'global:buttons.save' }));
  // handleEditInfo calls saveProfile before its first await, so no time has to pass after the
  // press.
  expect(save.mock.lastCall![1]).toMatchObject({ name: 'Lan Li', place: 'Harbin', sect: true });
});
