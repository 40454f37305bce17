/*
 * Lists the languages of LANGUAGE_OPTIONS as radio buttons, marks the current one, and switches on
 * a press. useTranslation supplies both the current language and the setter, so the mark moves
 * once the hook hands out the new value.
 */
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { LANGUAGE_OPTIONS } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import { Screen } from '@/ui/controls/Screen';
import { SettingsChoice, SettingsList, SettingsSpacer } from '@/ui/controls/SettingsRow';

/** The language changes at once, on this screen too. */
export default function ChangeLanguage() {
  const { getTranslation: t, language, setLanguage } = useTranslation();
  const { trackEvent } = useEventTracking();
  const title = t('me:menu.languageSelection');
  return (
    <Screen title={title} ground="landscape">
      <SettingsList role="radiogroup" aria-label={title}>
        <SettingsSpacer />
        {LANGUAGE_OPTIONS.map(({ value, label }) => (
          <SettingsChoice
            key={value}
            title={label}
            language={value}
            isSelected={value === language}
            onPress={() => {
              // Sent before the switch, and also when the language pressed is the current one;
              // value is the language chosen, not the one being left.
              trackEvent(TRACKING_EVENTS.ME_CLICK_LANGUAGE_CHANGE, {
                page: PAGE_NAME.ME_SETTINGS_CHANGE_LANGUAGE,
                language: value,
              });
              void setLanguage(value);
            }}
          />
        ))}
      </SettingsList>
    </Screen>
  );
}
