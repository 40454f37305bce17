/*
 * Lays out one row of the pillar table: a title that can be tapped, then a cell for each pillar on
 * display. The caller passes renderCell and decides what a cell holds, but PillarRow first checks
 * whether the pillar hangs on an unknown birth time and, if so, draws the asterisk without calling
 * it. PillarLabel is the usual content of such a cell. Both strip the first line break from what
 * is read aloud and keep it in what is shown.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FOUR_PILLAR_HEADER_KEYS, getDisplayPillarKeys, isUnknownTimePillar } from '@/bazi/pillars';
import { useTranslation } from '@/i18n/useTranslation';
import type { WikiContentType } from '@/profiles/MapWikiUrl';
import type { PillarKey, Profile } from '@/profiles/types';
import { Cell, CellButton } from '@/ui/controls/Cell';
import NativePressable from '@/ui/controls/NativePressable';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { WholeWords } from '@/ui/theme/WholeWords';
import { useTheme } from '@/ui/theme/ThemeContext';
import { withoutFirstBreak } from '../cards/termTexts';
import { useTermTip, type ShowTip } from '../termTip';
import { UnknownTimePlaceholder } from './UnknownTimePlaceholder';

export interface PillarRowProps {
  data: Profile;
  onChangeTipProps: ShowTip;
}

interface PillarRowLayoutProps extends PillarRowProps {
  /** Key of the title. */
  title: string;
  /** The page that explains the whole row. */
  wiki: readonly [type: WikiContentType, term: string];
  isShaded?: boolean;
  /**
   * Isn't called for a pillar whose time is unknown, so it needs no case for that.
   */
  renderCell: (pillar: PillarKey) => ReactNode;
}

/** A title and a cell for each pillar. Whatever follows from an unknown birth hour is an asterisk. */
export function PillarRow({
  data,
  onChangeTipProps,
  title,
  wiki: [type, term],
  isShaded = false,
  renderCell,
}: PillarRowLayoutProps) {
  const { getTranslation } = useTranslation();
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  const showTermTip = useTermTip(onChangeTipProps);
  // May hold a line break, which suits the narrow title cell; the tip and the accessibility label
  // get the name without it.
  const name = getTranslation(title);
  // Column names are found by position, so FOUR_PILLAR_HEADER_KEYS must stand in the same order as
  // the keys from getDisplayPillarKeys.
  return (
    <View role="row" style={[styles.row, isShaded && { backgroundColor: BACKGROUND.QUINARY }]}>
      <View role="rowheader" style={styles.cell}>
        <NativePressable
          accessibilityLabel={withoutFirstBreak(name)}
          onPress={() => showTermTip(withoutFirstBreak(name), type, term)}
          style={[styles.padded, styles.title]}
        >
          <Text style={[styles.text, { color: TEXT.QUATERNARY }]}>{name}</Text>
        </NativePressable>
      </View>
      {getDisplayPillarKeys(data).map((pillar, index) => (
        <Cell
          key={pillar}
          column={getTranslation(`dashboard:header.${FOUR_PILLAR_HEADER_KEYS[index]}`)}
          style={[styles.cell, styles.padded, styles.values, { borderColor: BORDER.CHART }]}
        >
          {isUnknownTimePillar(data, pillar) ? (
            <UnknownTimePlaceholder color={TEXT.QUATERNARY} />
          ) : (
            renderCell(pillar)
          )}
        </Cell>
      ))}
    </View>
  );
}

/** A word in a cell. A tap explains it. */
export function PillarLabel({ children, onPress }: { children: string; onPress: () => void }) {
  const { TEXT } = useTheme().colors;
  // Text with a space or a line break, such as "Direct Seal", goes to WholeWords; a single word or
  // a run of characters such as "正印" goes to ShrinkingText.
  const Label = /\s/.test(children) ? WholeWords : ShrinkingText;
  return (
    <CellButton accessibilityLabel={withoutFirstBreak(children)} onPress={onPress} style={styles.label}>
      <Label minimumFontScale={0.7} style={[styles.text, { color: TEXT.QUATERNARY }]}>
        {children}
      </Label>
    </CellButton>
  );
}

/**
 * The title and the values share cell and padded. The equal flex gives them the same width, which
 * keeps the columns of stacked rows in line.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  cell: { flex: 1 },
  padded: { paddingHorizontal: 2, paddingVertical: 12 },
  title: { flexGrow: 1, justifyContent: 'center' },
  values: { alignItems: 'center', gap: 4, borderLeftWidth: StyleSheet.hairlineWidth },
  label: { maxWidth: '100%' },
  text: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
