import type { ApiError } from './types';

/**
 * `config` holds the access token and what the user typed. It is there for those who ask for it, and stays out when
 * an error is printed or stored as a whole.
 */
export function createApiError({ config, ...fields }: Omit<ApiError, 'timestamp'>): ApiError {
  return Object.defineProperty({ ...fields, timestamp: Date.now() }, 'config', { value: config });
}
