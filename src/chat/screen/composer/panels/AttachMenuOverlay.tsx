/*
 * Shows the menu that opens from the attach button: a fixed entry for the profile picker, then an
 * entry for each skill that has a name in the current language. The menu holds no state of its
 * own. Visibility comes in from the caller, and presses go back out through callbacks, with the
 * whole skill handed over for a skill entry. Entry draws both kinds of row, so they share size and
 * press behaviour.
 */
import Telescope from 'lucide-react-native/icons/telescope';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { DialogName } from '@/ui/overlay/DialogName';
import Popover from '@/ui/overlay/Popover';
import type { Anchor } from '@/ui/overlay/popoverPlace';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { Skill } from '../../../engine/types';
import { skillName } from '../sending';
import { SkillIcon } from '../skills/SkillIcon';

interface AttachMenuOverlayProps {
  visible: boolean;
  /** The attach button. */
  anchor: Anchor;
  skills: readonly Skill[];
  currentLocale: string;
  iconColor: string;
  /**
   * Passed to the popover as its request to close. The entries don't call it: a press on one
   * reaches only its own callback, so a caller that wants the menu gone must see to `visible`
   * there.
   */
  onClose: () => void;
  /** It has gone. From now on another window may open. */
  onClosed: () => void;
  onOpenProfilePicker: () => void;
  onSkillPress: (skill: Skill) => void;
}

/** What can go along with a message, and what the agent can do. */
export function AttachMenuOverlay(props: AttachMenuOverlayProps) {
  const { skills, currentLocale, iconColor } = props;
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  // skillName takes the label, then the title, and gives '' when neither has text in this locale.
  // A skill with only a prompt is therefore left out here, though the quick rail would show it.
  // The divider depends on this filtered list too, so it never stands above nothing.
  const named = skills.filter((skill) => skillName(skill, currentLocale) !== '');
  // One element serves both the profile entry and the skills without a picture.
  const telescope = <Telescope size={18} color={iconColor} />;

  return (
    <Popover
      visible={props.visible}
      anchor={props.anchor}
      onRequestClose={props.onClose}
      onClosed={props.onClosed}
      style={[styles.menu, { backgroundColor: colors.DROPDOWN.BACKGROUND }]}
    >
      <DialogName>{getTranslation('chat:composer.attach')}</DialogName>
      <NoScrollBarScrollView style={styles.entries}>
        <Entry
          icon={telescope}
          name={getTranslation('agent:baziArchive')}
          onPress={props.onOpenProfilePicker}
        />
        {named.length > 0 && <View style={[styles.divider, { backgroundColor: colors.DROPDOWN.BORDER }]} />}
        {named.map((skill) => {
          // `||` rather than `??`, so that an empty icon string also falls through to the image.
          const icon = skill.icon || skill.image;
          return (
            <Entry
              key={skill.id}
              icon={icon ? <SkillIcon iconUri={icon} size={18} color={iconColor} /> : telescope}
              name={skillName(skill, currentLocale)}
              onPress={() => props.onSkillPress(skill)}
            />
          );
        })}
      </NoScrollBarScrollView>
    </Popover>
  );
}

interface EntryProps {
  icon: ReactNode;
  name: string;
  onPress: () => void;
}

function Entry({ icon, name, onPress }: EntryProps) {
  const { colors } = useTheme();
  return (
    <NativePressable onPress={onPress} style={styles.entry}>
      <View style={styles.icon}>{icon}</View>
      <Text numberOfLines={2} style={[styles.name, { color: colors.DROPDOWN.TEXT }]}>
        {name}
      </Text>
    </NativePressable>
  );
}

/**
 * The entries take the height of their content but may shrink, so a long list scrolls inside the
 * popover instead of pushing past it.
 */
const styles = StyleSheet.create({
  menu: {
    minWidth: 196,
    paddingVertical: SPACE.S,
    borderRadius: RADIUS.BOX,
    boxShadow: SHADOW.FLOATING,
  },
  entries: { flexGrow: 0, flexShrink: 1 },
  divider: { height: StyleSheet.hairlineWidth, marginVertical: SPACE.XS, marginHorizontal: SPACE.L },
  entry: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.M,
    paddingHorizontal: SPACE.L,
    paddingVertical: SPACE.S,
  },
  icon: { width: 18, alignItems: 'center' },
  name: { flexShrink: 1, fontSize: 16, lineHeight: 22 },
});
