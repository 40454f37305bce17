import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { backButton } from '@/platform/backButton';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { AppModalProvider } from '@/ui/overlay/AppModalProvider';
import { PrivacyAgreementModal } from './PrivacyAgreementModal';

const onAccept = jest.fn();
const onDecline = jest.fn();

const text = (name: string) => `global:privacyAgreement.${name}`;
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name: text(name) }));
const follow = (name: string) => fireEvent.press(screen.getByRole('link', { name: text(name) }));
const goBack = () => act(() => void backButton.press());

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  render(
    <AppModalProvider>
      <PrivacyAgreementModal visible onAccept={onAccept} onDecline={onDecline} />
    </AppModalProvider>,
    { wrapper: PhoneScreen },
  );
});
afterEach(() => jest.useRealTimers());

test('who declines is told what it means, and may still agree', () => {
  press('decline');
  expect(onDecline).toHaveBeenCalledTimes(1);
  goBack();
  expect(screen.getByText(text('alert'))).toBeOnTheScreen();
  press('confirm');
  act(() => jest.runAllTimers());
  expect(screen.queryByText(text('alert'))).toBeNull();
  press('accept');
  expect(onAccept).toHaveBeenCalledTimes(1);
});

test('the way back leads out of a policy, and never out of the dialog', async () => {
  follow('termsLink');
  await act(async () => {}); // the font of the icons
  expect(screen.queryByRole('button', { name: text('decline') })).toBeNull();
  goBack();
  goBack();
  expect(screen.getByRole('button', { name: text('decline') })).toBeOnTheScreen();
  expect(onDecline).not.toHaveBeenCalled();

  follow('privacyLink');
  press('agree');
  expect(onAccept).toHaveBeenCalledTimes(1);
});
