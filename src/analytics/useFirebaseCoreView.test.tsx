import { act } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { useState } from 'react';
import { playAppStateChange } from '@/platform/appState';
import { device } from '@/platform/device';
import firebaseAnalytics from './FirebaseAnalyticsService';
import { useFirebaseCoreView } from './useFirebaseCoreView';

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('a view is sent once for each item, and again after the user was away', () => {
  const sent = jest.spyOn(firebaseAnalytics, 'trackCoreEvent').mockResolvedValue();
  const isCollecting = jest.spyOn(firebaseAnalytics, 'getCollectionReady').mockReturnValue(false);
  let onCollection = () => {};
  jest.spyOn(firebaseAnalytics, 'subscribeCollection').mockImplementation((listener) => {
    onCollection = listener;
    return () => {};
  });

  let show = (_shown: Partial<typeof initial>) => {};
  const initial = { item: 'a', ready: false, enabled: true };
  function Screen() {
    const [{ item, ready, enabled }, setShown] = useState(initial);
    show = (shown) => setShown((before) => ({ ...before, ...shown }));
    useFirebaseCoreView('report_view', item, ready, enabled, { report_type: item });
    return null;
  }
  renderRouter({ _layout: () => <Stack />, index: Screen, other: () => null });
  /** The items whose view was sent by this. */
  const viewsAfter = (step: () => void) => {
    sent.mockClear();
    act(step);
    return sent.mock.calls.map(([, params]) => params?.report_type);
  };
  const appState = (state: string) => {
    jest.spyOn(device, 'appState').mockReturnValue(state);
    playAppStateChange();
  };

  expect(viewsAfter(() => show({ ready: true }))).toEqual([]);
  isCollecting.mockReturnValue(true);
  expect(viewsAfter(onCollection)).toEqual(['a']);
  // The same item loads again under the user's eyes.
  expect(viewsAfter(() => show({ ready: false }))).toEqual([]);
  expect(viewsAfter(() => show({ ready: true }))).toEqual([]);
  expect(viewsAfter(() => show({ item: 'b' }))).toEqual(['b']);

  expect(viewsAfter(() => show({ enabled: false }))).toEqual([]);
  expect(viewsAfter(() => show({ enabled: true }))).toEqual(['b']);
  expect(viewsAfter(() => appState('background'))).toEqual([]);
  expect(viewsAfter(() => appState('active'))).toEqual(['b']);
  expect(viewsAfter(() => router.push('/other'))).toEqual([]);
  expect(viewsAfter(() => router.back())).toEqual(['b']);
});
