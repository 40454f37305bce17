import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { RadioOption } from '@/ui/controls/RadioOption';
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
  const title = t('me:other.deleteAccount.verificationMethodTitle');
  const option = (one: VerificationMethod, label: string) => (
    <RadioOption
      label={t(label)}
      description={accounts[one]}
      isSelected={one === method}
      onPress={() => onChange(one)}
    >
      <Account text={accounts[one]} />
    </RadioOption>
  );
  return (
    <View role="radiogroup" aria-label={title} style={styles.group}>
      <Typography variant="b1" color="PRIMARY" style={styles.title}>
        {title}
      </Typography>
      {option('phone', 'me:other.deleteAccount.verificationMethodPhone')}
      {option('email', 'me:other.deleteAccount.verificationMethodEmail')}
    </View>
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
  accountRow: { flexDirection: 'row' },
  beginning: { flexShrink: 1 },
  ending: { flexShrink: 0 },
  account: { fontSize: 14, lineHeight: 20 },
});
