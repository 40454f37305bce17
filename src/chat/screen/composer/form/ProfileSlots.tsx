/*
 * Shows the people of a field as a row of cards, one for each slot, with a pen on the filled ones
 * and a plus on the others. A press on a card names the field and its number of slots to the form,
 * which opens the picker in the sheet. What is picked comes back through the store's values and
 * redraws the cards.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { AppImage } from '@/ui/media/AppImage';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { getZodiacIconSource } from '@/ui/theme/zodiacIcon';
import { NO_NAME } from './defaultProfile';
import type { SlotsProps } from './InstructionField';
import { profileIn, starred, type SlotProfile } from './slots';

interface ProfileSlotsProps extends SlotsProps {
  /**
   * Goes to pickProfilesFor, and finishPicking derives the slot keys from it with slotKeysOf. It
   * must be the name that slots was made from, or the people land in other slots.
   */
  name: string;
  defaultProfile: SlotProfile | undefined;
}

/** The people whom a skill is about. */
export function ProfileSlots({ component, form, slots, title, name, defaultProfile }: ProfileSlotsProps) {
  const { getTranslation: t } = useTranslation();
  const values = useStore(form.store, (state) => state.values);
  // A stored profile without an id counts as empty, and only the first slot falls back to the
  // default. With nobody in slot one, B in slot two and default D, the cards show D and B. This is
  // for display and writes nothing to the store.
  const profiles = slots.map((slot, index) => {
    const chosen = profileIn(values[slot]);
    return chosen?.id ? chosen : index === 0 ? defaultProfile : undefined;
  });
  // Counts what the cards show, the default included: three slots with only a default that has an
  // id give 1/3.
  const count = profiles.filter((profile) => profile?.id).length;
  return (
    <View style={styles.field}>
      <View style={styles.heading}>
        <Typography variant="h6" color="PRIMARY" style={styles.title}>
          {title || starred(component, t('agent:agentchat.profileSelectorTitle'))}
        </Typography>
        {slots.length > 1 && (
          <Typography variant="b2" color="SECONDARY">
            {`${count}/${slots.length}`}
          </Typography>
        )}
      </View>
      <NoScrollBarScrollView
        horizontal
        bounces={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.cards}
      >
        {profiles.map((profile, index) => (
          <PersonCard
            key={slots[index]}
            profile={profile}
            onPress={() => form.pickProfilesFor(name, slots.length)}
          />
        ))}
      </NoScrollBarScrollView>
    </View>
  );
}

/**
 * The card does not know its slot, since a press opens the picker for the whole field.
 */
function PersonCard({ profile, onPress }: { profile: SlotProfile | undefined; onPress: () => void }) {
  const { colors } = useTheme();
  const { getTranslation: t } = useTranslation();
  const nickname = profile?.nickname.trim() ?? '';
  // NO_NAME is a placeholder, so a profile that bears it gets the dashed card with the plus, like
  // an empty slot.
  const isKnown = nickname !== '' && nickname !== NO_NAME;
  // Without a picture the first character of the nickname stands in. Array.from splits by code
  // points, so an emoji at the start is not cut in half as nickname[0] would do.
  const animal = getZodiacIconSource(profile?.zodiac);
  return (
    <NativePressable
      accessibilityLabel={[t('agent:agentchat.switchProfile'), isKnown && nickname].filter(Boolean).join(' ')}
      onPress={onPress}
      style={[
        styles.card,
        { borderColor: colors.BORDER.INPUT, backgroundColor: colors.BACKGROUND.CARD_LIGHT },
        !isKnown && styles.empty,
      ]}
    >
      {isKnown ? (
        <>
          <View style={[styles.avatar, { backgroundColor: colors.BACKGROUND.OCTONARY }]}>
            {animal ? (
              <AppImage source={animal} contentFit="contain" style={styles.animal} />
            ) : (
              <Text style={{ color: colors.TEXT.QUATERNARY }}>{Array.from(nickname)[0]}</Text>
            )}
          </View>
          <ShrinkingText
            minimumFontScale={0.82}
            ellipsizeMode="tail"
            style={[styles.name, { color: colors.TEXT.PRIMARY }]}
          >
            {nickname}
          </ShrinkingText>
          <View style={styles.pen}>
            <Pencil size={13} color={colors.TEXT.QUINARY} />
          </View>
        </>
      ) : (
        <Plus size={24} color={colors.TEXT.QUINARY} />
      )}
    </NativePressable>
  );
}

/**
 * The empty style changes only the border, so filled and empty cards keep the same size and the
 * row does not jump after a choice.
 */
const styles = StyleSheet.create({
  field: { gap: 10 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: SPACE.S },
  title: { flex: 1 },
  cards: { gap: 12 },
  card: {
    width: 120,
    height: 90,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: SPACE.S,
    borderWidth: 1,
    borderRadius: RADIUS.CARD,
  },
  empty: { borderStyle: 'dashed' },
  avatar: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  animal: { width: 26, height: 26 },
  name: { maxWidth: '100%', fontSize: 14, lineHeight: 18, textAlign: 'center' },
  pen: { position: 'absolute', top: 8, right: 8 },
});
