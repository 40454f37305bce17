import { useIsFocused } from 'expo-router';
import { useEffect, useRef, useSyncExternalStore } from 'react';
import { appStateEvents } from '@/platform/appState';
import { device } from '@/platform/device';
import firebaseAnalytics from './FirebaseAnalyticsService';
import type { CoreEventName, CoreEventParams } from './FirebaseCoreEvents';

/**
 * Reports that the user sees something: once for each `key` that is `ready`, and again after the user was away.
 * `enabled` is false while the screen shows something else in its place.
 */
export function useFirebaseCoreView(
  eventName: CoreEventName,
  key: string,
  ready: boolean,
  enabled = true,
  params?: CoreEventParams,
): void {
  const isFocused = useIsFocused();
  const appState = useSyncExternalStore(appStateEvents.listen, readAppState, readAppState);
  const { subscribeCollection, getCollectionReady } = firebaseAnalytics;
  const isCollecting = useSyncExternalStore(subscribeCollection, getCollectionReady, getCollectionReady);
  const isSeen = isFocused && enabled && appState === 'active';
  const lastKey = useRef('');

  // After every drawing: the remembered key makes all but the first run for it do nothing.
  useEffect(() => {
    if (!isSeen) lastKey.current = '';
    else if (isCollecting && ready && key !== '' && key !== lastKey.current) {
      lastKey.current = key;
      void firebaseAnalytics.trackCoreEvent(eventName, params);
    }
  });
}

const readAppState = () => device.appState();
