import { isProductionEnv } from '@/core/config/RuntimeConfig';
import { recordOf } from '@/core/util/json';

/** Which tree of files is read. What each gave is kept apart on the device too. */
export const CALENDAR_ENVIRONMENT = isProductionEnv ? 'main' : 'dev';
/** Of addresses and stored records alike. */
export const CALENDAR_LAYOUT_VERSION = 1;

export function warn(what: string, about: Record<string, unknown>, error: unknown): void {
  const { message = String(error) } = recordOf(error);
  console.warn(`[almanac-calendar] ${what}`, { environment: CALENDAR_ENVIRONMENT, ...about, error: message });
}
