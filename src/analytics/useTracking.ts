import { useContext } from 'react';
import { LanguageContext } from '@/i18n/LanguageContext';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { PageName, TrackingEvent } from './TrackingEvents';
import { TrackingService, type EventProperties } from './TrackingService';

/** Reports what people do on a screen, with its theme and language. `trackEvent` is a new function for each language. */
export function useEventTracking() {
  const { isDarkMode } = useTheme();
  const { language } = useContext(LanguageContext);

  const trackEvent = (name: TrackingEvent, properties: EventProperties & { page: PageName }): void => {
    const tracking = TrackingService.getInstance();
    if (!tracking.canTrack()) return;
    tracking.trackEvent(name, { theme: isDarkMode ? 'dark' : 'light', language, ...properties });
  };
  return { trackEvent };
}
