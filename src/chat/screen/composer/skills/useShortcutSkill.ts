import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import type { Skill } from '../../../engine/types';
import type { AgentChatBottomProps } from '../composerProps';
import type { SkillLists } from './skillLists';

interface ShortcutOptions extends Pick<AgentChatBottomProps, 'inputValueRef' | 'onShortcutSkillConsumed'> {
  lists: SkillLists;
  isDisabled: boolean;
  pressSkill: (skill: Skill) => void;
}

/** Opens the skill that people came for, unless they have begun to write. */
export function useShortcutSkill({ lists, isDisabled, ...options }: ShortcutOptions): void {
  // Its form would open above whatever screen people have gone on to.
  const isOnScreen = useIsFocused();
  const id = isDisabled || !isOnScreen ? undefined : lists.shortcut?.id;
  const take = useEffectEvent(() => {
    const skill = lists.shortcut;
    options.onShortcutSkillConsumed?.();
    if (skill && options.inputValueRef.current.trim() === '') options.pressSkill(skill);
  });

  useEffect(() => {
    if (id === undefined) return;
    // The screen is still sliding in.
    const timer = setTimeout(() => take(), 300);
    return () => clearTimeout(timer);
  }, [id]);
}
