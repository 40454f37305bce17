import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { VerificationMethod } from './accountDeletion';

interface VerificationChoiceProps {
  accounts: Record<VerificationMethod, string>;
  method: VerificationMethod;
  onChange: (method: VerificationMethod) => void;
}

/** Where the code goes, for those who can have it both ways. */
export function VerificationChoice({ accounts, method, onChange }: VerificationChoiceProps) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  const title = t('me:other.deleteAccount.verificationMethodTitle');
  const option = (one: VerificationMethod, label: string) => (
    <Option
      label={t(label)}
      account={accounts[one]}
      isSelected={one === method}
      onPress={() => onChange(one)}
    />
  );
  return (
    <View role="radiogroup" aria-label={title} style={styles.group}>
      <Typography variant="b1" style={[styles.title, { color: colors.TEXT.PRIMARY }]}>
        {title}
      </Typography>
      {option('phone', 'me:other.deleteAccount.verificationMethodPhone')}
      {option('email', 'me:other.deleteAccount.verificationMethodEmail')}
    </View>
  );
}

interface OptionProps {
  label: string;
  account: string;
  isSelected: boolean;
  onPress: () => void;
}

function Option({ label, account, isSelected, onPress }: OptionProps) {
  const { colors } = useTheme();
  const mark = isSelected ? colors.BORDER.SELECT_CARD : colors.BORDER.PRIMARY;
  return (
    <NativePressable
      accessibilityLabel={`${label}, ${account}`}
      accessibilityRole="radio"
      accessibilityState={{ checked: isSelected }}
      onPress={onPress}
      style={[
        styles.option,
        { borderColor: mark, backgroundColor: isSelected ? colors.BACKGROUND.QUATERNARY : undefined },
      ]}
    >
      <View style={[styles.ring, { borderColor: mark }]}>
        {isSelected && <View style={[styles.dot, { backgroundColor: mark }]} />}
      </View>
      <View style={styles.texts}>
        <Typography variant="b1" style={{ color: colors.TEXT.PRIMARY }}>
          {label}
        </Typography>
        <Account text={account} />
      </View>
    </NativePressable>
  );
}

/** On one line. What doesn't fit is left out before the end, by which people know their address. */
function Account({ text }: { text: string }) {
  const { colors } = useTheme();
  const style = [styles.account, { color: colors.TEXT.SECONDARY }];
  return (
    <View style={styles.accountRow}>
      <Text numberOfLines={1} style={[style, styles.beginning]}>
        {text.slice(0, -ENDING)}
      </Text>
      <Text numberOfLines={1} style={[style, styles.ending]}>
        {text.slice(-ENDING)}
      </Text>
    </View>
  );
}

const ENDING = 12;

const styles = StyleSheet.create({
  group: { gap: 12 },
  title: { fontWeight: '500' },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderWidth: 1,
    borderRadius: 16,
  },
  ring: {
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
  dot: { width: 10, height: 10, borderRadius: 5 },
  texts: { flex: 1, gap: 2 },
  accountRow: { flexDirection: 'row' },
  beginning: { flexShrink: 1 },
  ending: { flexShrink: 0 },
  account: { fontSize: 14, lineHeight: 20 },
});
