import { isRecord } from '@/core/util/json';

/** The oldest version that may use something, as remote documents give it. */
export interface MinimumAppVersions {
  ios?: string;
  android?: string;
  /** Holds over `android` in builds from Google Play. */
  googlePlay?: string;
}

const VERSION = /^\d+(\.\d+)*$/;
const MINIMUM_VERSION = /^\d+(\.\d+)+$/;

/** Below 0 when `a` is older, above 0 when it is newer; 0 also when either is no version. */
export function compareAppVersions(a: string, b: string): number {
  const versions = [a.trim(), b.trim()];
  if (!versions.every((version) => VERSION.test(version))) return 0;
  const [left = [], right = []] = versions.map((version) => version.split('.').map(Number));
  for (let i = 0; i < Math.max(left.length, right.length); i++) {
    const difference = (left[i] ?? 0) - (right[i] ?? 0);
    if (difference !== 0) return difference;
  }
  return 0;
}

/** `undefined`: no minimum. `null`: a malformed one, whose item should not be shown. */
export function parseMinimumAppVersion(value: unknown): MinimumAppVersions | null | undefined {
  if (value == null) return undefined;
  if (!isRecord(value)) return null;
  const versions: MinimumAppVersions = {};
  for (const key of ['ios', 'android', 'googlePlay'] as const) {
    const given = value[key];
    if (given === undefined) continue;
    if (typeof given !== 'string') return null;
    const version = given.trim();
    if (version === '') continue;
    if (!MINIMUM_VERSION.test(version)) return null;
    versions[key] = version;
  }
  return Object.keys(versions).length > 0 ? versions : undefined;
}

export function resolveMinimumAppVersionForPlatform(
  versions: MinimumAppVersions | null | undefined,
  platform: string,
  isGooglePlay: boolean,
): string | undefined {
  if (platform === 'ios') return versions?.ios;
  if (platform !== 'android') return undefined;
  return (isGooglePlay && versions?.googlePlay) || versions?.android;
}
