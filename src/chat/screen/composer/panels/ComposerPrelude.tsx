/*
 * Gathers the chosen profiles, the skill chip and a match element in one scrolling area that grows
 * with its content up to `maxHeight`. Each part is left out when there is nothing to show, and
 * removals go straight back to the caller.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import type { Profile } from '@/profiles/types';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { SPACE } from '@/ui/theme/Measures';
import type { Skill } from '../../../engine/types';
import { SelectedProfilesStrip } from './SelectedProfilesStrip';
import { SkillChipStrip } from './SkillChipStrip';

interface ComposerPreludeProps {
  profiles: readonly Profile[];
  onRemoveProfile: (id: string) => void;
  chip: Skill | undefined;
  onCloseSkill: () => void;
  currentLocale: string;
  /**
   * Tested for truthiness only: an element that itself renders nothing still gets its wrapper, and
   * with it a gap.
   */
  match: ReactNode;
  maxHeight: number;
  /**
   * Measures the content inside the scroll view, not the visible area. With a maxHeight of 254 and
   * content 300 tall it reports 300; heightBudget cuts such a preludeHeight down to the prelude's
   * limit itself.
   */
  onLayout: (event: LayoutChangeEvent) => void;
}

/** What goes along with the next message, inside the field's box. */
export const ComposerPrelude = ({
  profiles,
  chip,
  match,
  maxHeight,
  onLayout,
  ...props
}: ComposerPreludeProps) => (
  <NoScrollBarScrollView
    nestedScrollEnabled
    keyboardShouldPersistTaps="handled"
    style={[styles.area, { maxHeight }]}
  >
    <View onLayout={onLayout} style={styles.content}>
      {profiles.length > 0 && (
        <SelectedProfilesStrip profiles={profiles} onRemoveProfile={props.onRemoveProfile} />
      )}
      {chip && (
        <SkillChipStrip
          items={[chip]}
          currentLocale={props.currentLocale}
          onCloseSkill={props.onCloseSkill}
        />
      )}
      {match && <View style={styles.match}>{match}</View>}
    </View>
  </NoScrollBarScrollView>
);

const styles = StyleSheet.create({
  area: { flexGrow: 0, flexShrink: 0 },
  content: { gap: SPACE.S, paddingTop: SPACE.S, paddingBottom: SPACE.XS },
  match: { alignItems: 'flex-start' },
});
