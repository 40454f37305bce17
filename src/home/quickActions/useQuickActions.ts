/*
 * Keeps the list of quick actions in state and fetches their icons ahead. The first render takes
 * the cached config if there is one, else the bundled actions; a load on mount, another at each
 * return to the app, and the config watcher may then replace them.
 */
import { useEffect, useState } from 'react';
import { onAppReturn } from '@/core/util/onAppReturn';
import { prefetchAppImages } from '@/ui/media/AppImage';
import { getFeatureQuickActions } from '../featureConfig/homeFeatureConfig';
import {
  getHomeFeatureConfigSnapshot,
  loadHomeFeatureConfig,
  watchHomeFeatureConfig,
} from '../featureConfig/homeFeatureConfigCache';
import { getBundledHomeQuickActions, resolveHomeQuickAction } from '../featureConfig/homeQuickActions';

/** The quick actions as the server last named them, or else those that the app brings along. */
export function useQuickActions() {
  const [actions, setActions] = useState(() => {
    const config = getHomeFeatureConfigSnapshot();
    return config ? getFeatureQuickActions(config) : getBundledHomeQuickActions();
  });

  useEffect(() => {
    let isShown = true;
    const update = async () => {
      const config = await loadHomeFeatureConfig();
      // Without a config the actions already shown stay; after unmounting, a late answer is
      // dropped.
      if (config && isShown) setActions(getFeatureQuickActions(config));
    };
    void update();
    const stopListening = onAppReturn(() => void update());
    const stopWatching = watchHomeFeatureConfig((config) => setActions(getFeatureQuickActions(config)));
    return () => {
      isShown = false;
      stopListening();
      stopWatching();
    };
  }, []);

  useEffect(() => {
    const icons = actions.filter((action) => action.url && resolveHomeQuickAction(action));
    // Fetching ahead is only a help, so its failure is swallowed.
    if (icons.length > 0) prefetchAppImages(icons.map(({ url }) => url)).catch(() => undefined);
  }, [actions]);

  return actions;
}
