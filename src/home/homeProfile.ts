// The default profile of the home screen: which one it is, and the few values of its chart that are shown with it.
import { API_QUEUE_CONFIG } from '@/core/config/ApiConfig';
import { logFailure } from '@/core/logs/logFailure';
import { currentAuthVersion } from '@/core/session/authSession';
import { useAuthStore } from '@/core/session/useAuthStore';
import { isRecord } from '@/core/util/json';
import { getProfileDetails } from '@/profiles/api/getProfileDetails';
import { searchProfiles } from '@/profiles/api/searchProfiles';
import { buildProfilesPayload } from '@/profiles/profileSearch';
import type { MainProfile, PatternTalent, Profile } from '@/profiles/types';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';

const REUSE_MS = 30_000;
const REUSE_ERROR_MS = 1500;
const NOT_FOUND = 404;
const onInitQueue = { queueId: API_QUEUE_CONFIG.INIT_QUEUE_ID };

export type DefaultProfileResolution = 'has-profile' | 'empty' | 'error';

interface DefaultProfileOutcome {
  resolution: DefaultProfileResolution;
  /** To be installed as the main profile. */
  profile?: MainProfile;
  /** The stored main profile no longer exists. */
  shouldClearProfile?: boolean;
}

// Both belong to one sign-in and one version of the default profile, which their key names. Under another key they
// count for nothing, so nobody has to clear them.
let running: { key: string; outcome: Promise<DefaultProfileOutcome> } | undefined;
let latest: { key: string; at: number; outcome: DefaultProfileOutcome } | undefined;
const listeners = new Set<(resolution: DefaultProfileResolution) => void>();

/** Hears the latest answer at once, and each new one, whoever asked for it. */
export function watchDefaultHomeProfile(
  onAnswer: (resolution: DefaultProfileResolution) => void,
): () => void {
  if (latest && latest.key === refreshKey()) onAnswer(latest.outcome.resolution);
  listeners.add(onAnswer);
  return () => void listeners.delete(onAnswer);
}

/**
 * Asks the server which profile is the default one, and installs it. A recent answer is used again unless `force` is
 * set. `shouldApply` is asked before the main profile changes.
 */
export async function refreshDefaultHomeProfile({
  force = false,
  shouldApply = () => true,
}: { force?: boolean; shouldApply?: () => boolean } = {}): Promise<DefaultProfileResolution> {
  const key = refreshKey();
  if (key === undefined) return 'error';
  const isCurrent = () => refreshKey() === key;

  const recent = force || running?.key === key ? undefined : recentOutcome(key);
  if (recent) tell(recent);
  const outcome = recent ?? (await sharedOutcome(key));
  if (isCurrent() && shouldApply()) await applyOutcome(outcome);
  return outcome.resolution;
}

/**
 * Installs the default profile of a list that was just loaded: after a deletion, or after another profile was made the
 * default one. `profileDetails` saves a request when they are those of this profile.
 */
export async function applyDefaultHomeProfileFromProfiles(
  profiles: readonly Profile[],
  { profileDetails }: { profileDetails?: Profile } = {},
): Promise<DefaultProfileResolution> {
  const authVersion = currentAuthVersion();
  const profile = profiles.find(({ isDefault }) => isDefault) ?? profiles[0];
  const outcome: DefaultProfileOutcome = profile
    ? { resolution: 'has-profile', profile: await withSummary(profile, profileDetails) }
    : { resolution: 'empty', shouldClearProfile: true };
  // After a sign-out the list is somebody else's.
  if (currentAuthVersion() !== authVersion) return outcome.resolution;
  await applyOutcome(outcome);
  const key = refreshKey();
  if (key !== undefined) remember(key, outcome);
  return outcome.resolution;
}

/** Adds the values that the home screen shows of a chart. Throws when the details lack a section that holds them. */
export function createProfileWithExtraInfo(profile: Profile, details: Profile): MainProfile {
  const {
    颜色生肖解读: zodiac,
    神煞分析信息: spirits,
    格局信息: pattern,
    八字各柱信息: pillars,
  } = details.basicInfo ?? {};
  if (!zodiac || !spirits || !pattern || !pillars) throw new Error('The chart analysis is incomplete');
  return {
    ...profile,
    颜色生肖说明: zodiac.颜色生肖说明,
    神煞标签: spirits[0]?.神煞标签 ?? '',
    格局标签T: getGeJuTag(pattern.其他格局天赋 ?? []),
    日柱天干: pillars.日.天干,
  };
}

