// The official calendars on the file host. These requests carry nothing about the user and so bypass the app's client.
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { AssetHostUrl } from '@/core/config/RuntimeConfig';
import { transport } from '@/platform/transport';
import { parseOfficialCalendarRegionManifest, parseOfficialCalendarYear } from '../engine/officialDocuments';
import type { HolidayRegion } from '../engine/types';
import { CALENDAR_ENVIRONMENT, CALENDAR_LAYOUT_VERSION } from './calendarEnvironment';
import type { ManifestRecord, YearFileName, YearFileRecord } from './calendarRecords';

/** Everyone who asks for the same calendars waits for one load: a request that hangs must end. */
const TIME_LIMIT = 20_000;

export const getOfficialCalendarManifestUrl = (region: HolidayRegion): string =>
  `${AssetHostUrl}${CALENDAR_ENVIRONMENT}/calendar/v${CALENDAR_LAYOUT_VERSION}/regions/${region}/manifest.json`;

export async function downloadManifest(
  region: HolidayRegion,
  knownEtag?: string,
): Promise<Omit<ManifestRecord, 'lastCheckedAt'> | 'unchanged'> {
  const { status, etag, text } = await get(
    getOfficialCalendarManifestUrl(region),
    knownEtag ? { 'If-None-Match': knownEtag } : {},
  );
  if (status === 304) return 'unchanged';
  if (!isSuccess(status)) throw new Error(`Manifest request failed with ${status}`);
  const manifest = parseOfficialCalendarRegionManifest(JSON.parse(text), region);
  return { manifest, ...(etag && { etag }) };
}

/** The file under its published name, or an error for anything else that its address gives. */
export async function downloadYearFile(name: YearFileName, address: string): Promise<YearFileRecord> {
  const { region, year, revision } = name;
  const manifestUrl = getOfficialCalendarManifestUrl(region);
  const url = new URL(address, manifestUrl).href;
  if (!url.startsWith(new URL(`${year}/`, manifestUrl).href)) {
    throw new Error('Dataset URL is outside the requested region/year path');
  }
  const { status, text } = await get(url);
  if (!isSuccess(status)) throw new Error(`Dataset request failed with ${status}`);
  if (bytesToHex(sha256(utf8ToBytes(text))) !== name.sha256) throw new Error('Dataset SHA-256 mismatch');
  const dataset = parseOfficialCalendarYear(JSON.parse(text));
  if (dataset.region !== region || dataset.year !== year || dataset.revision !== revision) {
    throw new Error('Dataset region/year/revision mismatch');
  }
  return { ...name, url, dataset };
}

async function get(url: string, headers: Record<string, string> = {}) {
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(), TIME_LIMIT);
  try {
    const answer = await transport.send({
      url,
      method: 'GET',
      headers: { Accept: 'application/json', ...headers },
      signal: controller.signal,
    });
    return { status: answer.status, etag: answer.headers.etag, text: await answer.text() };
  } finally {
    clearTimeout(timer);
  }
}

const isSuccess = (status: number) => status >= 200 && status < 300;
