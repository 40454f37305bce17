import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { Screen } from '@/ui/controls/Screen';
import { ChoiceMark, SettingsCard, SettingsSwitch } from '@/ui/controls/SettingsRow';
import { AppImage } from '@/ui/media/AppImage';
import { THEME_ICONS } from '@/ui/theme/Images';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

/** Light, dark, or as the device has it. As long as the app has only its light theme, every choice leads back to that. */
export default function ThemeScreen() {
  const { getTranslation: t } = useTranslation();
  const { isSystem, isDarkMode, setTheme } = useTheme();
  const title = t('me:menu.appearance.selection');
  return (
    <Screen title={t('me:menu.appearance.title')} ground="landscape">
      <SettingsCard>
        <SettingsSwitch
          title={t('me:menu.appearance.system')}
          isOn={isSystem}
          onChange={(isOn) => setTheme(isOn ? 'system' : isDarkMode ? 'dark' : 'light')}
        />
      </SettingsCard>
      <SettingsCard>
        <View style={styles.selection}>
          <Typography variant="b1" color="MENU_LABEL" accessibilityRole="header">
            {title}
          </Typography>
          <View role="radiogroup" aria-label={title} style={styles.options}>
            <ThemeOption name="light" picture={THEME_ICONS.SUN} />
            <ThemeOption name="dark" picture={THEME_ICONS.MOON} />
          </View>
        </View>
      </SettingsCard>
    </Screen>
  );
}

function ThemeOption({ name, picture }: { name: 'light' | 'dark'; picture: number }) {
  const { getTranslation: t } = useTranslation();
  const { colors, theme, isSystem, setTheme } = useTheme();
  const isSelected = !isSystem && theme === name;
  return (
    <NativePressable
      accessibilityRole="radio"
      accessibilityState={{ checked: isSelected }}
      disabled={isSystem}
      onPress={() => setTheme(name)}
      style={[
        styles.option,
        { borderColor: isSelected ? colors.BORDER.SELECT_CARD : colors.BORDER.TERTIARY },
      ]}
    >
      <AppImage aria-hidden source={picture} contentFit="contain" style={styles.picture} />
      <Typography variant="b2" color="PRIMARY" style={styles.label}>
        {t(`me:menu.appearance.${name}`)}
      </Typography>
      <ChoiceMark isSelected={isSelected} />
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  selection: { gap: SPACE.L, padding: SPACE.L },
  options: { flexDirection: 'row', gap: SPACE.M },
  option: {
    flex: 1,
    alignItems: 'center',
    gap: SPACE.S,
    padding: SPACE.L,
    borderWidth: 1.5,
    borderRadius: RADIUS.CARD,
  },
  picture: { width: 64, height: 64 },
  label: { textAlign: 'center' },
});
