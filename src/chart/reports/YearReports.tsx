import { Gradually } from '@/ui/paging/Gradually';
import { useTheme } from '@/ui/theme/ThemeContext';
import { ReportPane, type ReportViewProps } from './ReportPane';
import { ReportParagraphCard } from './ReportParagraphCard';

/** The year 2026, in long chapters with tables and drawings. */
export function YearReports({ reportDetails, ...actions }: ReportViewProps) {
  const { colors } = useTheme();
  const report = reportDetails.find(({ type }) => type === 'YEAR2026');
  return (
    <ReportPane
      {...actions}
      report={report}
      first={{ free: false, types: ['YEAR2026'] }}
      again={{ free: false, types: ['YEAR2026'] }}
      renderParagraphs={(paragraphs, onRegenerate) => (
        // A new version begins with its first chapters again.
        <Gradually key={`${report?.version.id} ${paragraphs.length}`}>
          {paragraphs.map(({ title, text }, index) => (
            <ReportParagraphCard
              key={index}
              title={title}
              text={text}
              index={index}
              onRegenerate={onRegenerate}
              colors={colors}
              renderer={needsReportRenderer(text) ? 'markdownit' : 'markdown'}
            />
          ))}
        </Gradually>
      )}
    />
  );
}

/** Tables, drawings, palace charts and styled passages are beyond the common view. */
export const needsReportRenderer = (text: string): boolean =>
  /<(?:table|thead|tbody|tr|td|th|svg|nine-palace|mini-palace)\b|style=|class=/i.test(text);
