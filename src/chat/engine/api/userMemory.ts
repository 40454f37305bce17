import { apiService } from '@/core/http/ApiService';
import type { RequestOptions } from '@/core/http/types';
import { isRecord, recordOf } from '@/core/util/json';

/** What the agents remember of the user. */
export interface UserMemory {
  /** They neither use nor collect anything. */
  disabled: boolean;
  memory: string[];
}

export const getUserMemory = (options?: RequestOptions): Promise<UserMemory> =>
  post('get-user-memory', undefined, options);

/** Answers what holds from now on. A list replaces the whole one; without a list it stays. */
export const patchUserMemory = (
  body: { disabled: boolean; memory?: readonly string[] },
  options?: RequestOptions,
): Promise<UserMemory> => post('patch-user-memory', body, options);

async function post(call: string, body: object | undefined, options?: RequestOptions): Promise<UserMemory> {
  const fixed = { enableLog: false, useAccessToken: true };
  const { data: answer } = await apiService
    .getHttpClient()
    .post(`/rest/agents/${call}`, body, { ...fixed, ...options });
  const envelope = recordOf(answer);
  // A refusal without a record would read as "remembers nothing", and the next change would make it true.
  if (typeof envelope.code === 'number' && envelope.code !== 1) {
    throw Object.assign(new Error('The memory was refused'), { code: envelope.code });
  }
  const { disabled, memory } = isRecord(envelope.data) ? envelope.data : envelope;
  return { disabled: Boolean(disabled), memory: Array.isArray(memory) ? memory.map(String) : [] };
}
