import { useTheme } from '@/ui/theme/ThemeContext';
import { ReportPane, type ReportViewProps } from './ReportPane';
import { ReportParagraphCard } from './ReportParagraphCard';

/** What kind of person the chart describes. The first of these reports is free. */
export function PersonalityReports({ reportDetails, ...actions }: ReportViewProps) {
  const { colors } = useTheme();
  return (
    <ReportPane
      {...actions}
      report={reportDetails.find(({ type }) => type === 'PERSONALITY')}
      first={{ free: true, types: ['PERSONALITY'] }}
      again={{ free: false, types: ['PERSONALITY'] }}
      renderParagraphs={(paragraphs, onRegenerate) =>
        paragraphs.map(({ title, text }, index) => (
          <ReportParagraphCard
            key={index}
            title={title}
            text={text}
            index={index}
            onRegenerate={onRegenerate}
            colors={colors}
          />
        ))
      }
    />
  );
}
