import { isRecord, parseJson, type JsonRecord } from '@/core/util/json';
import { decodePercent } from '@/core/util/percentEncoding';
import { parseLink } from './parseLink';

/**
 * What the attribution SDK delivers comes from links and campaigns that anybody can write. The records of this module
 * are the only form in which the app holds, stores or sends it: bounded in size and without credentials.
 */

/** What brought this install. At least one of the optional fields is there. */
export interface SingularDeviceAttribution {
  network?: string;
  campaignId?: string;
  campaignName?: string;
  clickTimestamp?: string;
  receivedAt: string;
}

/** The latest link that came through the SDK. It has a target, a passthrough value or parameters. */
export interface SingularDeepLinkMetadata {
  deeplink?: string;
  passthrough?: string;
  /** The link was followed before the app was installed. */
  isDeferred: boolean;
  /** JSON text of an object of texts. */
  urlParameters?: string;
  receivedAt: string;
}

export interface SingularMetadataRecord {
  singular: {
    distributionChannel: string;
    sdid?: string;
    attribution?: SingularDeviceAttribution;
    deepLink?: SingularDeepLinkMetadata;
  };
}

/** An install keeps its link for good. */
export const SINGULAR_DEEP_LINK_METADATA_TTL_MS = Infinity;
const TOLERATED_CLOCK_ERROR_MS = 300_000;

const MAX_LINK = 2048;
const MAX_PASSTHROUGH = 4096;
const MAX_URL_PARAMETERS = 4096;
const MAX_KEY = 128;
const MAX_VALUE = 512;
const MAX_ENTRIES = 50;
const MAX_DEPTH = 5;
const MAX_TIME = 64;

export function buildSingularMetadata(known: {
  distributionChannel: string;
  sdid?: string | null;
  deviceAttribution?: SingularDeviceAttribution | null;
  deepLink?: SingularDeepLinkMetadata | null;
}): SingularMetadataRecord {
  const { distributionChannel, sdid, deviceAttribution, deepLink } = known;
  return {
    singular: {
      distributionChannel,
      ...(sdid && { sdid }),
      ...(deviceAttribution && { attribution: deviceAttribution }),
      ...(deepLink && { deepLink }),
    },
  };
}

// Device attribution

export function normalizeSingularDeviceAttribution(
  raw: unknown,
  receivedAt?: string,
): SingularDeviceAttribution | null {
  if (!isRecord(raw)) return null;
  const first = (limit: number, names: string[]) =>
    names.map((name) => toText(raw[name], limit)).find((text) => text !== undefined);
  const fields = {
    network: first(256, ['network', 'source']),
    campaignId: first(512, ['campaign_id', 'campaignId']),
    campaignName: first(512, ['campaign_name', 'campaignName', 'campaign']),
    clickTimestamp: first(64, ['click_timestamp', 'clickTimestamp']),
  };
  const isEmpty = Object.values(fields).every((text) => text === undefined);
  return isEmpty ? null : { ...fields, receivedAt: toIsoTime(receivedAt) };
}

export const normalizeStoredSingularDeviceAttribution = (value: unknown): SingularDeviceAttribution | null =>
  isStoredRecord(value) ? normalizeSingularDeviceAttribution(value, value.receivedAt) : null;

// Links

export function normalizeSingularDeepLink(
  params: unknown,
  receivedAt?: string,
): SingularDeepLinkMetadata | null {
  if (!isRecord(params)) return null;
  const deeplink = normalizeDeepLink(params.deeplink);
  const passthrough = normalizePassthrough(params.passthrough);
  const urlParameters = normalizeUrlParameters(params.urlParameters);
  if (!deeplink && !passthrough && !urlParameters) return null;
  const isDeferred = params.isDeferred === true;
  return { deeplink, passthrough, isDeferred, urlParameters, receivedAt: toIsoTime(receivedAt) };
}

export function normalizeStoredSingularDeepLink(value: unknown): SingularDeepLinkMetadata | null {
  if (!isStoredRecord(value)) return null;
  const { urlParameters } = value;
  const parsed = typeof urlParameters === 'string' ? parseJson(urlParameters) : urlParameters;
  return normalizeSingularDeepLink({ ...value, urlParameters: parsed }, value.receivedAt);
}

/** False for a record from the future: the clock was wrong then, or is now. */
export function isSingularDeepLinkMetadataActive(
  { receivedAt }: SingularDeepLinkMetadata,
  now = Date.now(),
): boolean {
  const age = now - Date.parse(receivedAt);
  return age >= -TOLERATED_CLOCK_ERROR_MS && age <= SINGULAR_DEEP_LINK_METADATA_TTL_MS;
}

