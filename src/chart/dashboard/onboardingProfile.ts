// The first profile of somebody who came through the onboarding: made of what was entered there, after the sign-in.
import { getLunarDays, getLunarMonths, getMonthName, getMonthNumber, getSolarDays } from '@/bazi/DateUtils';
import { hasKnownBirthTime } from '@/bazi/pillars';
import { getSolarTimeFromLunarTime } from '@/bazi/time';
import { isUnanswered } from '@/core/http/sentOnce';
import { logFailure } from '@/core/logs/logFailure';
import i18n from '@/i18n/i18n';
import { createProfile } from '@/profiles/api/createProfile';
import type { NewProfile, OnboardingProfileDraft } from '@/profiles/types';
import { useOnboardingProfileDraftStore } from '@/profiles/useOnboardingProfileDraftStore';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import ToastManager from '@/ui/overlay/ToastManager';
import { welcomeProfile } from '../birth/welcomeProfile';

/** A date that the calendar doesn't have becomes the nearest one that it has. */
export function buildOnboardingCreateProfileParams(draft: OnboardingProfileDraft): NewProfile {
  const isLunar = draft.dateKind === 'lunar';
  const year = draft.year ?? new Date().getFullYear();
  const month = isLunar ? lunarMonthIn(year, draft.month ?? 1) : Math.abs(draft.month ?? 1);
  const days = isLunar ? getLunarDays(year, month).length : getSolarDays(year, month).length;
  const day = Math.min(Math.max(draft.day ?? 1, 1), Math.max(days, 1));
  const hasTime = hasKnownBirthTime(draft);
  const { hour, minute } = hasTime ? draft : { hour: 12, minute: 0 };
  const entered = { year, month, day, hour, minute, second: 0 };
  const solarTime = isLunar ? getSolarTimeFromLunarTime(entered) : entered;

  const nickname = draft.nickname?.trim();
  return {
    solarTime: hasTime ? solarTime : { year: solarTime.year, month: solarTime.month, day: solarTime.day },
    ...(nickname && { nickname }),
    gender: draft.gender === '女' ? 0 : 1,
    ...(draft.location && { location: draft.location }),
    sect: 1,
    forceStandardTime: false,
    autoSouth: false,
    useTrueSolarTerm: true,
  };
}

/** A leap month that the year doesn't have counts as the plain month before it. */
function lunarMonthIn(year: number, month: number): number {
  const names = getLunarMonths(year);
  const known = [month, Math.abs(month)].find((one) => names.includes(getMonthName(one)));
  return known ?? (names[0] === undefined ? 1 : getMonthNumber(names[0]));
}

/**
 * Makes the profile and has the dashboard show it. Answers "nothing" where nothing had been entered, and after a
 * failure, of which the user is told, "failed".
 */
export async function createProfileFromOnboardingDraft(): Promise<'created' | 'nothing' | 'failed'> {
  const draft = useOnboardingProfileDraftStore.getState().claimDraft();
  if (!draft) return 'nothing';
  const { profileUserId: before } = useProfilesDashboard.getState();
  try {
    const create = () => createProfile(buildOnboardingCreateProfileParams(draft));
    const answer = await create().catch((error: unknown) => {
      // Nobody can press a button here to try again, and all that was entered would be for nothing.
      if (isUnanswered(error)) return create();
      throw error;
    });
    if (answer.code !== 1 || !answer.data?.id) throw answer;
    const { profileUserId, updateProfileUserId } = useProfilesDashboard.getState();
    // Whoever has opened another profile meanwhile isn't called back from it.
    if (profileUserId === before) {
      updateProfileUserId({ id: answer.data.id, nickname: draft.nickname?.trim() ?? '' });
    }
    welcomeProfile();
    useOnboardingProfileDraftStore.getState().clearDraft();
    return 'created';
  } catch (error) {
    logFailure('onboarding 自动建档失败:', error);
    ToastManager.show(i18n.t('global:error.custom'));
    return 'failed';
  }
}
