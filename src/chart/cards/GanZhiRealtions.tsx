/*
 * Draws one relation between two pillars of a chart: two columns of stem, branch and pillar name,
 * with a word for the relation between them. The pillars are looked up in the profile by the names
 * in the relation, then checked, and nothing is drawn unless both are complete. Each sign passes
 * through Character, which colours it by its element by way of a span class in rich text. The rows
 * share one style, and that keeps the connectors level with the signs they join.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { getPinyinForWuXing, getWuXingFromDiZhi, getWuXingFromTiangan } from '@/bazi/Bazi';
import type { ChongHeYinRelation } from '@/bazi/utils/xing-chong-he-hui';
import { useTranslation } from '@/i18n/useTranslation';
import type { PillarKey, Profile } from '@/profiles/types';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';

/**
 * The Record type demands an entry for each kind of relation, so a new kind fails type checking
 * until it has a word here. The words are translation keys, not the text shown.
 */
const WORDS: Readonly<Record<ChongHeYinRelation['relation'], string>> = {
  双冲: '冲',
  双合: '合',
  伏吟: '同',
};

/** Two pillars side by side, and what stands between them. */
export function GanZhiRealtions({ relation, data }: { relation: ChongHeYinRelation; data: Profile }) {
  const { getTranslation, language } = useTranslation();
  const pillars = data.basicInfo?.八字各柱信息;
  const from = pillars?.[relation.from as PillarKey]; // the section names its pillars by the same keys
  const to = pillars?.[relation.to as PillarKey];
  // An empty string counts as missing, just as an absent pillar does.
  const isComplete = Boolean(from?.天干 && from.地支 && to?.天干 && to.地支);
  // The effect stands before the early return because hooks must run in the same order on every
  // render. Its dependencies keep the warning from repeating while the same pillars stay
  // incomplete.
  useEffect(() => {
    if (!isComplete) console.warn('天干地支数据不完整:', from, to);
  }, [isComplete, from, to]);
  // The type checker can't narrow through Boolean(), so from and to are tested again for the code
  // below.
  if (!isComplete || !from || !to) return null;

  // These two languages get taller rows and a wider drawing: 40 and 200 instead of 36 and 120.
  const hasReadings = language === 'en' || language === 'ko';
  const row = [styles.row, { minHeight: hasReadings ? 40 : 36 }];
  const word = getTranslation(`dashboard:siZhuRelations.${WORDS[relation.relation]}`);
  const label = (pillar: string) => (
    <Text style={styles.label}>{getTranslation(`dashboard:siZhuRelations.${pillar}柱`)}</Text>
  );
  const pillar = ({ 天干: stem, 地支: branch }: typeof from, name: string) => (
    <View style={styles.column}>
      <View style={row}>
        <Character table="tiangan" name={stem} element={getWuXingFromTiangan(stem)} />
      </View>
      <View style={row}>
        <Character table="dizhi" name={branch} element={getWuXingFromDiZhi(branch)} />
      </View>
      <View style={row}>{label(name)}</View>
    </View>
  );
  // Used twice, once beside the stems and once beside the branches. The row of names has no
  // partner in the middle.
  const connector = (
    <View style={row}>
      <View style={styles.line} />
      <Text style={styles.word}>{word}</Text>
      <View style={styles.line} />
    </View>
  );

  return (
    <View style={[styles.drawing, { width: hasReadings ? 200 : 120 }]}>
      {pillar(from, relation.from)}
      <View>
        {connector}
        {connector}
      </View>
      {pillar(to, relation.to)}
    </View>
  );
}

function Character({ table, name, element }: { table: string; name: string; element?: string }) {
  const { getTranslation } = useTranslation();
  // Without an element the class stays empty and the sign gets no element colour.
  const className = element ? `text-wuxing-${getPinyinForWuXing(element)}` : '';
  return (
    <MarkdownCustom type={TextEnum.H4} style={characterStyle}>
      {`<span class="${className}">${getTranslation(`global:bazi.${table}.${name}`)}</span>`}
    </MarkdownCustom>
  );
}

const characterStyle = { text: { lineHeight: 24, textAlign: 'center' } } as const;

const styles = StyleSheet.create({
  drawing: { flexDirection: 'row', justifyContent: 'center', gap: 8 },
  column: { alignItems: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  line: { width: 12, height: 1, backgroundColor: '#d1d5db' },
  word: { fontSize: 12, color: '#777777' },
  label: { fontSize: 12, lineHeight: 16, fontWeight: '600', color: '#b45309' },
});
