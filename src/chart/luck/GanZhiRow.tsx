/*
 * Draws one row of the natal table, either the stems or the branches, with each term in the colour
 * of its element. `type` picks an entry of a table that holds the wiki type, the term behind the
 * title's tip, the element lookup and the source of the cells, so both rows share one body.
 * natalCells turns that source, the profile and the luck columns into cells, NatalRow lays them
 * out, and a tap on the title or a term ends in the term tip.
 */
import { getColorForWuXing, getWuXingFromDiZhi, getWuXingFromTiangan } from '@/bazi/Bazi';
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import { withoutFirstBreak } from '../cards/termTexts';
import { useTermTip } from '../termTip';
import { natalCells, type RowSource } from './natalCells';
import { NatalRow, TermText, type NatalRowProps } from './NatalRow';

const KINDS = {
  tiangan: {
    wiki: WikiContentType.TIANGAN,
    intro: '天干介绍',
    /** What an empty cell explains. */
    first: '甲',
    elementOf: getWuXingFromTiangan,
    source: {
      section: '八字各柱信息',
      // A missing pillar gives one empty term instead of no items.
      ofBirth: (pillars, key) => [pillars[key]?.天干 ?? ''],
      ofLuck: ({ tiangan }) => [tiangan],
    } satisfies RowSource<'八字各柱信息', string>,
  },
  dizhi: {
    wiki: WikiContentType.DIZHI,
    intro: '地支介绍',
    first: '子',
    elementOf: getWuXingFromDiZhi,
    source: {
      section: '八字各柱信息',
      ofBirth: (pillars, key) => [pillars[key]?.地支 ?? ''],
      ofLuck: ({ dizhi }) => [dizhi],
    } satisfies RowSource<'八字各柱信息', string>,
  },
};

/** The stems or the branches, in the colours of their elements. */
export function GanZhiRow({
  type,
  details,
  luck,
  onChangeTipProps,
}: NatalRowProps & { type: keyof typeof KINDS }) {
  const { getTranslation } = useTranslation();
  const showTermTip = useTermTip(onChangeTipProps);
  const { wiki, intro, first, elementOf, source } = KINDS[type];
  const title = `dashboard:type.${type}`;
  return (
    <NatalRow
      title={title}
      onPressTitle={() => showTermTip(withoutFirstBreak(getTranslation(title)), wiki, intro)}
      isShaded={type === 'dizhi'}
      cells={natalCells(source, details, luck)}
      renderItem={(term) => {
        // An empty term stays empty instead of being looked up under a key that lacks its last
        // part. It can still be tapped: `term || first` then explains 甲 or 子.
        const text = term && withoutFirstBreak(getTranslation(`global:bazi.${type}.${term}`));
        return (
          <TermText
            size={18}
            color={getColorForWuXing(elementOf(term))}
            onPress={() => showTermTip(text, wiki, term || first)}
          >
            {text}
          </TermText>
        );
      }}
    />
  );
}
