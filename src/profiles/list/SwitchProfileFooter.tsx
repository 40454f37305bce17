import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';

interface SwitchProfileFooterProps {
  /** How many profiles are chosen, where several may be. */
  count?: number;
  onConfirm: () => void;
  /** Leads to the list screen. */
  onManage?: () => void;
}

export function SwitchProfileFooter({ count, onConfirm, onManage }: SwitchProfileFooterProps) {
  const { colors } = useTheme();
  const { getTranslation: t } = useTranslation();
  const line = { borderTopColor: colors.BORDER.LIGHT };

  if (count !== undefined) {
    return (
      <View style={[styles.footer, styles.padded, line]}>
        <Button allowTextWrap disabled={count === 0} onPress={onConfirm}>
          {t('home:confirmSelect', { count })}
        </Button>
      </View>
    );
  }
  if (!onManage) return null;
  return (
    <NativePressable onPress={onManage} pressScale={1} style={[styles.footer, styles.manage, line]}>
      <Text style={[styles.text, { color: colors.TEXT.SECONDARY }]}>{t('me:menu.profilesHistory')}</Text>
      <ChevronRight size={18} color={colors.TEXT.SECONDARY} />
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  footer: { flexShrink: 0, borderTopWidth: StyleSheet.hairlineWidth },
  padded: { padding: 12, paddingHorizontal: 16 },
  manage: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minHeight: 52,
    paddingHorizontal: 16,
  },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
});
