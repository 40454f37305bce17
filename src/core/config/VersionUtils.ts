import { links } from '@/platform/links';
import { textOf } from '@/core/util/json';
import { resolveMinimumAppVersionForPlatform, type MinimumAppVersions } from './appVersion';
import {
  AppPackageId,
  AppVersion,
  extra,
  isGooglePlayChannel,
  isGooglePlayPackage,
  isHuaweiChannel,
  ProductWebsiteUrl,
  StorePageUrl,
} from './RuntimeConfig';

export { compareAppVersions, parseMinimumAppVersion } from './appVersion';

/** The version that this build's channel shows, or "N/A". */
export function getAppVersion(): string {
  const version = isHuaweiChannel ? extra?.HUAWEI_APP_VERSION : extra?.ANDROID_APP_VERSION;
  return textOf(version).trim() || AppVersion;
}

export const getAppVersionDisplay = (prefix = '') => `${prefix}V${getAppVersion()}`;

export const resolveMinimumAppVersion = (versions: MinimumAppVersions | null | undefined) =>
  resolveMinimumAppVersionForPlatform(versions, 'android', isGooglePlayPackage);

/** Opens the given page, or else the first of this channel's store pages that opens. */
export async function openAppStore(url = ''): Promise<void> {
  const candidates = [url.trim(), ...storePages()].filter((candidate) => candidate !== '');
  for (const candidate of candidates) {
    try {
      // Systems deny that they can open a store's own scheme unless the app declared it, and open it all the same.
      if (/^(app)?market:\/\//.test(candidate) || (await links.canOpen(candidate))) {
        await links.open(candidate);
        return;
      }
    } catch (error) {
      console.warn('Failed to open store URL:', error);
    }
  }
  const [first] = candidates;
  if (!first) return console.warn('No available store URL found.');
  links.open(first).catch((error) => console.warn('Failed to open fallback store URL:', error));
}

function storePages(): string[] {
  const market = `market://details?id=${AppPackageId}`;
  if (isGooglePlayChannel) return [market, StorePageUrl];
  if (isHuaweiChannel) return [`app${market}`, market, ProductWebsiteUrl];
  return [ProductWebsiteUrl];
}
