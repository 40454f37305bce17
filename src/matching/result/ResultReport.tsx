/*
 * Draws the report for one set of participants and their signals. readReport sorts the signals
 * into groups first, and each section then appears only if its group has something to show; if the
 * whole report is empty, a single card says so. The core, spirit and sound sections are built
 * here, while preferences and pillars have their own components. Values in the signals are Chinese
 * terms that are translated while drawing. Cells are matched to people by their index, so the
 * order of the participants has to stay the same throughout.
 */
import { StyleSheet, Text, View } from 'react-native';
import { getWuXingFromTiangan } from '@/bazi/Bazi';
import type { Lookup } from '@/i18n/textLookup';
import { useTranslation } from '@/i18n/useTranslation';
import { Gradually } from '@/ui/paging/Gradually';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { elementCharacter } from '../elements';
import { shortTerm, termText, translateBaziCharacter } from '../terms';
import type { BasicCompatibilitySignals, CompatibilitySignal, RelationMatchParticipant } from '../types';
import { PillarSection } from './PillarSection';
import { PreferenceSection } from './PreferenceSection';
import { coreValuesOf, factOf, getDisplayValue, readReport, uniqueStrings } from './reportData';
import { KnowledgeCard, ReportCard, ReportSection, ReportTable, ReportTexts } from './ReportParts';

export interface ReportProps {
  participants: readonly RelationMatchParticipant[];
  signals: BasicCompatibilitySignals;
}

/**
 * Taken from the result of readReport, so the row types of the sections below follow any change
 * there.
 */
type Report = ReturnType<typeof readReport>;

/** How two people fit together, from their animals to the sound of their pillars. */
export function ResultReport({ participants, signals }: ReportProps) {
  const { getTranslation: t } = useTranslation();
  const report = readReport(participants, signals);
  // This comes before the sections because each of them would leave itself out, and the page would
  // end without a word.
  if (report.isEmpty) {
    return (
      <ReportCard>
        <Text style={styles.nothing}>{t('relationship_match:result.noSignals')}</Text>
      </ReportCard>
    );
  }
  return (
    <View style={styles.report}>
      <Gradually first={1}>
        {report.core.length > 0 && (
          <CoreSection participants={participants} signals={signals} rows={report.core} />
        )}
        {report.hasPreferences && (
          <PreferenceSection participants={participants} signals={signals} elements={report.elements} />
        )}
        {report.pillars.length > 0 && <PillarSection participants={participants} panels={report.pillars} />}
        {report.spirits.length > 0 && <SpiritSection spirits={report.spirits} />}
        {report.nayin.length > 0 && <NaYinSection participants={participants} rows={report.nayin} />}
      </Gradually>
    </View>
  );
}

/**
 * A signal without a relation gives a dash, and a relation without a translation is shown in its
 * original form. The result is therefore fit for a table cell without another check.
 */
const relationText = ({ 关系: relation }: CompatibilitySignal, t: Lookup): string =>
  relation ? t(`relationship_match:result.relationLabels.${relation}`, { defaultValue: relation }) : '—';

const namesOf = (participants: readonly RelationMatchParticipant[]) =>
  participants.map(({ profileName }) => profileName);

function CoreSection({ participants, signals, rows }: ReportProps & { rows: Report['core'] }) {
  const { getTranslation: t } = useTranslation();
  // Finds what one person contributes to a core row. An empty result means that nothing is known,
  // and the caller turns it into a dash.
  const valueOf = (
    key: Report['core'][number]['key'],
    signal: CompatibilitySignal,
    index: number,
  ): string => {
    const values = coreValuesOf(signal, signals, participants, index);
    // The check before the translation lets an empty value through unchanged. The fallback to the
    // dash depends on that, and the same holds for the next line.
    if (key === '生肖') return values.生肖 && termText(values.生肖, 'shenxiao', t);
    if (key === '夫妻宫') return values.夫妻宫 && translateBaziCharacter(values.夫妻宫, 'dizhi', t);
    // Only the first character counts as the stem, so "甲木" gives "甲", and an empty value gives an
    // empty stem. The element named in the values is preferred; the one derived from the stem
    // fills in when there is none.
    const [stem = ''] = values.日主;
    const element = elementCharacter(values.五行) || getWuXingFromTiangan(stem);
    // Stem and element may both be empty here. Trimming makes sure that a result of nothing but
    // spaces counts as empty and becomes a dash.
    return t('relationship_match:result.dayMasterValue', {
      stem: stem && translateBaziCharacter(stem, 'tiangan', t),
      element: element ? termText(element, 'wuxing', t) : '',
    }).trim();
  };
  return (
    <ReportSection title={t('relationship_match:result.basicRelations')}>
      <Gradually first={1}>
        {rows.map(({ key, suffix, signal }) => {
          const texts = uniqueStrings(signal.知识);
          // One cell for each participant, to which the relation is added as the last. That makes
          // the row as long as the headings that ReportTable builds with hasRelation.
          const cells = participants.map((_, index) => valueOf(key, signal, index) || '—');
          const label = t(`relationship_match:result.basicParameters.${suffix}`);
          return (
            <View key={key} style={styles.group}>
              <ReportTable
                hasRelation
                names={namesOf(participants)}
                rows={[{ label, cells: [...cells, relationText(signal, t)] }]}
              />
              {texts.length > 0 && (
                <KnowledgeCard
                  title={t(`relationship_match:result.basicInterpretations.${suffix}`)}
                  texts={texts}
                />
              )}
            </View>
          );
        })}
      </Gradually>
    </ReportSection>
  );
}