function normalizeDeepLink(value: unknown): string | undefined {
  const text = toText(value, MAX_LINK);
  if (!text) return undefined;
  try {
    const url = parseLink(text);
    url.hash = '';
    for (const name of new Set(url.searchParams.keys())) {
      if (isBlockedUrlParameterKey(name)) url.searchParams.delete(name);
    }
    return (text.startsWith('/') ? url.pathname + url.search : url.href).slice(0, MAX_LINK);
  } catch {
    return text.split(/[?#]/)[0] || undefined;
  }
}

/** Cut, a passthrough value would mean something else: it stays whole or goes. */
function normalizePassthrough(value: unknown): string | undefined {
  const text = toText(value);
  if (!text || text.length > MAX_PASSTHROUGH) return undefined;
  const parsed = parseJson(text);
  if (parsed === undefined) {
    return SENSITIVE_PAIR.test(text) || SENSITIVE_PAIR.test(decodePercent(text) ?? text) ? undefined : text;
  }
  // A long id of digits is a number to JSON, which would round it.
  if (typeof parsed === 'number') return text;
  const json = JSON.stringify(sanitizePassthroughJson(parsed));
  return json.length <= MAX_PASSTHROUGH ? json : undefined;
}

/** `undefined` for what lies too deep: it goes from its parent. */
function sanitizePassthroughJson(value: unknown, depth = 0): unknown {
  if (depth > MAX_DEPTH) return undefined;
  if (typeof value === 'string') return value.slice(0, MAX_VALUE);
  const clean = (item: unknown) => sanitizePassthroughJson(item, depth + 1);
  if (Array.isArray(value)) {
    return value
      .slice(0, MAX_ENTRIES)
      .map(clean)
      .filter((item) => item !== undefined);
  }
  if (!isRecord(value)) return value;
  const entries = Object.entries(value)
    .filter(([key]) => !isBlockedUrlParameterKey(key))
    .slice(0, MAX_ENTRIES)
    .map(([key, item]) => [key.slice(0, MAX_KEY), clean(item)] as const);
  return Object.fromEntries(entries.filter(([, item]) => item !== undefined));
}

function normalizeUrlParameters(value: unknown): string | undefined {
  const parameters = urlParameterEntries(value)
    .flatMap(([name, item]) => {
      const key = toText(name, MAX_KEY);
      const isPlain = ['string', 'number', 'boolean'].includes(typeof item);
      if (!key || !isPlain || isBlockedUrlParameterKey(key)) return [];
      return [{ key, text: String(item).slice(0, MAX_VALUE) }];
    })
    .sort((a, b) => a.key.localeCompare(b.key))
    .slice(0, MAX_ENTRIES);

  let kept: Record<string, string> = {};
  let json: string | undefined;
  for (const { key, text } of parameters) {
    const longer = { ...kept, [key]: text };
    const longerJson = JSON.stringify(longer);
    if (longerJson.length > MAX_URL_PARAMETERS) continue;
    kept = longer;
    json = longerJson;
  }
  return json;
}

/** The SDK gives a map or a plain object, depending on the platform. */
export function urlParameterEntries(value: unknown): [unknown, unknown][] {
  if (value instanceof Map) return [...value];
  return isRecord(value) ? Object.entries(value) : [];
}

// Credentials

const SENSITIVE_WORDS =
  /^(auth|code)$|authorization|credential|oauthcode|authcode|password|passwd|secret|token/;

function isBlockedUrlParameterKey(key: string): boolean {
  if (['__proto__', 'constructor', 'prototype'].includes(key)) return true;
  return SENSITIVE_WORDS.test(key.replace(/[^a-z0-9]/gi, '').toLowerCase());
}

/** "token=…" and its like within a text, also as a quoted key of JSON that arrives encoded or cut. */
const SENSITIVE_PAIR =
  /(?:^|[?&;,\s{["'])(?:authorization|credential|password|passwd|secret|token|(?:o?auth[_-]?)?code|auth|(?:access|refresh|id)[_-]?token)["']?\s*[:=]/i;

// Texts and times

function toText(value: unknown, limit = Infinity): string | undefined {
  if (typeof value !== 'string' && typeof value !== 'number') return undefined;
  return String(value).trim().slice(0, limit) || undefined;
}

const isTime = (value: string) => !Number.isNaN(Date.parse(value));

const toIsoTime = (time: string | undefined) =>
  (time !== undefined && isTime(time) ? new Date(time) : new Date()).toISOString();

const isStoredRecord = (value: unknown): value is JsonRecord & { receivedAt: string } =>
  isRecord(value) &&
  typeof value.receivedAt === 'string' &&
  value.receivedAt.length <= MAX_TIME &&
  isTime(value.receivedAt);
