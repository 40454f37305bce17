import type { LanguageEnum } from '@/i18n/languages';

const DEFAULT_NAMES: Readonly<Partial<Record<string, string>>> = {
  zh_cn: '2027年度报告.pdf',
  zh_tw: '2027年度報告.pdf',
  ja: '2027年年間レポート.pdf',
  ko: '2027년_연간_보고서.pdf',
  vi: 'bao_cao_thuong_nien_2027.pdf',
} satisfies Partial<Record<LanguageEnum, string>>;

/** The name of the PDF of an annual report: the server's, or one in the language of the app. */
export function getAnnualReportDownloadFileName(
  fileName: string | null | undefined,
  language: string,
): string {
  if (!fileName) return DEFAULT_NAMES[language] ?? '2027_annual_report.pdf';
  return fileName.toLowerCase().endsWith('.pdf') ? fileName : `${fileName}.pdf`;
}