/**
 * Each spirit has a card with its name, the details of the relation and the texts. A spirit
 * without a name gets the general word and its place in the list, counted from 1, so the first
 * becomes number 1. Details and texts each have their own dash, so one can be missing while the
 * other is shown.
 */
function SpiritSection({ spirits }: { spirits: Report['spirits'] }) {
  const { getTranslation: t } = useTranslation();
  return (
    <ReportSection title={t('relationship_match:result.extendedRelationTitles.spirit')}>
      {spirits.map(({ 信号: name, 关系详情: details, 知识: texts }, index) => (
        <ReportCard key={index}>
          <Text style={styles.spirit}>
            {shortTerm(name || `${t('relationship_match:result.spirit')} ${index + 1}`, 'shensha', t)}
          </Text>
          <ReportTexts texts={details?.length ? details : ['-']} />
          <ReportTexts texts={texts?.length ? texts : ['-']} />
        </ReportCard>
      ))}
    </ReportSection>
  );
}

/**
 * Unlike the core section, which makes a table for each row, this one gathers all rows in a single
 * table and puts the interpretations after it.
 */
function NaYinSection({ participants, rows }: Pick<ReportProps, 'participants'> & { rows: Report['nayin'] }) {
  const { getTranslation: t } = useTranslation();
  const valueOf = (key: string, signal: CompatibilitySignal, index: number): string => {
    // The fact is chosen by the index of the person, then the name is read from it under one of
    // several field names, with the key of the row first in the list. If none of them gives a
    // name, the cell shows a dash.
    const fact = factOf(signal.情况, participants, index);
    const name = getDisplayValue(fact, [key, '纳音', '值', 'value']);
    return name ? shortTerm(name, 'nayin', t) : '—';
  };
  return (
    <ReportSection title={t('relationship_match:result.extendedRelationTitles.nayin')}>
      <ReportTable
        hasRelation
        names={namesOf(participants)}
        rows={rows.map(({ key, suffix, signal }) => ({
          label: t(`relationship_match:result.nayinParameters.${suffix}`),
          cells: [...participants.map((_, index) => valueOf(key, signal, index)), relationText(signal, t)],
        }))}
      />
      {rows.map(({ key, suffix, signal }) => {
        // A row without texts still gets its card, with a dash inside, so that each row of the
        // table has an interpretation below. Repeated texts are reduced to one.
        const texts = uniqueStrings(signal.知识);
        const title = t(`relationship_match:result.nayinInterpretations.${suffix}`);
        return <KnowledgeCard key={key} title={title} texts={texts.length > 0 ? texts : ['-']} />;
      })}
    </ReportSection>
  );
}

/**
 * The name of a spirit sits at the start of the card and is only as wide as its text, where it
 * would otherwise stretch across. The radius is far larger than half the height, which makes the
 * ends fully round.
 */
const styles = StyleSheet.create({
  report: { gap: 28 },
  group: { gap: 12 },
  nothing: { fontSize: 14, lineHeight: 22, textAlign: 'center', color: PAPER_TEXT },
  spirit: {
    alignSelf: 'flex-start',
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 999,
    overflow: 'hidden',
    fontSize: 13,
    lineHeight: 19,
    fontWeight: '600',
    color: '#6B440D',
    backgroundColor: '#F8EBD6',
  },
});
