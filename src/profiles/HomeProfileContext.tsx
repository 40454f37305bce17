import { createContext, useContext, type PropsWithChildren } from 'react';
import type { MainProfile } from './types';
import { useMainProfileStore } from './useMainProfileStore';

interface HomeProfile {
  /** The default profile, once there is one. */
  profile: MainProfile | undefined;
  /** Nothing clears it. */
  setProfile(next: NextProfile): void;
}

type Given = MainProfile | null | undefined;
type NextProfile = Given | ((current: MainProfile | undefined) => Given);

const HomeProfileContext = createContext<HomeProfile | null>(null);

export function HomeProfileProvider({ children }: PropsWithChildren) {
  const mainProfile = useMainProfileStore((state) => state.mainProfile);
  return (
    <HomeProfileContext value={{ profile: mainProfile ?? undefined, setProfile }}>
      {children}
    </HomeProfileContext>
  );
}

export function useHomeProfile(): HomeProfile {
  const value = useContext(HomeProfileContext);
  if (!value) throw new Error('useHomeProfile must be used within HomeProfileProvider');
  return value;
}

function setProfile(next: NextProfile): void {
  const { mainProfile, setMainProfile } = useMainProfileStore.getState();
  void setMainProfile(typeof next === 'function' ? next(mainProfile ?? undefined) : next);
}
