import { renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { LanguageContext } from '@/i18n/LanguageContext';
import { ThemeProvider } from '@/ui/theme/ThemeContext';
import { PAGE_NAME, TRACKING_EVENTS } from './TrackingEvents';
import { TrackingService } from './TrackingService';
import { useEventTracking } from './useTracking';

test('an event carries theme and language, unless the screen gives its own', () => {
  const service = TrackingService.getInstance();
  const trackEvent = jest.spyOn(service, 'trackEvent');
  const canTrack = jest.spyOn(service, 'canTrack').mockReturnValue(false);
  let language: 'en' | 'ja' = 'en';
  const wrapper = ({ children }: { children: ReactNode }) => (
    <LanguageContext.Provider value={{ language, setLanguage: async () => {}, getTranslation: () => '' }}>
      <ThemeProvider>{children}</ThemeProvider>
    </LanguageContext.Provider>
  );
  const { result, rerender } = renderHook(useEventTracking, { wrapper });
  const first = result.current.trackEvent;
  const page = PAGE_NAME.ME_SETTINGS_CHANGE_LANGUAGE;
  first(TRACKING_EVENTS.ME_CLICK_LANGUAGE_CHANGE, { page, language: 'ja' });
  expect(trackEvent).not.toHaveBeenCalled();

  canTrack.mockReturnValue(true);
  first(TRACKING_EVENTS.ME_CLICK_LANGUAGE_CHANGE, { page, language: 'ja' });
  expect(trackEvent).toHaveBeenLastCalledWith('ME_CLICK_LANGUAGE_CHANGE', {
    page: '/me/settings/changeLanguage',
    theme: 'light',
    language: 'ja',
  });

  rerender({});
  expect(result.current.trackEvent).toBe(first);
  language = 'ja';
  rerender({});
  expect(result.current.trackEvent).not.toBe(first);
  result.current.trackEvent(TRACKING_EVENTS.HOME_VIEW, { page: PAGE_NAME.INDEX });
  expect(trackEvent).toHaveBeenLastCalledWith(
    'HOME_VIEW',
    expect.objectContaining({ theme: 'light', language: 'ja' }),
  );
});
