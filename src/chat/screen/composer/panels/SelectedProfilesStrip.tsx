/*
 * Shows the chosen profiles as a row of small cards that scrolls sideways, each with the nickname,
 * the birth pillars where they can be shown, and a cross. The strip keeps no selection of its own:
 * a card goes only when the caller, told the id, passes a shorter list.
 */
import { StyleSheet, Text, View } from 'react-native';
import { getProfileBirthDate } from '@/bazi/pillars';
import { pillarsOfChart } from '@/chart/pillars/pillarsOfBirth';
import { ShengChenBazi } from '@/chart/pillars/ShengChenBazi';
import type { Profile } from '@/profiles/types';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { SERIF_REGULAR, withNarrowApostrophes } from '@/ui/theme/Fonts';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { RemoveButton } from './RemoveButton';

interface SelectedProfilesStripProps {
  profiles: readonly Profile[];
  /**
   * Called through RemoveButton, whose press lock is shared by all the crosses. After one card
   * goes and the next slides into its place, the second tap of a double tap doesn't remove that
   * one too.
   */
  onRemoveProfile: (id: string) => void;
}

/** The people who go along with the next message. */
export const SelectedProfilesStrip = ({ profiles, onRemoveProfile }: SelectedProfilesStripProps) => (
  <NoScrollBarScrollView
    horizontal
    keyboardShouldPersistTaps="handled"
    contentContainerStyle={styles.cards}
    style={styles.strip}
  >
    {profiles.map((profile) => (
      <SelectedProfileCard key={String(profile.id)} item={profile} onRemoveProfile={onRemoveProfile} />
    ))}
  </NoScrollBarScrollView>
);

interface SelectedProfileCardProps {
  item: Profile;
  onRemoveProfile: (id: string) => void;
}

/**
 * The pillars depend on solarTime: a profile without it gets a card with just name and cross. The
 * narrowed apostrophes are for display only, and the cross is given the nickname as it stands.
 */
function SelectedProfileCard({ item, onRemoveProfile }: SelectedProfileCardProps) {
  const { colors } = useTheme();
  return (
    <View style={[styles.card, { backgroundColor: colors.BACKGROUND.OCTONARY }]}>
      <Text numberOfLines={1} style={[styles.name, { color: colors.TEXT.QUATERNARY }]}>
        {withNarrowApostrophes(item.nickname)}
      </Text>
      {item.solarTime && (
        <ShengChenBazi
          layout="compact"
          agent={{ birthDate: getProfileBirthDate(item) }}
          pillarValues={pillarsOfChart(item)}
        />
      )}
      <RemoveButton name={item.nickname} onPress={() => onRemoveProfile(item.id)} style={styles.remove} />
    </View>
  );
}

/**
 * The cross is positioned absolutely, so it takes no room in the card's column and the name stays
 * centred. The name's side margins are what keeps the two from overlapping.
 */
const styles = StyleSheet.create({
  strip: { flexGrow: 0, maxHeight: 140 },
  cards: { gap: SPACE.S },
  card: {
    minWidth: 124,
    maxWidth: 200,
    alignItems: 'center',
    justifyContent: 'center',
    paddingTop: SPACE.S,
    paddingBottom: SPACE.XS,
    paddingHorizontal: SPACE.M,
    borderRadius: RADIUS.CARD,
  },
  name: {
    // The cross has the corner.
    marginHorizontal: SPACE.L,
    fontFamily: SERIF_REGULAR,
    fontSize: 10,
    lineHeight: 16,
    textAlign: 'center',
  },
  remove: { position: 'absolute', top: 4, right: 4 },
});
