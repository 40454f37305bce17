// The versions of the app that the back end serves, and what that means for this build.
import type { DistributionChannel } from '@/core/config/readRuntimeConfig';
import { AppDistributionChannel, AppRegion } from '@/core/config/RuntimeConfig';
import { apiService } from '@/core/http/ApiService';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import { device } from '@/platform/device';

/** Versions by store. Whatever isn't a text, or a blank one, counts as absent. */
interface StartupAppConfig extends VersionSection {
  android?: VersionSection | null;
  google_play?: VersionSection | null;
  googleplay?: VersionSection | null;
  huawei?: VersionSection | null;
  xiaomi?: VersionSection | null;
}

interface VersionSection {
  /** Older versions may not go on. */
  force_version?: unknown;
  latest?: unknown;
  /** The page of the store. */
  update_url?: unknown;
}

/** What of it concerns this build. */
export interface StartupUpdateConfig {
  forceVersion?: string;
  latestVersion?: string;
  updateUrl?: string;
}

/** Asks for this build on this device. A failure is the client's `ApiError`. */
export async function loadStartupUpdateConfig(): Promise<StartupUpdateConfig> {
  const { data } = await fetchStartup({ region: AppRegion });
  return resolveStartupUpdateConfig(data, device.os().name, AppDistributionChannel);
}

export async function fetchStartup(
  body: { region: string },
  options?: RequestOptions,
): Promise<ApiEnvelope<StartupAppConfig | null>> {
  const client = apiService.getHttpClient();
  const { data } = await client.post<ApiEnvelope<StartupAppConfig | null>>('/rest/files/app-config', body, {
    enableLog: true,
    ...options,
  });
  return data;
}

/** The top level is the App Store's; Android has a section for each store. */
export function resolveStartupUpdateConfig(
  data: StartupAppConfig | null | undefined,
  platform: string,
  channel: DistributionChannel,
): StartupUpdateConfig {
  if (!data) return {};
  const isAndroid = platform === 'android';
  const section = isAndroid ? androidSection(data, channel) : data;
  // Google Play lets a version in after a review of its own: what other stores have may not be there yet.
  const latestElsewhere = isAndroid && channel !== 'google' ? data.latest : undefined;
  return {
    forceVersion: firstValue(section?.force_version),
    latestVersion: firstValue(section?.latest, latestElsewhere),
    updateUrl: firstValue(section?.update_url),
  };
}

function androidSection(data: StartupAppConfig, channel: DistributionChannel) {
  switch (channel) {
    case 'google':
      return data.google_play ?? data.googleplay;
    case 'huawei':
      return data.huawei ?? data.android;
    case 'xiaomi':
      return data.xiaomi ?? data.android;
    default:
      return data.android;
  }
}

/** The first that says anything. */
export function firstValue(...values: unknown[]): string | undefined {
  const texts = values.map((value) => (typeof value === 'string' ? value.trim() : ''));
  return texts.find((text) => text !== '');
}
