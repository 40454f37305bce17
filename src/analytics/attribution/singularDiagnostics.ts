import { device } from '@/platform/device';
import {
  AppRegion,
  isSingularEnabled,
  isSingularSupportedPackage,
  SingularAttWaitSeconds,
  SingularDdlTimeoutSeconds,
  SingularDistributionChannel,
  SingularLimitDataSharing,
  SingularSdkKey,
  SingularSdkSecret,
} from '@/core/config/RuntimeConfig';
import { sanitizeUrlForDiagnostics, SINGULAR_ATTRIBUTION_DIAGNOSTICS_TAG } from '@/core/logs/AuthDiagnostics';
import { taggedLog, taggedWarn } from '@/core/logs/TaggedLogger';
import type { JsonRecord } from '@/core/util/json';
import { ATTRIBUTION_WAIT_MS } from './LateValue';
import { isSingularDeepLinkMetadataActive, type SingularDeepLinkMetadata } from './SingularMetadata';

/** The attribution's entries in the log that travels with diagnostics. Keys, identifiers and queries stay out of it. */

export const logAttribution = (message: string, fields: JsonRecord): void =>
  taggedLog(SINGULAR_ATTRIBUTION_DIAGNOSTICS_TAG, message, fields);

export const warnAttribution = (message: string, fields: JsonRecord): void =>
  taggedWarn(SINGULAR_ATTRIBUTION_DIAGNOSTICS_TAG, message, fields);

export const summarizeSingularConfigForDiagnostics = (nativeAvailable: boolean) => ({
  platform: device.os().name,
  appRegion: AppRegion,
  distributionChannel: SingularDistributionChannel,
  isSingularSupportedPackage,
  isSingularEnabled,
  nativeAvailable,
  hasSdkKey: SingularSdkKey !== '',
  hasSdkSecret: SingularSdkSecret !== '',
  attWaitSeconds: SingularAttWaitSeconds,
  ddlTimeoutSeconds: SingularDdlTimeoutSeconds,
  sourceResolutionTimeoutMs: ATTRIBUTION_WAIT_MS,
  limitDataSharing: SingularLimitDataSharing,
});

export const summarizeDeepLinkForDiagnostics = (link: SingularDeepLinkMetadata | null) => ({
  hasDeepLink: link !== null,
  deeplink: sanitizeUrlForDiagnostics(link?.deeplink),
  hasPassthrough: link?.passthrough !== undefined,
  isDeferred: link?.isDeferred ?? false,
  hasUrlParameters: link?.urlParameters !== undefined,
  receivedAt: link?.receivedAt ?? null,
  isActive: link !== null && isSingularDeepLinkMetadataActive(link),
});
