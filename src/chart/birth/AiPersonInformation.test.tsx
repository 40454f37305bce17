import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { TrackingService } from '@/analytics/TrackingService';
import { clipboard } from '@/platform/clipboard';
import type { Profile } from '@/profiles/types';
import { PhoneScreen } from '@/testing/PhoneScreen';
import ToastManager from '@/ui/overlay/ToastManager';
import { AiPersonInformation } from './AiPersonInformation';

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
  expect(count).not.toHaveBeenCalled();
  await copy();
  expect(count).toHaveBeenCalledWith('BOARD_CLICK_COPY_PROMPT', expect.anything());
});
