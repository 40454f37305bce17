/*
 * Draws a table row with one term per column, for four kinds of fact that differ just in their
 * data. KINDS holds for each kind how terms are read, which explanation a press opens and which
 * table translates them. The component picks its entry by type, lets it build the cells and passes
 * them to NatalRow.
 */
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import type { BaziBasicInfo } from '@/profiles/types';
import { withoutFirstBreak } from '../cards/termTexts';
import { useTermTip } from '../termTip';
import { natalCells, type RowSource } from './natalCells';
import { NatalRow, TermText, type NatalRowProps } from './NatalRow';

interface Kind<Section extends keyof BaziBasicInfo> {
  source: RowSource<Section, string>;
  wiki: WikiContentType;
  intro: string;
  /** Table of the terms' texts. */
  texts: string;
}

/**
 * Called once per entry so that Section is inferred for each, and ofBirth is checked against its
 * own section. The returned cellsOf no longer mentions the section in its parameters, so the
 * component can call it on whichever entry it picked.
 */
const kind = <Section extends keyof BaziBasicInfo>(row: Kind<Section>) => ({
  ...row,
  cellsOf: ({ details, luck }: Pick<NatalRowProps, 'details' | 'luck'>) =>
    // Without its section the row says nothing of luck either.
    details.basicInfo?.[row.source.section] ? natalCells(row.source, details, luck) : [],
});

const KINDS = {
  nayin: kind({
    source: {
      section: '纳音',
      // This section holds a list per pillar, of which the first term is shown. A missing pillar
      // gives an empty list.
      ofBirth: (section, key) => section[key]?.slice(0, 1) ?? [],
      ofLuck: ({ naYin }) => [naYin],
    },
    wiki: WikiContentType.NAYIN,
    intro: '纳音介绍',
    texts: 'nayin',
  }),
  xingyun: kind({
    source: {
      section: '星运',
      // A missing term becomes an empty string, which renderItem draws as nothing.
      ofBirth: (section, key) => [section[key] ?? ''],
      ofLuck: ({ xingYun }) => [xingYun],
    },
    wiki: WikiContentType.SHIERCHANGSHENG,
    intro: '十二长生介绍',
    texts: 'xingyun',
  }),
  zizuo: kind({
    source: {
      section: '自坐',
      // The terms differ from those of xingyun by where they are read; their texts and
      // explanations are shared with it.
      ofBirth: (section, key) => [section[key] ?? ''],
      ofLuck: ({ ziZuo }) => [ziZuo],
    },
    wiki: WikiContentType.SHIERCHANGSHENG,
    intro: '十二长生介绍',
    texts: 'xingyun',
  }),
  kongwang: kind({
    source: {
      section: '空亡',
      ofBirth: (section, key) => [section[key] ?? ''],
      ofLuck: ({ kongWang }) => [kongWang],
    },
    wiki: WikiContentType.KONGWANG,
    intro: '空亡介绍',
    texts: 'kongwang',
  }),
};

/** A row with one term in each column: na yin, growth phase, self seat or void branches. */
export function CommonRowElement({
  type,
  onChangeTipProps,
  ...columns
}: NatalRowProps & { type: keyof typeof KINDS }) {
  const { getTranslation } = useTranslation();
  const showTermTip = useTermTip(onChangeTipProps);
  const { cellsOf, wiki, intro, texts } = KINDS[type];
  const title = `dashboard:type.${type}`;
  return (
    <NatalRow
      title={title}
      onPressTitle={() => showTermTip(withoutFirstBreak(getTranslation(title)), wiki, intro)}
      isShaded={type === 'nayin' || type === 'zizuo'}
      cells={cellsOf(columns)}
      renderItem={(term) => {
        // An empty term would otherwise ask for a translation key that ends in a dot.
        if (!term) return null;
        const text = getTranslation(`global:bazi.${texts}.${term}`);
        return <TermText onPress={() => showTermTip(text, wiki, term)}>{text}</TermText>;
      }}
    />
  );
}
