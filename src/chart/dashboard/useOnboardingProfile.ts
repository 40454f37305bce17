import { useIsFocused, useNavigation, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useAuth } from '@/auth/useAuth';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import { useBackPress } from '@/ui/overlay/useBackPress';
import { createProfileFromOnboardingDraft } from './onboardingProfile';

const HOME = '/(home)/(tabs)';

/**
 * For a dashboard that the sign-in has opened after an onboarding: first makes the profile that it is to show. From
 * here nothing leads back into the onboarding or the sign-in: `leave` goes home, as it does where nothing lies behind.
 */
export function useOnboardingProfile({
  from,
  isEmbedded,
}: {
  from: string | undefined;
  isEmbedded: boolean;
}) {
  const isFromOnboarding = from === 'onboarding';
  const { isLoading: isSignInLoading } = useAuth();
  const [isCreating, setIsCreating] = useState(isFromOnboarding);
  const hasStarted = useRef(false);
  const router = useRouter();
  const navigation = useNavigation();

  const leaveForHome = () => {
    if (router.canDismiss()) router.dismissAll();
    router.replace(HOME);
  };
  const isOneWay = isFromOnboarding && !isEmbedded;
  const leave = () => {
    // A late answer calls nobody away from where they are by now.
    if (!navigation.isFocused()) return;
    if (isOneWay || !router.canGoBack()) leaveForHome();
    else router.back();
  };
  const isFocused = useIsFocused();
  useBackPress(isOneWay && isFocused, leaveForHome);
  useEffect(() => {
    if (!isOneWay) return undefined;
    navigation.setOptions({ gestureEnabled: false });
    return () => navigation.setOptions({ gestureEnabled: true });
  }, [isOneWay, navigation]);

  const create = useEffectEvent(async () => {
    const outcome = await createProfileFromOnboardingDraft();
    setIsCreating(false);
    const { id } = useProfilesDashboard.getState().profileUserId;
    if (outcome === 'failed' || (outcome === 'nothing' && !id)) leave();
  });
  useEffect(() => {
    if (!isFromOnboarding || isSignInLoading || hasStarted.current) return;
    hasStarted.current = true;
    void create();
  }, [isFromOnboarding, isSignInLoading]);

  return { isCreating, leave };
}
