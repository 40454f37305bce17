/*
 * Draws the row of main stars, one ten god for each column, taken from the birth pillars and the
 * luck columns through natalCells. Its title can't be pressed, unlike those of the neighbouring
 * rows.
 */
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import { useTermTip } from '../termTip';
import { natalCells, type RowSource } from './natalCells';
import { NatalRow, TermText, type NatalRowProps } from './NatalRow';

const SOURCE: RowSource<'八字各柱信息', string> = {
  section: '八字各柱信息',
  // A missing pillar or star gives one empty term, which is then left untranslated.
  ofBirth: (pillars, key) => [pillars[key]?.天干十神 ?? ''],
  ofLuck: ({ heavenStemTenStar }) => [heavenStemTenStar],
};

/** The main stars: what each stem is to the day master. */
export function ZhuXing({ details, luck, onChangeTipProps }: NatalRowProps) {
  const { getTranslation } = useTranslation();
  const showTermTip = useTermTip(onChangeTipProps);
  return (
    <NatalRow
      title="dashboard:type.zhuxing"
      cells={natalCells(SOURCE, details, luck)}
      renderItem={(tenGod) => (
        <TermText onPress={() => showTermTip(tenGod, WikiContentType.SHISHEN, tenGod)}>
          {tenGod && getTranslation(`global:bazi.shishen.${tenGod}`)}
        </TermText>
      )}
    />
  );
}
