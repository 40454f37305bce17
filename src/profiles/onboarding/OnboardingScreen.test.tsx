import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { AuthContext, type AuthContextValue } from '@/auth/AuthContext';
import { useAuthStore } from '@/core/session/useAuthStore';
import { LanguageContext } from '@/i18n/LanguageContext';
import { LanguageEnum } from '@/i18n/languages';
import { createLookup } from '@/i18n/textLookup';
import { backButton } from '@/platform/backButton';
import { OverlayHost } from '@/ui/overlay/OverlayHost';
import { ThemeProvider } from '@/ui/theme/ThemeContext';
import { useOnboardingProfileDraftStore } from '../useOnboardingProfileDraftStore';
import OnboardingScreen from './OnboardingScreen';

const mockRouter = { push: jest.fn(), replace: jest.fn() };
const mockNavigation = { setOptions: jest.fn(), canGoBack: () => true, goBack: jest.fn() };
let mockParams = {};
jest.mock('expo-router', () => {
  const { useEffect } = jest.requireActual<typeof import('react')>('react');
  return {
    useRouter: () => mockRouter,
    useNavigation: () => mockNavigation,
    useLocalSearchParams: () => mockParams,
    useIsFocused: () => true,
    useFocusEffect: useEffect,
  };
});

const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 47, right: 0, bottom: 34, left: 0 },
};
const show = async (isAuthenticated = false, draw: (element: ReactElement) => unknown = render) => {
  draw(
    <LanguageContext.Provider
      value={{
        language: LanguageEnum.EN,
        setLanguage: async () => {},
        getTranslation: createLookup(LanguageEnum.EN),
      }}
    >
      <AuthContext.Provider value={{ isAuthenticated } as AuthContextValue}>
        <ThemeProvider>
          <SafeAreaProvider initialMetrics={metrics}>
            <OverlayHost>
              <OnboardingScreen />
            </OverlayHost>
          </SafeAreaProvider>
        </ThemeProvider>
      </AuthContext.Provider>
    </LanguageContext.Provider>,
  );
  await wait();
};
/**
 * Nothing is laid out here, so each scene comes in when it has waited long enough. The clock goes by steps: its own way
 * of waiting would give the machine a turn after each of a thousand frames.
 */
const wait = async (ms = 3000) => {
  for (let passed = 0; passed < ms; passed += STEP_MS) {
    await act(async () => jest.advanceTimersByTime(Math.min(STEP_MS, ms - passed)));
  }
};
const STEP_MS = 50;
const press = async (name: string, ms?: number) => {
  fireEvent.press(screen.getByRole('button', { name }));
  await wait(ms);
};
const pressBack = () => {
  let isHandled = false;
  act(() => {
    isHandled = backButton.press();
  });
  return isHandled;
};
const scene = () => screen.getByRole('heading').props.children;

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  mockParams = {};
});
afterEach(() => jest.useRealTimers());

test('without any choice the finish hands over the starting values, and asks to sign in', async () => {
  await show();
  for (let question = 1; question <= 5; question += 1) await press('Next');
  // The scene is there, but its pillars still rise.
  await press('Start Journey', 2050);
  expect(scene()).toBe('Chart Ready');
  expect(screen.queryByRole('button', { name: 'Sign in for full reading' })).toBeNull();
  await wait();
  await press('Sign in for full reading');
  expect(useOnboardingProfileDraftStore.getState().draft).toEqual({
    ...{ dateKind: 'solar', year: 2000, month: 5, day: 15, hour: 14, minute: 10 },
    ...{ location: '', nickname: '', gender: '男' },
  });
  expect(useAuthStore.getState().loginRedirectBackURL).toBe('/ai/reports/dashboard?from=onboarding');
  expect(mockRouter.push).toHaveBeenCalledWith('/(auth)/login');
});

test('the hardware button goes back scene by scene, and home from where it was entered', async () => {
  mockParams = { transition: 'intro' };
  await show();
  await press('Next');
  expect(scene()).toBe('Your birth time?');
  expect(pressBack()).toBe(true);
  // Swallowed while the scenes change.
  expect(pressBack()).toBe(true);
  await wait();
  expect(scene()).toBe('Your birth date?');
  expect(mockNavigation.goBack).not.toHaveBeenCalled();
  pressBack();
  await wait();
  expect(mockNavigation.goBack).toHaveBeenCalledTimes(1);
  expect(pressBack()).toBe(false);
});

test('someone signed in finds nothing, and is led back out', async () => {
  await show(true);
  expect(screen.queryByRole('heading')).toBeNull();
  expect(pressBack()).toBe(false);
  expect(mockNavigation.goBack).toHaveBeenCalledTimes(1);
  expect(mockRouter.replace).not.toHaveBeenCalled();
});

test('a sign-in that succeeds after its screen was closed leads on', async () => {
  await show();
  await show(true, screen.rerender);
  expect(mockRouter.replace).toHaveBeenCalledTimes(1);
  expect(mockNavigation.goBack).not.toHaveBeenCalled();
});
