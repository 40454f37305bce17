/*
 * Checks what becomes of a user's choice of elements when saving fails, when it succeeds, and when
 * the profile changes from elsewhere. The first two tests render the editor alone and play the
 * parent through onSave and new details. The last two go through the card, with only the request
 * to the server replaced, so they also cover how its answer is judged and how other pages are
 * told. Translations come out as their keys, which is why buttons and tiles are found by key.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { updateProfile } from '@/profiles/api/updateProfile';
import { tellOfProfile, watchProfiles } from '@/profiles/profileChanges';
import type { Profile } from '@/profiles/types';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { OverlayHost } from '@/ui/overlay/OverlayHost';
import ToastManager from '@/ui/overlay/ToastManager';
import AiXiYongShen from './AiXiYongShen';
import { XiYongShenEditor } from './XiYongShenEditor';

jest.mock('@/auth/useAuth', () => ({ useAuth: () => ({ isAuthenticated: true }) }));
jest.mock('expo-router', () => ({ useRouter: jest.fn(), useNavigation: jest.fn() }));
jest.mock('@/profiles/api/updateProfile');

/**
 * The advice is 火 for and 水 against. With no overrides the editor starts from this, so adding 木
 * gives 火 and 木.
 */
const details = {
  id: 'lan',
  basicInfo: { 喜用神分析: { 综合推荐: { 喜用五行: ['火'], 忌用五行: ['水'] } } },
} as unknown as Profile; // as much of it as is read here

test('a choice that could not be saved stays on the screen, with a word on it', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(console, 'warn').mockImplementation();
  const toast = jest.spyOn(ToastManager, 'show').mockImplementation();
  const onOpenModalChange = jest.fn();
  // Fails the first time and succeeds from then on, so that one test can save the same choice
  // twice.
  const onSave = jest.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(undefined);
  render(
    <PhoneScreen>
      <XiYongShenEditor details={details} openModal onOpenModalChange={onOpenModalChange} onSave={onSave} />
    </PhoneScreen>,
  );
  // Async act waits for the promise of onSave to settle, and with it for the state that is set
  // afterwards.
  const save = () =>
    act(async () => {
      fireEvent.press(screen.getByRole('button', { name: 'dashboard:xiYongShen.editor.save' }));
    });

  // Each element has two tiles of the same name, one in each group. The favourable group is drawn
  // first, so index 0 is the favourable one.
  fireEvent.press(screen.getAllByRole('checkbox', { name: 'dashboard:xiYongShen.木' })[0]!);
  await save();
  expect(toast).toHaveBeenCalledWith('global:error.custom');
  expect(onOpenModalChange).not.toHaveBeenCalled();
  expect(screen.getAllByRole('checkbox', { name: 'dashboard:xiYongShen.木' })[0]).toBeChecked();

  act(() => jest.advanceTimersByTime(1000));
  await save();
  // The second attempt sends the whole selection, with the 木 that was ticked before the failure.
  expect(onSave).toHaveBeenLastCalledWith({ 喜用神: ['火', '木'], 忌用神: ['水'] });
  expect(onOpenModalChange).toHaveBeenCalledWith(false);
});

test('begins with the choice that the server knows last', async () => {
  const draw = (overrides: Profile['overrides']) => (
    <PhoneScreen>
      <XiYongShenEditor
        details={{ ...details, overrides }}
        openModal
        onOpenModalChange={jest.fn()}
        onSave={async () => {}}
      />
    </PhoneScreen>
  );
  const favourable = (element: string) =>
    screen.getAllByRole('checkbox', { name: `dashboard:xiYongShen.${element}` })[0]!;
  render(draw({ favorableElements: ['木'], unfavorableElements: ['水'] }));
  // There is no draft yet, so the tiles simply follow the new details.
  screen.rerender(draw({ favorableElements: ['土'], unfavorableElements: ['水'] }));
  expect(favourable('土')).toBeChecked();
  fireEvent.press(favourable('金'));
  // The draft of 土 and 金 is not saved yet, so a change from elsewhere must not wipe it out.
  screen.rerender(draw({ favorableElements: ['火'], unfavorableElements: ['水'] }));
  expect(favourable('土')).toBeChecked();
  expect(favourable('金')).toBeChecked();

  await act(async () => {
    fireEvent.press(screen.getByRole('button', { name: 'dashboard:xiYongShen.editor.save' }));
  });
  // The details still say 火 here. The tile stays ticked because the saved draft is kept until the
  // stored choice changes.
  expect(favourable('金')).toBeChecked();
  // Saved on another page after that.
  screen.rerender(draw({ favorableElements: ['木'], unfavorableElements: null }));
  // Now the draft counts as saved, so the newer stored choice replaces it.
  expect(favourable('木')).toBeChecked();
  expect(favourable('金')).not.toBeChecked();
});

/** In the card, for Lan. */
async function chooseWood() {
  render(
    <PhoneScreen>
      <OverlayHost>
        <AiXiYongShen data={details} onChangeTipProps={jest.fn()} onRefreshProfile={async () => {}} />
      </OverlayHost>
    </PhoneScreen>,
  );
  fireEvent.press(screen.getByRole('button', { name: 'dashboard:xiYongShen.myPointBtn' }));
  // Lets the timers that follow the press run, along with their promises, before the tiles are
  // looked for.
  await act(() => jest.advanceTimersByTimeAsync(1000));
  fireEvent.press(screen.getAllByRole('checkbox', { name: 'dashboard:xiYongShen.木' })[0]!);
  await act(async () => {
    fireEvent.press(screen.getByRole('button', { name: 'dashboard:xiYongShen.editor.save' }));
  });
}

test('a choice that the server refuses counts as not saved', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const toast = jest.spyOn(ToastManager, 'show').mockImplementation();
  // The request itself succeeds here; only the code of 0 says no. The card has to turn that into a
  // failure for the editor to keep the choice.
  jest.mocked(updateProfile).mockResolvedValue({ code: 0, data: undefined });
  await chooseWood();
  expect(toast).toHaveBeenCalledWith('global:error.custom');
  expect(screen.getAllByRole('checkbox', { name: 'dashboard:xiYongShen.木' })[0]).toBeChecked();
});

test('other open pages of the person hear of a choice that was saved, and keep what was edited meanwhile', async () => {
  const edited = { ...details, nickname: 'Lan Anh' };
  // The profile changes while the save is under way. The card still holds the older details, so
  // spreading those into its message would lose the new nickname.
  jest.mocked(updateProfile).mockImplementation(async () => {
    tellOfProfile('lan', edited);
    return { code: 1, data: undefined };
  });
  const hear = jest.fn();
  const stop = watchProfiles(hear);
  await chooseWood();
  stop();
  const overrides = { favorableElements: ['火', '木'], unfavorableElements: ['水'] };
  // The first message heard is the edit itself, hence the look at the last one. It must join the
  // new nickname with the saved overrides.
  expect(hear).toHaveBeenLastCalledWith('lan', { ...edited, overrides });
});
