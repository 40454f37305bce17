import type { SearchSort } from '@/core/http/search';

/** While a finished document or picture is being made again, it is "PROCESSING" with a `retryCount`. */
export type AssetStatus = 'PROCESSING' | 'SUCCESS' | 'FAILED' | 'DELETED';

/** A document or picture that an agent has made for the user. Lists bring only a few of the fields. */
export interface Asset {
  id: string;
  userId?: string;
  /** May be empty. */
  name?: string;
  /** The server's word; it also has names for them. */
  type?: string;
  /** An asset without one is finished. */
  status?: AssetStatus | null;
  retryCount?: number | null;
  retryable?: boolean | null;
  assetKey?: string;
  /** Another one comes with another thumbnail. */
  thumbnailKey?: string;
  thumbnailUrl?: string;
  /** Where the file can be fetched. */
  assetUrl?: string;
  /** The content: markdown, HTML, or the address of a picture. */
  appScreen?: string;
  /** Content for want of a better one. */
  widget?: string;
  source?: string;
  aiText?: string;
  /** What only assets of this type have. */
  data?: { relationType?: string; profileName?: string; assetType?: string; [key: string]: unknown } | null;
  createdAt?: string;
  updatedAt?: string;
}

/** Which assets are listed, and in which order. An empty text lets all through. */
export interface AssetQuery {
  type: string;
  status: string;
  profileName: string;
  sort: readonly SearchSort[];
}
