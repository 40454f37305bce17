import type { ReportTypeEnum } from '@/core/config/apiTypes';

/** A long text that the back end writes about a profile. Of two reports of one type the first is shown. */
export interface Report {
  id: string;
  type: `${ReportTypeEnum}`;
  profileIds?: string[];
  /** ISO 8601, here and below */
  updatedAt: string;
  version: ReportVersion;
}

export interface ReportVersion {
  id: string;
  /** Being written, failed, or finished. */
  status: 'PROCESSING' | 'FAILED' | 'SUCCESS';
  /** The server's code of the text's language. */
  locale: string;
  createdAt: string;
  updatedAt: string;
  /** May be missing while the version is being written. */
  content?: { paragraphs?: ReportParagraph[] } | null;
}

export interface ReportParagraph {
  key: string;
  title: string;
  /** Markdown, maybe with HTML and diagrams. */
  text: string;
}

/** What a report view has written. */
export interface ReportGenerateRequest {
  types: readonly `${ReportTypeEnum}`[];
  /** Only the first personality report of a profile is. */
  free: boolean;
}

export interface ReportFixRequest {
  reportId: string;
  reportVersionId: string;
}
