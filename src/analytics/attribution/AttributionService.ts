import { keyValue } from '@/platform/keyValue';
import { APPLE_ADS_ATTRIBUTION_STORAGE_KEY } from '@/core/storage/StorageKeys';
import { isRecord, type JsonRecord } from '@/core/util/json';
import { withinTime } from '@/core/util/withinTime';
import { ATTRIBUTION_WAIT_MS } from './LateValue';
import singularService from './SingularService';

/**
 * What is known of this install, as every sign-in and token exchange sends it along, so that the back end can tie an
 * account to the campaign or link that brought it. A flat map without empty values.
 */
export type AttributionMetadata = JsonRecord;

export const getAuthAttributionMetadata = (): Promise<AttributionMetadata> => getAttributionMetadata();

/** Never fails: what can't be told is left out. */
export async function getAttributionMetadata(
  extraFields: AttributionMetadata = {},
): Promise<AttributionMetadata> {
  const [appleRecord, singularRecord] = await Promise.all([
    readAppleAdsAttribution(),
    singularService.getAttributionMetadata(),
  ]);
  const apple = appleRecord ? buildAppleAdsSummaryMetadata(appleRecord) : {};
  return compactMetadata(flattenSingularMetadata({ ...apple, ...singularRecord, ...extraFields }));
}

/** What Apple says of the ad that led to an install. Any field may be missing. */
interface AppleAdsAttributionRecord {
  status?: string;
  payload?: JsonRecord;
  resolvedAt?: string;
}

export async function initializeAttribution(): Promise<void> {
  await resolveAppleAdsAttribution();
}

/** No build asks Apple so far: that takes a native half of its own. A record that is stored all the same is sent. */
export const resolveAppleAdsAttribution = async (): Promise<AppleAdsAttributionRecord | null> => null;

async function readAppleAdsAttribution(): Promise<AppleAdsAttributionRecord | null> {
  try {
    const text = await withinTime(ATTRIBUTION_WAIT_MS, keyValue.get(APPLE_ADS_ATTRIBUTION_STORAGE_KEY));
    const record: unknown = text ? JSON.parse(text) : null;
    return isRecord(record) ? record : null;
  } catch (error) {
    console.warn('读取 Apple Ads 归因缓存失败:', error);
    return null;
  }
}

function buildAppleAdsSummaryMetadata({ status, payload, resolvedAt }: AppleAdsAttributionRecord) {
  const told = isRecord(payload) ? payload : {};
  const idText = (id: unknown) => (id == null ? null : String(id));
  return {
    attributionProvider: 'apple_adservices',
    attributionSource: 'apple_ads',
    attributionStatus: status,
    appleAdsAttribution: told.attribution,
    appleAdsOrgId: idText(told.orgId),
    appleAdsCampaignId: idText(told.campaignId),
    appleAdsAdGroupId: idText(told.adGroupId),
    appleAdsKeywordId: idText(told.keywordId),
    appleAdsAdId: idText(told.adId),
    appleAdsClaimType: told.claimType,
    appleAdsConversionType: told.conversionType,
    appleAdsCountryOrRegion: told.countryOrRegion,
    appleAdsClickDate: told.clickDate,
    appleAdsImpressionDate: told.impressionDate,
    appleAdsResolvedAt: resolvedAt,
  };
}

/** "singular_attribution_network" and its like, in place of the nested record. */
function flattenSingularMetadata(metadata: AttributionMetadata): AttributionMetadata {
  const { singular, ...others } = metadata;
  return isRecord(singular) ? { ...others, ...Object.fromEntries(flatten('singular', singular)) } : metadata;
}

const flatten = (path: string, record: JsonRecord): [string, string][] =>
  Object.entries(record).flatMap(([name, value]) => {
    const key = `${path}_${name === 'distributionChannel' ? 'channel' : name}`;
    return isRecord(value) ? flatten(key, value) : [[key, normalizeFlattenedMetadataValue(value)]];
  });

/** "" for what has no text. */
function normalizeFlattenedMetadataValue(value: unknown): string {
  if (typeof value === 'string') return value.trim();
  if (typeof value === 'boolean' || Number.isFinite(value)) return String(value);
  return Array.isArray(value) && value.length > 0 ? JSON.stringify(value) : '';
}

const compactMetadata = (metadata: AttributionMetadata): AttributionMetadata =>
  Object.fromEntries(Object.entries(metadata).filter(([, value]) => value != null && value !== ''));
