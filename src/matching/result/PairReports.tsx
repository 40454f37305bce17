/*
 * Lets people switch between the comparisons within a group, one tab for each pair and one report
 * at a time. The pairs are built from the data on each render, and only the key of the chosen one
 * is kept as state. Pressing a tab changes that key, which picks the report below.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SPACE } from '@/ui/theme/Measures';
import { SectionTitle } from '@/ui/theme/SectionTitle';
import { Chip } from '../Chip';
import { buildPairwiseResultViews } from '../matchRepair';
import type { PairwiseData } from '../types';
import { ReportCard } from './ReportParts';
import { ResultReport } from './ResultReport';

/** Three people, two by two. */
export function PairReports({ data }: { data: PairwiseData }) {
  const { getTranslation: t } = useTranslation();
  // Empty until a tab is pressed. No pair has this key, so the first one is shown.
  const [selectedKey, setSelectedKey] = useState('');
  const pairs = buildPairwiseResultViews(data);
  // Also falls back to the first pair if new data no longer has the chosen one.
  const shown = pairs.find(({ pairKey }) => pairKey === selectedKey) ?? pairs[0];
  // The pair's key on the report makes React mount a new one for each pair, so state inside it
  // doesn't carry over from one pair to the next.
  return (
    <View style={styles.section}>
      <SectionTitle mark="marker">{t('relationship_match:result.pairwiseTitle')}</SectionTitle>
      <NoScrollBarScrollView horizontal accessibilityRole="tablist" contentContainerStyle={styles.tabs}>
        {pairs.map(({ pairKey, participants: [left, right] }) => (
          <Chip
            key={pairKey}
            isTab
            label={t('relationship_match:result.pairLabel', {
              left: left?.profileName ?? '',
              right: right?.profileName ?? '',
            })}
            isSelected={pairKey === shown?.pairKey}
            onPress={() => setSelectedKey(pairKey)}
          />
        ))}
      </NoScrollBarScrollView>
      {shown ? (
        <ResultReport key={shown.pairKey} participants={shown.participants} signals={shown.signals} />
      ) : (
        <ReportCard>
          <Text style={styles.nothing}>{t('relationship_match:states.invalidRelationMatchData')}</Text>
        </ReportCard>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: SPACE.L },
  tabs: { gap: SPACE.S },
  nothing: { fontSize: 14, lineHeight: 22, textAlign: 'center', color: PAPER_TEXT },
});
