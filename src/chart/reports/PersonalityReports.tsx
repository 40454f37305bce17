import { ReportPane, type ReportViewProps } from './ReportPane';

/** What kind of person the chart describes. The first of these reports is free. */
export const PersonalityReports = ({ reportDetails, ...actions }: ReportViewProps) => (
  <ReportPane
    {...actions}
    report={reportDetails.find(({ type }) => type === 'PERSONALITY')}
    first={{ free: true, types: ['PERSONALITY'] }}
    again={{ free: false, types: ['PERSONALITY'] }}
  />
);
