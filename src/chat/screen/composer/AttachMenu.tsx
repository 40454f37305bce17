/*
 * Shows the attach menu and carries out what was chosen in it, but only after it has closed. A
 * choice is remembered, the menu is told to close, and its `onClosed` then opens the profile
 * picker or presses the skill.
 */
import { useState } from 'react';
import SwitchProfileModal from '@/profiles/list/SwitchProfileModal';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { Skill } from '../../engine/types';
import type { AgentChatBottomProps } from './composerProps';
import { AttachMenuOverlay } from './panels/AttachMenuOverlay';
import type { useAttachMenu } from './useAttachMenu';
import type { useComposerActions } from './useComposerActions';

interface AttachMenuProps extends Pick<
  AgentChatBottomProps,
  'selectedProfilesForChat' | 'setSelectedProfilesForChat'
> {
  /**
   * Owned by the composer, which closes the menu on focus as well, so closing may begin outside of
   * this component.
   */
  menu: ReturnType<typeof useAttachMenu>;
  skills: readonly Skill[];
  actions: ReturnType<typeof useComposerActions>;
}

/** The menu of the attach button, and where it leads. */
export function AttachMenu({ menu, skills, actions, ...props }: AttachMenuProps) {
  const { colors } = useTheme();
  /** Follows once the menu has gone: phones show one window after the other. */
  const [chosen, setChosen] = useState<Skill | 'profiles'>();
  const [isPickingProfiles, setIsPickingProfiles] = useState(false);
  // Only notes the choice and starts the closing; acting on it is left to `follow`.
  const choose = (choice: Skill | 'profiles') => {
    setChosen(choice);
    menu.close();
  };
  // Runs after any closing. Without a choice it just forgets the menu. `setChosen` doesn't change
  // `chosen` within this call, so the checks below still see the old choice, while the next
  // closing starts with none.
  const follow = () => {
    menu.forget();
    setChosen(undefined);
    if (chosen === 'profiles') setIsPickingProfiles(true);
    else if (chosen) actions.pressSkill(chosen, 'chat_skill_menu');
  };

  // The overlay hangs on the anchor, not on `isOpen`: it has to outlive the change to closed in
  // order to report `onClosed`.
  return (
    <>
      {menu.anchor && (
        <AttachMenuOverlay
          visible={menu.isOpen}
          anchor={menu.anchor}
          skills={skills}
          currentLocale={actions.locale}
          iconColor={colors.TEXT.QUINARY}
          onClose={menu.close}
          onClosed={follow}
          onOpenProfilePicker={() => choose('profiles')}
          onSkillPress={choose}
        />
      )}
      <SwitchProfileModal
        visible={isPickingProfiles}
        multiSelect
        setAsDefaultOnSelect={false}
        defaultSelectedProfiles={[...props.selectedProfilesForChat]}
        onProfilesSelected={props.setSelectedProfilesForChat}
        onClose={() => setIsPickingProfiles(false)}
      />
    </>
  );
}
