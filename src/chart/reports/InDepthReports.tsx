import type { SubTabsNameEnum } from '@/bazi/Bazi';
import { DEEP_REPORT_REQUEST, hasDeepReports, SUB_TAB_REPORT_TYPES } from './reportList';
import { ReportPane, type ReportViewProps } from './ReportPane';

/** Life, career, love and wealth at length. They are asked for together and written anew one by one. */
export function InDepthReports({
  reportDetails,
  subMenu,
  ...actions
}: ReportViewProps & { subMenu: SubTabsNameEnum }) {
  const type = SUB_TAB_REPORT_TYPES[subMenu];
  return (
    <ReportPane
      {...actions}
      // Each report has its own state: a question about one isn't asked over another.
      key={type}
      report={reportDetails.find((report) => report.type === type)}
      isMissing={!hasDeepReports(reportDetails)}
      first={{ free: false, types: DEEP_REPORT_REQUEST }}
      again={{ free: false, types: [type] }}
    />
  );
}
