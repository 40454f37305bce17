import { useEffect, useState } from 'react';
import { scheduleAfterInteractions } from '@/core/util/taskScheduler';
import { useTheme } from '@/ui/theme/ThemeContext';
import { ReportPane, type ReportViewProps } from './ReportPane';
import { ReportParagraphCard } from './ReportParagraphCard';
import type { ReportParagraph } from './types';

/** The year 2026, in long chapters with tables and drawings. */
export function YearReports({ reportDetails, ...actions }: ReportViewProps) {
  const report = reportDetails.find(({ type }) => type === 'YEAR2026');
  return (
    <ReportPane
      {...actions}
      report={report}
      first={{ free: false, types: ['YEAR2026'] }}
      again={{ free: false, types: ['YEAR2026'] }}
      renderParagraphs={(paragraphs, onRegenerate) => (
        // A new version begins with its first chapters again.
        <Chapters
          key={`${report?.version.id} ${paragraphs.length}`}
          paragraphs={paragraphs}
          onRegenerate={onRegenerate}
        />
      )}
    />
  );
}

const AT_ONCE = 2;

/** They come a few at a time, so that the first are there while the tab still moves. */
function Chapters({
  paragraphs,
  onRegenerate,
}: {
  paragraphs: readonly ReportParagraph[];
  onRegenerate: () => void;
}) {
  const { colors } = useTheme();
  const [revealed, setRevealed] = useState(AT_ONCE);
  const isDone = revealed >= paragraphs.length;
  useEffect(() => {
    if (isDone) return;
    return scheduleAfterInteractions(() => setRevealed((count) => count + AT_ONCE), { delayMs: 50 });
  }, [isDone, revealed]);

  return paragraphs
    .slice(0, revealed)
    .map(({ title, text }, index) => (
      <ReportParagraphCard
        key={index}
        title={title}
        text={text}
        index={index}
        onRegenerate={onRegenerate}
        colors={colors}
        renderer={needsReportRenderer(text) ? 'markdownit' : 'markdown'}
      />
    ));
}

/** Tables, drawings, palace charts and styled passages are beyond the common view. */
export const needsReportRenderer = (text: string): boolean =>
  /<(?:table|thead|tbody|tr|td|th|svg|nine-palace|mini-palace)\b|style=|class=/i.test(text);
