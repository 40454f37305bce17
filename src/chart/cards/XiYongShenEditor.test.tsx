import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { Profile } from '@/profiles/types';
import { PhoneScreen } from '@/testing/PhoneScreen';
import ToastManager from '@/ui/overlay/ToastManager';
import { XiYongShenEditor } from './XiYongShenEditor';

const details = {
  id: 'lan',
  basicInfo: { 喜用神分析: { 综合推荐: { 喜用五行: ['火'], 忌用五行: ['水'] } } },
} as unknown as Profile; // as much of it as is read here

test('a choice that could not be saved stays on the screen, with a word on it', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(console, 'warn').mockImplementation();
  const toast = jest.spyOn(ToastManager, 'show').mockImplementation();
  const onOpenModalChange = jest.fn();
  const onSave = jest.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(undefined);
  render(
    <PhoneScreen>
      <XiYongShenEditor details={details} openModal onOpenModalChange={onOpenModalChange} onSave={onSave} />
    </PhoneScreen>,
  );
  const save = () =>
    act(async () => {
      fireEvent.press(screen.getByRole('button', { name: 'dashboard:xiYongShen.editor.save' }));
    });

  fireEvent.press(screen.getAllByRole('checkbox', { name: 'dashboard:xiYongShen.木' })[0]!);
  await save();
  expect(toast).toHaveBeenCalledWith('global:error.custom');
  expect(onOpenModalChange).not.toHaveBeenCalled();
  expect(screen.getAllByRole('checkbox', { name: 'dashboard:xiYongShen.木' })[0]).toBeChecked();

  act(() => jest.advanceTimersByTime(1000));
  await save();
  expect(onSave).toHaveBeenLastCalledWith({ 喜用神: ['火', '木'], 忌用神: ['水'] });
  expect(onOpenModalChange).toHaveBeenCalledWith(false);
});

test('begins with the choice that the server knows last', () => {
  const draw = (overrides: Profile['overrides']) => (
    <PhoneScreen>
      <XiYongShenEditor details={{ ...details, overrides }} openModal onOpenModalChange={jest.fn()} />
    </PhoneScreen>
  );
  const favourable = (element: string) =>
    screen.getAllByRole('checkbox', { name: `dashboard:xiYongShen.${element}` })[0]!;
  render(draw({ favorableElements: ['木'], unfavorableElements: ['水'] }));
  screen.rerender(draw({ favorableElements: ['土'], unfavorableElements: ['水'] }));
  expect(favourable('土')).toBeChecked();
  fireEvent.press(favourable('金'));
  screen.rerender(draw({ favorableElements: ['火'], unfavorableElements: ['水'] }));
  expect(favourable('土')).toBeChecked();
  expect(favourable('金')).toBeChecked();
});
