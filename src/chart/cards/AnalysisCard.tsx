import type { ReactNode } from 'react';
import type { Profile } from '@/profiles/types';
import { useTranslation } from '@/i18n/useTranslation';
import { useTermTip, type ShowTip } from '../termTip';
import BaziCard from './BaziCard';
import { CardGuide } from './CardGuide';

/** What the chart page hands to each of its cards. */
export interface ChartCardProps {
  data?: Profile;
  onChangeTipProps: ShowTip;
  /** No card offers it at present. */
  onClickAskAI?: (topic: string) => void;
}

interface AnalysisCardProps {
  /** Key of the title. */
  title: string;
  /** The wiki page behind the title: its section and its Chinese term. */
  wiki: readonly [type: string, term: string];
  /** Group of the guide's texts, with its `title` and `summary`. */
  guide: string;
  /** Members of that group that have a `title` and a `content`, in the order of reading. */
  guideSections?: readonly string[];
  /** Further parts of the guide, after its sections. */
  guideMore?: ReactNode;
  guideNotice?: boolean;
  onChangeTipProps: ShowTip;
  titleAccessory?: ReactNode;
  children?: ReactNode;
}

/** A card of the chart's analysis: its title leads to the wiki, its icon to a guide. */
export function AnalysisCard({
  title: titleKey,
  wiki: [type, term],
  guide,
  guideSections,
  guideMore,
  guideNotice,
  onChangeTipProps,
  ...frame
}: AnalysisCardProps) {
  const { getTranslation } = useTranslation();
  const showTermTip = useTermTip(onChangeTipProps);
  const title = getTranslation(titleKey);
  return (
    <BaziCard
      {...frame}
      title={title}
      onClick={() => showTermTip(title, type, term)}
      showRightContent
      explainTitle={getTranslation(`${guide}.title`)}
      explain={
        <CardGuide texts={guide} sections={guideSections} notice={guideNotice}>
          {guideMore}
        </CardGuide>
      }
    />
  );
}
