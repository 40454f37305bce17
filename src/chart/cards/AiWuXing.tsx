/*
 * Feeds the five-element figures of a profile into the shared `EnergyDistribution`, which draws
 * the bars and runs the dialog behind them. This card supplies what is particular to the elements:
 * colours, labels, icon, dialog titles and the event to track. It also passes on `getWuXingColor`,
 * so that importers can take it from here.
 */
import { TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useTranslation } from '@/i18n/useTranslation';
import { AnalysisCard, type ChartCardProps } from './AnalysisCard';
import { getWuXingColor } from './elementColours';
import { EnergyDistribution } from './EnergyDistribution';
import { WuXingIcon } from './WuXingIcon';

export { getWuXingColor } from './elementColours';

/** How the energy of the chart divides among the five elements. */
export default function AiWuXing({ data, onChangeTipProps }: ChartCardProps) {
  const { getTranslation } = useTranslation();
  // Undefined until a profile with this section is there; shares, sources and lines are then all
  // passed on as undefined.
  const section = data?.basicInfo?.五行情况分析;
  return (
    <AnalysisCard
      title="dashboard:type.wuxing"
      wiki={['wuxing', '五行介绍']}
      guide="dashboard:wuxing.energyDesc"
      guideSections={['analysis', 'energyPillars', 'ai', 'exploration']}
      onChangeTipProps={onChangeTipProps}
    >
      <EnergyDistribution
        shares={section?.['五行能量分布-百分比']}
        sources={section?.五行能量分析}
        lines={section?.知识点T}
        colorOf={getWuXingColor}
        labelOf={(element) => getTranslation(`dashboard:xiYongShen.${element}`)}
        Icon={WuXingIcon}
        titles="dashboard:wuxing.energy"
        event={TRACKING_EVENTS.BOARD_CLICK_WU_XING_PILLAR}
      />
    </AnalysisCard>
  );
}
