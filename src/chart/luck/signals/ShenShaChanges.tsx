/*
 * Lists the spirits noted for each selected period, each with an icon, a translated name and a
 * description. SignalLevels decides which periods appear and calls renderNotes with the node of
 * each, and ShenShaList turns that node's notes into items or into the box for an empty period.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { useTheme } from '@/ui/theme/ThemeContext';
import { CardText } from '../../cards/CardText';
import { useIsWide } from '../../pageWidth';
import type { ShenShaNote } from '../luckCycleTypes';
import { spiritLook } from './spiritLooks';
import { NoNotes, SignalLevels, type SignalPanelProps } from './SignalLevels';
import { useTermTexts } from './useTermTexts';

/** The spirits worth minding in the chosen periods. */
export const ShenShaChanges = (props: SignalPanelProps) => (
  <SignalLevels
    {...props}
    texts="dashboard:shenShaChanges"
    renderNotes={(node) => <ShenShaList items={node.运势信号?.神煞留意} />}
  />
);

/**
 * The default covers a node without signals, where the optional chain gives undefined, so such a
 * period shows the empty box.
 */
function ShenShaList({ items = [] }: { items?: readonly ShenShaNote[] }) {
  const { getTranslation } = useTranslation();
  const isWide = useIsWide();
  // Notes whose name is missing or only blanks are dropped before the count, so a list of nothing
  // but those counts as empty.
  const spirits = items.filter(({ 神煞: name }) => name?.trim());
  if (spirits.length === 0) return <NoNotes text={getTranslation('dashboard:shenShaChanges.empty')} />;
  return (
    <View style={styles.list}>
      {spirits.map((item, index) => (
        <View key={index} style={{ width: isWide ? '48%' : '100%' }}>
          <ShenShaItem item={item} />
        </View>
      ))}
    </View>
  );
}

function ShenShaItem({ item: { 神煞: name, 描述: text } }: { item: ShenShaNote }) {
  const { BORDER, TEXT } = useTheme().colors;
  const { translateSpirit } = useTermTexts();
  // The look is chosen by the name as received, before translation, so it does not depend on the
  // language.
  const { Icon, color } = spiritLook(name);
  return (
    <View style={[styles.spirit, { borderColor: BORDER.CHART }]}>
      <Icon aria-hidden size={24} strokeWidth={1.8} color={color} />
      <View style={styles.text}>
        <Text selectable style={[styles.name, { color: TEXT.QUATERNARY }]}>
          {translateSpirit(name)}
        </Text>
        <CardText>{text}</CardText>
      </View>
    </View>
  );
}

/**
 * Two items of 48% fill 96% of a wide row. The gap of 10 has to fit in the remaining 4%, or the
 * second item wraps onto its own line.
 */
const styles = StyleSheet.create({
  list: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 10 },
  spirit: { flexDirection: 'row', gap: 10, borderWidth: 1, borderRadius: 8, padding: 12 },
  text: { flex: 1 },
  name: { fontSize: 14, lineHeight: 24, fontWeight: '600' },
});
