import Settings from 'lucide-react-native/icons/settings';
import { useState } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { RadioOption } from '@/ui/controls/RadioOption';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { SettingsCard, SettingsChoice, SettingsRow, SettingsSwitch } from '@/ui/controls/SettingsRow';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Specimen from './Specimen';

export default function SettingsSection() {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  const [isOn, setIsOn] = useState(true);
  const [calendar, setCalendar] = useState<'solar' | 'lunar'>('solar');
  const calendars = (['solar', 'lunar'] as const).map((value) => ({
    value,
    label: t(`onboarding:${value}`),
  }));
  const stay = () => {};
  return (
    <>
      <Specimen title="SettingsRow, SettingsSwitch: on a SettingsCard">
        <SettingsCard>
          <SettingsRow
            icon={<Settings size={20} color={colors.ICON.MENU} />}
            title={t('me:menu.generalSettings')}
            onPress={stay}
          />
          <SettingsRow hasDot title={t('me:menu.aboutUs')} value="V1.0.0" onPress={stay} />
          <SettingsSwitch title={t('me:menu.homeRecentConversations')} isOn={isOn} onChange={setIsOn} />
          <SettingsSwitch disabled title={t('me:menu.memory')} isOn={isOn} onChange={setIsOn} />
          <SettingsRow busy title={t('me:other.uploadLogs.title')} onPress={stay} />
          <SettingsRow isDangerous title={t('me:other.deleteAccount.title')} onPress={stay} />
        </SettingsCard>
      </Specimen>
      <Specimen title="SettingsChoice: in place of RadioOption, where the choices are many and short">
        <View role="radiogroup" aria-label="Calendar">
          <SettingsCard>
            {calendars.map(({ value, label }) => (
              <SettingsChoice
                key={value}
                title={label}
                isSelected={value === calendar}
                onPress={() => setCalendar(value)}
              />
            ))}
          </SettingsCard>
        </View>
      </Specimen>
      <Specimen title="SegmentedControl: sans, serif">
        <SegmentedControl label="Calendar" options={calendars} value={calendar} onChange={setCalendar} />
        <SegmentedControl
          isSerif
          label="Calendar"
          options={calendars}
          value={calendar}
          onChange={setCalendar}
        />
      </Specimen>
      <Specimen title="RadioOption">
        <View role="radiogroup" aria-label="Calendar" style={{ gap: SPACE.M }}>
          {calendars.map(({ value, label }) => (
            <RadioOption
              key={value}
              label={label}
              description={value === 'lunar' ? t('onboarding:nameHint') : undefined}
              isSelected={value === calendar}
              onPress={() => setCalendar(value)}
            />
          ))}
        </View>
      </Specimen>
    </>
  );
}
