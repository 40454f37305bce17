import { NavigationContext } from 'expo-router/react-navigation';
import { useContext, useEffect, useEffectEvent } from 'react';

/**
 * While active, hears that another screen has come in front of this one. A link from outside brings one at any moment,
 * and what lies over this screen would hide it.
 */
export function useLeftBehind(isActive: boolean, onLeft: () => void): void {
  const navigation = useContext(NavigationContext);
  const leave = useEffectEvent(onLeft);
  useEffect(
    () => (isActive ? navigation?.addListener('blur', () => leave()) : undefined),
    [isActive, navigation],
  );
}
