/*
 * Lists the cards of the chart tab from top to bottom, all fed from the one profile in data. Taps
 * on terms go up through onChangeTipProps and questions for the chat through onClickAskAI, so the
 * tab holds no state of its own. The last card is put together here and drops out when there is
 * nothing to draw.
 */
import type { Profile } from '@/profiles/types';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import { useTranslation } from '@/i18n/useTranslation';
import { Gradually } from '@/ui/paging/Gradually';
import { AiPersonInformation, type AiPersonInformationProps } from '../birth/AiPersonInformation';
import AiGeJu from '../cards/AiGeJu';
import AiRiZhuLevel from '../cards/AiRiZhuLevel';
import AiRiZhuStrength from '../cards/AiRiZhuStrength';
import AiShengXiao from '../cards/AiShengXiao';
import AiShenSha from '../cards/AiShenSha';
import AiShiShen from '../cards/AiShiShen';
import AiSiZhuRelations from '../cards/AiSiZhuRelations';
import AiTiaoHou from '../cards/AiTiaoHou';
import AiWuXing from '../cards/AiWuXing';
import AiXiYongShen from '../cards/AiXiYongShen';
import AiYinYang from '../cards/AiYinYang';
import BaziCard from '../cards/BaziCard';
import { FourPillarsRelationsLayout } from '../luck/FourPillarsRelationsLayout';
import { AiFourPillarsSelector } from '../pillars/AiFourPillarsSelector';
import { relationDiagramOf } from '../pillars/relationDiagram';
import { useTermTip, type ShowTip } from '../termTip';

interface ChartTabProps extends AiPersonInformationProps {
  /**
   * Handed to the cards as it is; the parent owns the sheet that the tip appears in.
   */
  onChangeTipProps: ShowTip;
  onClickAskAI: (topic: string) => void;
  onRefreshProfile: () => Promise<void>;
}

/** The chart of a profile with everything that the back end reads in it. */
export function ChartTab({ onChangeTipProps, onClickAskAI, onRefreshProfile, ...person }: ChartTabProps) {
  // Read from person and not split off in the parameters, because AiPersonInformation gets the
  // whole of person and needs data in it.
  const { data } = person;
  // The props that most cards share. Cards without a question for the chat are given theirs one by
  // one, and AiXiYongShen also gets the means to reload the profile.
  const card = { data, onChangeTipProps, onClickAskAI };
  return (
    <Gradually>
      <AiPersonInformation {...person} />
      <AiFourPillarsSelector data={data} onChangeTipProps={onChangeTipProps} />
      <AiGeJu {...card} />
      <AiWuXing {...card} />
      <AiShiShen {...card} />
      <AiShenSha {...card} />
      <AiRiZhuStrength {...card} />
      <AiXiYongShen data={data} onChangeTipProps={onChangeTipProps} onRefreshProfile={onRefreshProfile} />
      <AiYinYang {...card} />
      <AiShengXiao {...card} />
      <AiRiZhuLevel {...card} />
      <AiTiaoHou {...card} />
      <AiSiZhuRelations {...card} />
      <RelationsCard data={data} onChangeTipProps={onChangeTipProps} />
    </Gradually>
  );
}

/** The relations that the back end found, drawn. */
function RelationsCard({ data, onChangeTipProps }: { data: Profile; onChangeTipProps: ShowTip }) {
  const { getTranslation } = useTranslation();
  const showTermTip = useTermTip(onChangeTipProps);
  // isDrawable is split off so that the rest can be spread into the layout as its props.
  const { isDrawable, ...diagram } = relationDiagramOf(data);
  // The hooks stand above this return, since React needs them called in the same order on each
  // render.
  if (!isDrawable) return null;
  const title = getTranslation('dashboard:type.siZhuRelationsGraph');
  return (
    <BaziCard title={title} onClick={() => showTermTip(title, WikiContentType.OTHERITEMS, '刑冲合会')}>
      <FourPillarsRelationsLayout {...diagram} />
    </BaziCard>
  );
}
