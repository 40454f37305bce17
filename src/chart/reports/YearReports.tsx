import { useEffect, useState, type ReactElement } from 'react';
import { scheduleAfterInteractions } from '@/core/util/taskScheduler';
import { useTheme } from '@/ui/theme/ThemeContext';
import { PartBoundary } from '@/ui/util/PartBoundary';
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
      hasFailureGround={false}
      renderParagraphs={(paragraphs, onRegenerate) => (
        // A new version begins with its first chapters again.
        <TwoByTwo key={`${report?.version.id} ${paragraphs.length}`}>
          {paragraphs.map(({ title, text }, index) => (
            <PartBoundary key={index} resetKey={text}>
              <ReportParagraphCard
                title={title}
                text={text}
                index={index}
                onRegenerate={onRegenerate}
                colors={colors}
                renderer={needsReportRenderer(text) ? 'markdownit' : 'markdown'}
              />
            </PartBoundary>
          ))}
        </TwoByTwo>
      )}
    />
  );
}

/** Each of these chapters is a long page of its own: no tap waits for more than two. */
function TwoByTwo({ children }: { children: ReactElement[] }) {
  const [revealed, setRevealed] = useState(2);
  const hasMore = revealed < children.length;
  useEffect(() => {
    if (!hasMore) return undefined;
    let timer: ReturnType<typeof setInterval> | undefined;
    const cancel = scheduleAfterInteractions(() => {
      timer = setInterval(() => setRevealed((count) => count + 2), 50);
    });
    return () => {
      cancel();
      clearInterval(timer);
    };
  }, [hasMore]);
  return children.slice(0, revealed);
}

/** Tables, drawings, palace charts and styled passages are beyond the common view. */
export const needsReportRenderer = (text: string): boolean =>
  /<(?:table|thead|tbody|tr|td|th|svg|nine-palace|mini-palace)\b|style=|class=/i.test(text);
