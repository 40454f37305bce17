import type { RequestOptions } from '@/core/http/types';
import { postToProfiles } from './profilesCall';

/** Deletes one profile, or several at once. */
export const deleteProfiles = (body: { id: string | { $in: readonly string[] } }, options?: RequestOptions) =>
  postToProfiles<{ result?: boolean }>('/delete', body, { enableLog: true, ...options });
