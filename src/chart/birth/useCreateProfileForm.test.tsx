/*
 * Runs the form hook inside a small screen with the server calls mocked and answered at a chosen
 * moment. That gap between request and answer is what the tests are about: the user types, picks a
 * date or leaves the screen in it, or a profile is deleted. The picker is a set of mocks whose
 * call counts tell what the hook did with a date.
 */
import { act, fireEvent } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text, TextInput } from 'react-native';
import { getBirth } from '@/profiles/api/getBirth';
import { searchProfiles } from '@/profiles/api/searchProfiles';
import type { BirthDatePickerHandle } from '@/profiles/pickers/BirthDatePicker';
import { tellOfProfile } from '@/profiles/profileChanges';
import type { Profile } from '@/profiles/types';
import { useProfilesByUserStore } from '@/profiles/useProfilesByUserStore';
import { answerByHand } from '@/testing/answerByHand';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { useCreateProfileForm } from './useCreateProfileForm';

jest.mock('@/profiles/api/getBirth');
jest.mock('@/profiles/api/searchProfiles');

const picker: jest.Mocked<BirthDatePickerHandle> = {
  openCalendarModal: jest.fn(),
  updateSolarTime: jest.fn(),
  updateLunarTime: jest.fn(),
  updateSizhuTime: jest.fn(),
};

/** The first press writes a text, the others have it read. */
function Form() {
  // A plain object with a current property serves as the picker's ref.
  const form = useCreateProfileForm({ current: picker });
  const { pasteText, setPasteText, handleSmartRecognition } = form;
  return (
    <>
      <Text onPress={() => (pasteText ? handleSmartRecognition() : setPasteText('庚午 辛巳 壬午'))}>
        form
      </Text>
      <TextInput accessibilityLabel="name" value={form.name} onChangeText={form.setName} />
      <TextInput accessibilityLabel="place" value={form.place} onChangeText={form.setPlace} />
      <Text onPress={() => form.setDetails({ ...form.details, solar: { formatedTime: '1990' } })}>date</Text>
    </>
  );
}

test('what is recognised late overwrites nothing, and opens nothing over another screen', async () => {
  const server = answerByHand<Parameters<typeof getBirth>, Awaited<ReturnType<typeof getBirth>>>();
  jest.mocked(getBirth).mockImplementation(server.call);
  // The form loads the profile list when it gains focus; a failing search keeps that out of this
  // test, and the silenced console hides its log.
  jest.mocked(searchProfiles).mockRejectedValue({ message: 'offline' });
  jest.spyOn(console, 'error').mockImplementation();
  const screen = renderRouter(
    { _layout: () => <Stack />, index: Form, list: () => <Text>list</Text> },
    { wrapper: PhoneScreen },
  );
  // A second of fake time is more than the hook's wait for the keyboard, so the request has gone
  // out afterwards.
  const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));
  const recognise = async () => {
    fireEvent.press(screen.getByText('form'));
    await settle();
  };
  // Three pillars without an hour are enough for a whole date.
  const answer = async () => {
    const pillars = { yearGanZhi: '庚午', monthGanZhi: '辛巳', dayGanZhi: '壬午' };
    const params = { ...pillars, nickname: 'Lan', location: 'Oslo' };
    server.answer({ code: 1, data: { type: 'sizhu', params } });
    await settle();
  };

  // This press fills in the text; the ones after it start a recognition.
  fireEvent.press(screen.getByText('form'));
  await recognise();
  // The name is typed while the answer is awaited, so it stays, whereas the untouched place is
  // taken from the answer.
  fireEvent.changeText(screen.getByLabelText('name'), 'Lan Li');
  await answer();
  expect(picker.openCalendarModal).toHaveBeenCalledTimes(1);
  expect(['name', 'place'].map((field) => screen.getByLabelText(field).props.value)).toEqual([
    'Lan Li',
    'Oslo',
  ]);

  // Picking a date replaces the solar part during the wait, so the recognised pillars are dropped
  // and the count stays at 1.
  await recognise();
  fireEvent.press(screen.getByText('date'));
  await answer();
  expect(picker.updateSizhuTime).toHaveBeenCalledTimes(1);

  // Behind another screen the pillars still reach the picker, but the calendar isn't opened a
  // second time.
  await recognise();
  act(() => router.push('/list'));
  await answer();
  expect(picker.updateSizhuTime).toHaveBeenCalledTimes(2);
  expect(picker.openCalendarModal).toHaveBeenCalledTimes(1);
});

test('a list that comes late brings back nobody who was deleted meanwhile', async () => {
  const server = answerByHand<
    Parameters<typeof searchProfiles>,
    Awaited<ReturnType<typeof searchProfiles>>
  >();
  jest.mocked(searchProfiles).mockImplementation(server.call);
  renderRouter({ index: Form }, { wrapper: PhoneScreen });
  // Told without a profile, the id counts as deleted, and this happens while the list is still on
  // its way.
  tellOfProfile('jun');
  const results = ['lan', 'jun'].map((id) => ({ id }) as Profile);
  const pagination = { offset: 0, limit: 20, total: 2 };
  // The answer still holds both profiles; the deleted one has to be filtered out before the store
  // is written.
  await act(async () => server.answer({ code: 1, data: { results, pagination } }));
  expect(useProfilesByUserStore.getState().profilesByUser).toEqual([{ id: 'lan' }]);
});
