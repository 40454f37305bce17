import Check from 'lucide-react-native/icons/check';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { languageCodeMap } from '@/i18n/languages';
import CheckBox from '@/ui/controls/CheckBox';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { Profile } from '../types';
import { ContainerView } from './ContainerView';
import { describeProfile, formatProfileBirthTime } from './profileTexts';

interface SwitchProfileRowProps {
  profile: Profile;
  isSelected: boolean;
  multiSelect: boolean;
  isStacked: boolean;
  disabled: boolean;
  /** No more profiles may be chosen. */
  isBeyondLimit: boolean;
  onPress: (profile: Profile) => void;
}

/** The list asks for every row again whenever it adds some: only those that change are drawn. */
export const SwitchProfileRow = memo(function SwitchProfileRow({
  profile,
  isSelected,
  multiSelect,
  isStacked,
  disabled,
  isBeyondLimit,
  onPress,
}: SwitchProfileRowProps) {
  const { colors } = useTheme();
  const { getTranslation: t, language } = useTranslation();
  const birthTime = formatProfileBirthTime(profile.solarTime, languageCodeMap[language]);
  const label = describeProfile(profile, birthTime, t);
  const content = <ContainerView item={profile} birthTime={birthTime} isStacked={isStacked} />;
  const rowStyle = [styles.row, isStacked && styles.tightRow, { borderBottomColor: colors.BORDER.LIGHT }];

  if (multiSelect) {
    return (
      <CheckBox
        accessibilityLabel={label}
        size={14}
        isChecked={isSelected}
        onChange={() => onPress(profile)}
        disabled={disabled || isBeyondLimit}
        label={content}
        style={[
          rowStyle,
          isSelected && { backgroundColor: colors.BACKGROUND.QUATERNARY },
          isBeyondLimit && styles.dimmed,
        ]}
      />
    );
  }
  return (
    <NativePressable
      accessibilityLabel={label}
      accessibilityState={{ selected: isSelected }}
      disabled={disabled}
      disabledOpacity={null}
      onPress={() => onPress(profile)}
      pressScale={1}
      style={rowStyle}
    >
      {content}
      {isSelected && (
        <View style={[styles.mark, { backgroundColor: colors.BACKGROUND.OCTONARY }]}>
          <Check size={16} color={colors.TEXT.QUATERNARY} />
        </View>
      )}
    </NativePressable>
  );
});

const styles = StyleSheet.create({
  row: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  tightRow: { paddingHorizontal: 12 },
  dimmed: { opacity: 0.45 },
  mark: {
    width: 28,
    height: 28,
    marginLeft: 8,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
