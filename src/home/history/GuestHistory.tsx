/*
 * Draws one pressable row with the avatar and name of the first agent in the agents store. A press
 * calls signIn with the chat path instead of opening a conversation. The row follows the store: it
 * is absent while the list is empty and appears once the list holds an agent.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSignIn } from '@/auth/useSignIn';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { AgentAvatar } from '../agents/AgentAvatar';

/** Somebody to talk to, once the guest has signed in. */
export function GuestHistory() {
  const { getTranslation: t } = useTranslation();
  const { TEXT } = useTheme().colors;
  const signIn = useSignIn();
  // An empty list gives undefined here, which the check below turns into no row at all. All hooks
  // have run by then, so their order stays the same between drawings.
  const agent = useAgentsStore(({ listData }) => listData[0]);
  if (!agent) return null;
  // Without the default, the spoken label of an unnamed agent would begin with "undefined".
  const { name = '' } = agent;
  return (
    <NativePressable
      accessibilityLabel={`${name}, ${t('agent:opportunity')}`}
      onPress={() => signIn('/home/chat')}
      style={styles.row}
    >
      <AgentAvatar agent={agent} fallback={name} size={48} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.name, { color: TEXT.PRIMARY }]}>
          {name}
        </Text>
        <Text style={[styles.hint, { color: TEXT.SECONDARY }]}>{t('agent:opportunity')}</Text>
      </View>
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.M,
    minHeight: 76,
    paddingHorizontal: SPACE.L,
  },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 16, lineHeight: 24, fontWeight: '500' },
  hint: { fontSize: 14, lineHeight: 20 },
});