/** The name of the rarest talent. Of each rarity the first one counts. */
export function getGeJuTag(talents: readonly PatternTalent[]): string {
  const tagOf = (rarity: string) => talents.find(({ 稀有度 }) => 稀有度 === rarity)?.格局标签T;
  return tagOf('传说') || tagOf('珍品') || tagOf('奇品') || '';
}

/** Nothing while nobody is signed in. */
function refreshKey(): string | undefined {
  const { isAuthenticated, accessToken } = useAuthStore.getState();
  const version = useMainProfileStore.getState().defaultProfileRefreshVersion;
  return isAuthenticated ? `${version}:${accessToken ?? 'authenticated'}` : undefined;
}

function remember(key: string, outcome: DefaultProfileOutcome): void {
  latest = { key, at: Date.now(), outcome };
  tell(outcome);
}

const tell = ({ resolution }: DefaultProfileOutcome) => listeners.forEach((onAnswer) => onAnswer(resolution));

function recentOutcome(key: string): DefaultProfileOutcome | undefined {
  if (latest?.key !== key) return undefined;
  const reuseFor = latest.outcome.resolution === 'error' ? REUSE_ERROR_MS : REUSE_MS;
  // Either way: a clock that was set back must not stop the questions.
  return Math.abs(Date.now() - latest.at) < reuseFor ? latest.outcome : undefined;
}

/** Who asks under the same key while a request runs shares its outcome. */
function sharedOutcome(key: string): Promise<DefaultProfileOutcome> {
  if (running?.key === key) return running.outcome;
  const mine = { key, outcome: requestDefaultProfileOutcome() };
  running = mine;
  return mine.outcome
    .then((outcome) => {
      if (refreshKey() === key) remember(key, outcome);
      return outcome;
    })
    .finally(() => {
      if (running === mine) running = undefined;
    });
}

async function requestDefaultProfileOutcome(): Promise<DefaultProfileOutcome> {
  try {
    // The default profile comes first, else the newest one.
    const { code, data } = await searchProfiles(buildProfilesPayload({ offset: 0, limit: 1 }), onInitQueue);
    if (code === 1) {
      const [profile] = data.results;
      if (!profile) return { resolution: 'empty', shouldClearProfile: true };
      const details = await getProfileDetails({ profileId: profile.id }, onInitQueue);
      if (details.code === 1 && details.data) {
        return { resolution: 'has-profile', profile: createProfileWithExtraInfo(profile, details.data) };
      }
    }
  } catch (error) {
    logFailure('获取档案详细信息失败:', error);
  }
  return resolveStoredProfile();
}

/** Without an answer the last main profile stays, unless the server says that it is gone. */
async function resolveStoredProfile(): Promise<DefaultProfileOutcome> {
  const profile = useMainProfileStore.getState().mainProfile;
  if (!profile) return { resolution: 'error' };
  const gone: DefaultProfileOutcome = { resolution: 'error', shouldClearProfile: true };
  try {
    const { code, data } = await getProfileDetails({ profileId: profile.id }, onInitQueue);
    if (code !== 1 || !data) return gone;
    return { resolution: 'has-profile', profile: createProfileWithExtraInfo(profile, data) };
  } catch (error) {
    return isRecord(error) && Number(error.code) === NOT_FOUND
      ? gone
      : { resolution: 'has-profile', profile };
  }
}

async function withSummary(profile: Profile, known?: Profile): Promise<MainProfile> {
  if (known?.id === profile.id) return createProfileWithExtraInfo(profile, known);
  try {
    const { code, data } = await getProfileDetails({ profileId: profile.id }, onInitQueue);
    return code === 1 && data ? createProfileWithExtraInfo(profile, data) : profile;
  } catch (error) {
    logFailure('同步默认档案详情失败:', error);
    return profile;
  }
}

async function applyOutcome({ profile, shouldClearProfile }: DefaultProfileOutcome): Promise<void> {
  const store = useMainProfileStore.getState();
  if (profile) await store.setMainProfile(profile);
  else if (shouldClearProfile) await store.clearMainProfile();
}
