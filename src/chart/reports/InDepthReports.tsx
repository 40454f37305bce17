import type { SubTabsNameEnum } from '@/bazi/Bazi';
import { useTheme } from '@/ui/theme/ThemeContext';
import { dressDiagrams } from './dressDiagrams';
import { DEEP_REPORT_REQUEST, hasDeepReports, SUB_TAB_REPORT_TYPES } from './reportList';
import { ReportPane, type ReportViewProps } from './ReportPane';
import { ReportParagraphCard } from './ReportParagraphCard';

/** Life, career, love and wealth at length. They are asked for together and written anew one by one. */
export function InDepthReports({
  reportDetails,
  subMenu,
  ...actions
}: ReportViewProps & { subMenu: SubTabsNameEnum }) {
  const { colors } = useTheme();
  const type = SUB_TAB_REPORT_TYPES[subMenu];
  const report = reportDetails.find((one) => one.type === type);
  return (
    <ReportPane
      {...actions}
      // Each report has its own state: a question about one isn't asked over another.
      key={type}
      report={report}
      isMissing={!hasDeepReports(reportDetails)}
      first={{ free: false, types: DEEP_REPORT_REQUEST }}
      again={{ free: false, types: [type] }}
      renderParagraphs={(paragraphs, onRegenerate) =>
        paragraphs.map(({ title, text }, index) => (
          <ReportParagraphCard
            key={index}
            title={title}
            text={dressDiagrams(type, index, text)}
            index={index}
            onRegenerate={onRegenerate}
            colors={colors}
          />
        ))
      }
    />
  );
}
