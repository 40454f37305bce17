/*
 * Builds five rows of the chart's table from one recipe. labelRow takes the description of a row
 * and returns a component, which reads a pillar's terms from the profile's basic info, translates
 * them and leaves the layout to PillarRow. A tap on a word opens the tip for that word, while the
 * title's tip covers the row. labelRow runs when the module loads, so each component keeps its
 * identity from render to render; a call during rendering would mount the row afresh.
 */
import { isFilledText } from '@/core/util/json';
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import type { BaziBasicInfo, PillarKey } from '@/profiles/types';
import { withoutFirstBreak } from '../cards/termTexts';
import { useTermTip } from '../termTip';
import { PillarLabel, PillarRow, type PillarRowProps } from './PillarRow';

interface LabelRow {
  title: string;
  wiki: readonly [type: WikiContentType, term: string];
  /** Table of the terms' texts. */
  texts: string;
  isShaded?: boolean;
  /**
   * A row with a single term wraps it in a list, so an absent one arrives as [undefined] and is
   * skipped in the cell.
   */
  termsOf: (info: Partial<BaziBasicInfo>, pillar: PillarKey) => readonly (string | undefined)[] | undefined;
}

/** A row whose cells hold words. */
const labelRow = ({ title, wiki, texts, isShaded, termsOf }: LabelRow) =>
  function Row({ data, onChangeTipProps }: PillarRowProps) {
    const { getTranslation } = useTranslation();
    const showTermTip = useTermTip(onChangeTipProps);
    return (
      <PillarRow
        data={data}
        onChangeTipProps={onChangeTipProps}
        title={title}
        wiki={wiki}
        isShaded={isShaded}
        renderCell={(pillar) =>
          termsOf(data.basicInfo ?? {}, pillar)?.map((term, index) => {
            // Without this a gap would be looked up under a key such as
            // "global:bazi.kongwang.undefined".
            if (!isFilledText(term)) return null;
            const text = getTranslation(`global:bazi.${texts}.${term}`);
            return (
              <PillarLabel key={index} onPress={() => showTermTip(withoutFirstBreak(text), wiki[0], term)}>
                {text}
              </PillarLabel>
            );
          })
        }
      />
    );
  };

export const NaYin = labelRow({
  title: 'dashboard:type.nayin',
  wiki: [WikiContentType.NAYIN, '纳音介绍'],
  texts: 'nayin',
  termsOf: ({ 纳音 }, pillar) => 纳音?.[pillar],
});

export const XingYun = labelRow({
  title: 'dashboard:type.xingyun',
  wiki: [WikiContentType.SHIERCHANGSHENG, '十二长生介绍'],
  texts: 'xingyun',
  isShaded: true,
  termsOf: ({ 星运 }, pillar) => [星运?.[pillar]],
});

/**
 * Has no table of its own: its terms are looked up under global:bazi.xingyun, so a change there
 * shows in XingYun too.
 */
export const ZiZuo = labelRow({
  title: 'dashboard:type.zizuo',
  wiki: [WikiContentType.SHIERCHANGSHENG, '十二长生介绍'],
  texts: 'xingyun',
  termsOf: ({ 自坐 }, pillar) => [自坐?.[pillar]],
});

export const KongWang = labelRow({
  title: 'dashboard:type.kongwang',
  wiki: [WikiContentType.KONGWANG, '空亡介绍'],
  texts: 'kongwang',
  isShaded: true,
  termsOf: ({ 空亡 }, pillar) => [空亡?.[pillar]],
});

export const ShenSha = labelRow({
  title: 'dashboard:type.shensha',
  wiki: [WikiContentType.SHENSHA, '神煞介绍'],
  texts: 'shensha',
  termsOf: ({ 神煞 }, pillar) => 神煞?.[pillar],
});
