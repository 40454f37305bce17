/*
 * Lays out the calendar guidance in two panels, one for activities and one for selection days.
 * Both turn the engine's lists into entries and give them to preview columns, good on one side and
 * caution on the other. The lists come ready sorted into good and caution, so nothing is judged
 * here.
 */
import type { AlmanacText } from '../../almanacText';
import type { JapaneseCalendarGuidance } from '../../engine';
import { Cells, Rows } from '../parts/Table';
import { EntryGroup, MOST_ENTRIES, PreviewColumn } from './EntryGroup';
import { activityEntries, selectionDayEntries } from './guidanceEntries';
import { Panel } from './Panel';

/**
 * Both panels take the whole guidance: DayUse reads the three activity lists, SelectionDays the
 * two lists of days.
 */
interface GuidanceProps {
  guidance: JapaneseCalendarGuidance;
  texts: AlmanacText;
}

/** What suits the day, what had better wait, and what can be seen either way. */
export function DayUse({ guidance, texts }: GuidanceProps) {
  const { text } = texts;
  // Cut before the wording is looked up, since EntryGroup neither shortens a list nor opens a
  // dialog. Of five mixed activities the first three are shown, with no ellipsis.
  const mixed = activityEntries(guidance.mixedActivities.slice(0, MOST_ENTRIES), texts);
  // The two columns keep their place with an empty text when they have no entries, but the mixed
  // row is left out altogether.
  return (
    <Panel title={text('sections.japaneseCalendarNotes')}>
      <Rows>
        <Cells>
          <PreviewColumn
            label={text('luck.suitedActivities')}
            tone="success"
            entries={activityEntries(guidance.recommendedActivities, texts)}
            emptyText={text('ui.noRecommendedActivities')}
            texts={texts}
          />
          <PreviewColumn
            label={text('luck.cautionedActivities')}
            tone="destructive"
            entries={activityEntries(guidance.cautionedActivities, texts)}
            emptyText={text('ui.noCautionedActivities')}
            texts={texts}
          />
        </Cells>
        {mixed.length > 0 && <EntryGroup label={text('luck.mixedActivities')} entries={mixed} />}
      </Rows>
    </Panel>
  );
}

/** Days that custom picks out, for good or for caution. */
export function SelectionDays({ guidance, texts }: GuidanceProps) {
  // The tone sets the colour and is passed on to the dialog, so days of caution stay marked as
  // such when the full list is opened.
  const { text } = texts;
  return (
    <Panel title={text('sections.auspiciousSelection')}>
      <Cells>
        <PreviewColumn
          label={text('labels.auspiciousDays')}
          tone="success"
          entries={selectionDayEntries(guidance.auspiciousDays, texts)}
          emptyText={text('ui.noAuspiciousDays')}
          texts={texts}
        />
        <PreviewColumn
          label={text('labels.selectionNotes')}
          tone="destructive"
          entries={selectionDayEntries(guidance.cautionDays, texts)}
          emptyText={text('ui.noCautionDays')}
          texts={texts}
        />
      </Cells>
    </Panel>
  );
}
