/*
 * Draws a profile in a conversation as a card, with a button beside it that makes the profile the
 * conversation's focus. The profile comes from useProfileResource, and its three outcomes decide
 * the picture: a loading text for undefined, nothing for null, otherwise the card. Opening, long
 * presses, sharing and focusing are handed to the parent through callbacks. The focus isn't kept
 * here either: the parent says through isFocused whether this card has it.
 */
import Compass from 'lucide-react-native/icons/compass';
import { useState, type RefObject } from 'react';
import { StyleSheet, Text, View, type GestureResponderEvent } from 'react-native';
import { getProfileBirthDate } from '@/bazi/pillars';
import { preventRepeatedPress } from '@/core/util/Helpers';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';
import { pillarsOfChart } from '../pillars/pillarsOfBirth';
import { ShengChenBazi } from '../pillars/ShengChenBazi';
import { focusOn, type BaziFocus } from './BaziFocus';
import { useProfileResource, type ProfileResources } from './useProfileResource';

export { profileRequestCache } from './profileRequestCache';

interface BaziMessageProps {
  /** Of the profile. */
  resourceId: string;
  /** What the conversation's profiles turned out to be. */
  cacheRef?: RefObject<ProfileResources>;
  /**
   * The user's own cards run from the right, others from the left.
   */
  from?: 'USER' | 'AI';
  onLongPress?: (event: GestureResponderEvent) => void;
  /**
   * Serves as the ref of the row, so it gets the node on mount and null on unmount. The loading
   * row doesn't report itself.
   */
  onShareNodeChange?: (node: View | null) => void;
  onOpenProfile?: (profile: Profile) => void;
  onToggleFocus?: (focus: BaziFocus) => void;
  isFocused?: boolean;
}

/** A profile in a conversation, as a card with its chart. */
export function BaziMessage({
  resourceId,
  cacheRef,
  from = 'USER',
  onLongPress,
  onShareNodeChange,
  onOpenProfile,
  onToggleFocus,
  isFocused = false,
}: BaziMessageProps) {
  const { getTranslation } = useTranslation();
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  // Kept in state so that the card has one guard for its whole life; one made in each render would
  // know nothing of the press before. What to open is passed in at the press, so the guard doesn't
  // hold on to an old profile or callback.
  const [openOnce] = useState(() => preventRepeatedPress((open: () => void) => open()));
  const profile = useProfileResource(resourceId, cacheRef);
  const card = [styles.card, { borderColor: BORDER.PRIMARY, backgroundColor: BACKGROUND.CARD }];
  const isOwn = from === 'USER';

  // Undefined and null mean different things here, so a plain check for a falsy profile would
  // leave a missing one loading for good.
  if (profile === undefined) {
    return (
      <View style={[styles.row, isOwn && styles.ownRow]}>
        <View style={card}>
          <Text style={{ color: TEXT.TERTIARY }}>{getTranslation('chat:profileCard.loading')}</Text>
        </View>
      </View>
    );
  }
  if (profile === null) return null;

  // Without a solar time or a birth date the card shows the name alone.
  const birthDate = profile.solarTime && getProfileBirthDate(profile);
  // False without a handler or when the card already has the focus. The button is then
  // transparent, can't be pressed and is left out for screen readers and keyboards.
  const canFocus = onToggleFocus !== undefined && !isFocused;
  // Android may drop a View that only lays out its children; collapsable={false} keeps a native
  // view behind the ref.
  return (
    <View ref={onShareNodeChange} collapsable={false} style={[styles.row, isOwn && styles.ownRow]}>
      <NativePressable
        accessibilityLabel={profile.nickname}
        disabled={!onOpenProfile}
        disabledOpacity={null}
        pressOpacity={0.85}
        delayLongPress={200}
        onLongPress={onLongPress}
        onPress={() => {
          // A profile without an id isn't opened, though the press is still taken.
          if (profile.id) openOnce(() => onOpenProfile?.(profile));
        }}
        style={card}
      >
        <Text numberOfLines={1} ellipsizeMode="tail" style={[styles.name, { color: TEXT.PRIMARY }]}>
          {profile.nickname}
        </Text>
        {birthDate && <ShengChenBazi agent={{ birthDate }} pillarValues={pillarsOfChart(profile)} />}
      </NativePressable>
      {/* It keeps its room when it is gone, so that the card doesn't move with the focus. */}
      <NativePressable
        accessible={canFocus}
        focusable={canFocus}
        disabled={!canFocus}
        disabledOpacity={0}
        hitSlop={8}
        onPress={() => {
          // Comes back undefined for a profile without a birth date or id, and the press then does
          // nothing.
          const focus = focusOn(profile);
          if (focus) onToggleFocus?.(focus);
        }}
        style={[styles.focus, { borderColor: BORDER.PRIMARY }]}
      >
        <Compass size={12} color={TEXT.BLUR} />
        <Text style={[styles.focusText, { color: TEXT.BLUR }]}>{getTranslation('global:focus')}</Text>
      </NativePressable>
    </View>
  );
}

const styles = StyleSheet.create({
  // On a narrow screen the button stands below the card.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', gap: 8 },
  ownRow: { flexDirection: 'row-reverse' },
  card: { flexShrink: 1, minWidth: 160, borderWidth: 1, borderRadius: 12, padding: 12, gap: 4 },
  name: { fontSize: 14, lineHeight: 20, fontWeight: '600', textAlign: 'center' },
  focus: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    borderWidth: 1,
    borderRadius: 12,
    paddingHorizontal: 8,
    paddingVertical: 3,
  },
  focusText: { fontSize: 12, lineHeight: 16 },
});
