import { fireEvent, render, screen } from '@testing-library/react-native';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { ThemeProvider } from '@/ui/theme/ThemeContext';
import { useProfilesDashboard } from '../useProfilesDashboard';
import ProfileCard from './ProfileCard';

const mockPush = jest.fn();
jest.mock('expo-router', () => ({ useRouter: () => ({ push: mockPush }) }));

test('the card opens the chart of its profile, once the profile has one', () => {
  const count = jest.spyOn(firebaseAnalytics, 'trackCoreEvent').mockResolvedValue();
  const [onNavigate, onSwitchPress] = [jest.fn(), jest.fn()];
  const card = (id: string) => (
    <ThemeProvider>
      <ProfileCard
        profile={{ id, nickname: 'Mei', gender: 0, solarTime: { year: 1990, month: 1, day: 1 } }}
        genderText="Female"
        {...{ onNavigate, onSwitchPress }}
      />
    </ThemeProvider>
  );
  render(card(''));
  const press = () => ['Mei', 'Female'].forEach((text) => fireEvent.press(screen.getByText(text)));
  press();
  expect([count, onNavigate, mockPush].map(({ mock }) => mock.calls.length)).toEqual([0, 0, 0]);
  fireEvent.press(screen.getAllByRole('button')[1]!);
  expect(onSwitchPress).toHaveBeenCalledTimes(1);

  screen.rerender(card('m1'));
  press();
  expect([count, onNavigate, mockPush].map(({ mock }) => mock.calls.length)).toEqual([2, 2, 2]);
  expect(useProfilesDashboard.getState().profileUserId).toMatchObject({ id: 'm1', nickname: 'Mei' });
});
