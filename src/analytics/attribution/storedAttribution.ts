import { SingularDistributionChannel, SingularSdkKey } from '@/core/config/RuntimeConfig';
import { SINGULAR_SDID_STORAGE_KEY } from '@/core/storage/StorageKeys';
import { isRecord, parseJson, textOf } from '@/core/util/json';
import { keyValue } from '@/platform/keyValue';

/**
 * What the attribution SDK delivered, kept over restarts. A record counts only for the SDK key and the distribution
 * channel under which it came: in a build with others it lies untouched until a new value replaces it.
 */
const SCHEMA_VERSION = 1;
const MAX_SDID_LENGTH = 256;

export const storeSdid = (sdid: string): Promise<void> =>
  keyValue.set(SINGULAR_SDID_STORAGE_KEY, JSON.stringify({ sdkKey: SingularSdkKey, sdid }));

export async function readStoredSdid(): Promise<string | null> {
  const record = parseJson(await keyValue.get(SINGULAR_SDID_STORAGE_KEY));
  return isRecord(record) && record.sdkKey === SingularSdkKey ? toSdid(record.sdid) : null;
}

export function toSdid(value: unknown): string | null {
  const sdid = textOf(value).trim();
  return sdid !== '' && sdid.length <= MAX_SDID_LENGTH ? sdid : null;
}

const owner = {
  schemaVersion: SCHEMA_VERSION,
  sdkKey: SingularSdkKey,
  distributionChannel: SingularDistributionChannel,
};

export const storeValue = (key: string, value: object): Promise<void> =>
  keyValue.set(key, JSON.stringify({ ...owner, value }));

/** As it was stored: not yet checked. `undefined` when nothing is there for this build. */
export async function readStoredValue(key: string): Promise<unknown> {
  const record = parseJson(await keyValue.get(key));
  const isOurs = isRecord(record) && Object.entries(owner).every(([name, value]) => record[name] === value);
  return isOurs ? record.value : undefined;
}
