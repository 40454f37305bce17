/*
 * Tracks a press on a home quick action and then opens what the action leads to: the relationship
 * match, or a new chat with the action's agent. A press passes the check on `openingId` and the
 * press lock, is reported to both trackers, and goes on only if `canOpen` accepts the action's
 * minimum version. The match opens at once; for a chat the agent must be resolved first, and
 * `openingId` is set during that wait. Leaving the screen ends the run, so that a late result is
 * dropped.
 */
import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { PAGE_NAME } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { resolveChatAgent } from '@/chat/engine/resolveChatAgent';
import { useOpenAgentChat } from '@/chat/useOpenAgentChat';
import type { MinimumAppVersions } from '@/core/config/appVersion';
import { logFailure } from '@/core/logs/logFailure';
import { LatestRun } from '@/core/util/LatestRun';
import { useTranslation } from '@/i18n/useTranslation';
import { useOpenRelationshipMatch } from '@/matching/useOpenRelationshipMatch';
import { usePressLock } from '@/ui/controls/usePressLock';
import ToastManager from '@/ui/overlay/ToastManager';
import type { HomeQuickAction } from '../featureConfig/homeFeatureConfig';
import { getHomeQuickActionClickEvent, resolveHomeQuickAction } from '../featureConfig/homeQuickActions';

/** Opens one action at a time; `openingId` tells which. `canOpen` asks whether this app is new enough. */
export function useOpenQuickAction(canOpen: (minimum?: MinimumAppVersions) => boolean) {
  const [openingId, setOpeningId] = useState<number>();
  // Held in state for its lazy initialiser: one instance lasts across renders, so the cleanup
  // below ends the same runs that `open` begins.
  const [runs] = useState(() => new LatestRun());
  const lock = usePressLock();
  const { getTranslation: t } = useTranslation();
  const { trackEvent } = useEventTracking();
  const openAgentChat = useOpenAgentChat();
  const openRelationshipMatch = useOpenRelationshipMatch();
  // An agent that comes late must not move people off the screen that they have gone to.
  useFocusEffect(
    useCallback(
      () => () => {
        runs.end();
        setOpeningId(undefined);
      },
      [runs],
    ),
  );

  const open = async (action: HomeQuickAction) => {
    const target = resolveHomeQuickAction(action);
    const skill = action.type === 'skill' ? { skill_id: action.skillId } : {};
    const event = getHomeQuickActionClickEvent(action);
    if (event) trackEvent(event, { page: PAGE_NAME.INDEX, ...skill });
    void firebaseAnalytics.trackCoreEvent('feature_entry_click', {
      feature: featureOf(action),
      ...skill,
      agent_id: action.agentId,
      entry_point: 'home_quick_action',
    });
    // Both events have gone out by now, so presses that this check turns down are counted too.
    if (!canOpen(action.minAppVersion)) return;
    if (target === 'relationshipMatch') return openRelationshipMatch();

    const isCurrent = runs.begin();
    setOpeningId(action.id);
    try {
      const agent = await resolveChatAgent(action.agentId);
      // No need to clear `openingId` here: the cleanup that ended the run has done so.
      if (!isCurrent()) return;
      // Thrown into the catch below, so a missing agent gets the same log entry and toast as a
      // failed request.
      if (!agent) throw new Error('There is no agent for this quick action');
      openAgentChat({
        ...agent,
        content: '',
        threadId: '',
        skillId: action.type === 'skill' ? action.skillId : '',
        source: 'shortcut',
        newChat: true,
      });
    } catch (error) {
      if (!isCurrent()) return;
      logFailure('打开快捷功能失败:', error);
      ToastManager.show(t('newHome:quickActions.agentLoadError'));
    }
    // Reached after success and after a reported failure alike; otherwise `openAction` would go on
    // ignoring presses.
    setOpeningId(undefined);
  };
  const openAction = (action: HomeQuickAction) => {
    if (openingId === undefined) lock.press(() => void open(action));
  };
  return { openingId, openAction };
}

/**
 * The resolved target goes first: a skill that leads to the match counts as 'relationship', not as
 * 'skill'.
 */
function featureOf(action: HomeQuickAction): string {
  if (resolveHomeQuickAction(action) === 'relationshipMatch') return 'relationship';
  return action.type === 'skill' ? 'skill' : (action.functionName ?? 'agent_chat');
}
