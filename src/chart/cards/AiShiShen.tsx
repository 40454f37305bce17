/*
 * Hands the ten gods' section of the record to `EnergyDistribution`, which gets the shares,
 * sources and lines as data and the colours, labels and icon as functions and a component. What is
 * special to the ten gods is thus settled here. A missing section passes undefined for all three
 * kinds of data.
 */
import { TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { isWrittenInLetters } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import { AnalysisCard, type ChartCardProps } from './AnalysisCard';
import { EnergyDistribution } from './EnergyDistribution';
import { markShiShenSpans, SHI_SHEN_CLASS } from './markShiShenSpans';
import { getShiShenColor } from './shiShenColor';
import { ShiShenIcon } from './ShiShenIcon';

export { getShiShenColor } from './shiShenColor';

/** How the energy of the chart divides among the ten gods, each in the colour of its element. */
export default function AiShiShen({ data, onChangeTipProps }: ChartCardProps) {
  const { getTranslation, language } = useTranslation();
  const section = data?.basicInfo?.十神情况分析;
  // The colour of a ten god is asked for with the day's stem beside its key, so this has to come
  // from the same record as the shares.
  const riGan = data?.basicInfo?.八字各柱信息?.日?.天干;

  return (
    <AnalysisCard
      title="dashboard:type.shishen"
      wiki={[WikiContentType.SHISHEN, '十神介绍']}
      guide="dashboard:shishen.energyDesc"
      guideSections={['analysis', 'energyPillars', 'ai', 'exploration']}
      onChangeTipProps={onChangeTipProps}
    >
      <EnergyDistribution
        shares={section?.['十神能量分布-百分比']}
        sources={section?.十神能量分析}
        lines={section?.知识点T}
        colorOf={(key) => getShiShenColor({ riGan, key })}
        labelOf={(tenGod) => {
          const name = getTranslation(`global:bazi.shishen.${tenGod}`);
          // Other scripts are set upright, one character to a line: 正官 becomes 正, a line break, 官.
          // `Array.from` splits by code point, so a rare character stored as two units stays
          // whole.
          return isWrittenInLetters(language) ? name : Array.from(name).join('\n');
        }}
        Icon={ShiShenIcon}
        titles="dashboard:shishen.energy"
        event={TRACKING_EVENTS.BOARD_CLICK_SHI_SHEN_PILLAR}
        scrolls
        sourceText={(color) => ({
          transformHtml: markShiShenSpans,
          htmlClassStyles: { [SHI_SHEN_CLASS]: { color } },
        })}
      />
    </AnalysisCard>
  );
}
