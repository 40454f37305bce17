/*
 * Draws one match of a list as a card and leaves every action to its owner through callbacks. The
 * relation type picks a set of colours, which the card uses for its frame and badge and each
 * participant for the avatar. The card holds no state: whether its chat button is busy or blocked
 * follows from two props. Window width and font scale decide how the buttons are laid out and how
 * many lines a text may take.
 */
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import NativePressable from '@/ui/controls/NativePressable';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { RelationMatchListAsset, RelationMatchListParticipant, RelationMatchType } from '../types';
import { ZodiacAvatar } from '../ZodiacAvatar';
import { describeParticipant, formatCompactDate } from './matchCardTexts';

interface CardColours {
  /**
   * Serves twice: as the badge's background under white text, and as the letter's colour on
   * avatarSurface. A new value has to be readable in both places.
   */
  accent: string;
  surface: string;
  /**
   * Frames the card and also the avatars in it.
   */
  border: string;
  avatarSurface: string;
}

/**
 * The Record type makes the compiler ask for an entry when a relation type is added. The lookups
 * have no fallback, so the relation type of a match must be one of these keys.
 */
export const RELATION_TYPE_COLORS: Readonly<Record<RelationMatchType, CardColours>> = {
  lover: { accent: '#8F3650', surface: '#FFF8FA', border: '#E3B0BF', avatarSurface: '#FCEBF0' },
  friend: { accent: '#006B50', surface: '#F5FBF8', border: '#A6D2C0', avatarSurface: '#E5F4EE' },
  family: { accent: '#7A421F', surface: '#FFF8F1', border: '#E3BE9E', avatarSurface: '#F8E8DA' },
  business_partner: { accent: '#6F5600', surface: '#FFFBEE', border: '#D9C382', avatarSurface: '#F5EDC9' },
  leader_subordinate: { accent: '#484781', surface: '#F7F7FD', border: '#B7B6D9', avatarSurface: '#ECEBF7' },
  colleague: { accent: '#285A72', surface: '#F4F9FC', border: '#A8C6D5', avatarSurface: '#E5F0F5' },
};

interface MatchCardProps {
  match: RelationMatchListAsset;
  onView: () => void;
  onAskAI: () => void;
  /**
   * Called directly by the press on the bin; the card asks for no confirmation and doesn't hide
   * itself.
   */
  onDelete: () => void;
  /**
   * Read together with openingAssetId: while the chat of match x opens, the button of x shows that
   * it is loading and those of the other cards are disabled.
   */
  isOpeningChat: boolean;
  /** The match whose chat is about to open. */
  openingAssetId: string;
}

/** One match of the list, in the colours of its relation. */
export function MatchCard({
  match,
  onView,
  onAskAI,
  onDelete,
  isOpeningChat,
  openingAssetId,
}: MatchCardProps) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  const { width, fontScale } = useWindowDimensions();
  const { relationType, participants } = match.data;
  const look = RELATION_TYPE_COLORS[relationType];
  // Either reason is enough to put the buttons below each other: a width of 360 with normal fonts,
  // or a width of 400 with a font scale of 1.25.
  const isStacked = width <= 360 || fontScale >= 1.25;
  // Names for the spoken labels, so that the same buttons on different cards can be told apart.
  // People without a name are left out, or separators would stand alone; people beyond the three
  // shown below are included.
  const names = participants
    .map(({ profileName }) => profileName)
    .filter(Boolean)
    .join(t('relationship_match:list.nameSeparator'));
  // Also begins the button's spoken label, so what is heard starts with what is seen.
  const ask = t('relationship_match:actions.aiInterpretation');
  const view = t('relationship_match:actions.view');

  // The date is that of the creation, or of the last update when the first is empty. At most three
  // participants get a row.
  return (
    <View style={[styles.card, { backgroundColor: look.surface, borderColor: look.border }]}>
      <View style={styles.top}>
        <View style={[styles.badge, { backgroundColor: look.accent }]}>
          <Text style={styles.badgeText}>{t(`relationship_match:filters.${relationType}`)}</Text>
        </View>
        <Text numberOfLines={2} style={[styles.date, { color: colors.TEXT.SECONDARY }]}>
          {formatCompactDate(match.createdAt || match.updatedAt)}
        </Text>
        <NativePressable
          accessibilityLabel={t('relationship_match:list.deleteRecordFor', { names })}
          hitSlop={8}
          onPress={onDelete}
          style={styles.delete}
        >
          <Trash2 size={18} color={colors.STATUS.ERROR} />
        </NativePressable>
      </View>
      {participants.slice(0, 3).map((participant) => (
        <Participant key={participant.profileId} participant={participant} relationType={relationType} />
      ))}
      <View style={isStacked ? styles.stackedActions : styles.actions}>
        <Button
          accessibilityLabel={`${view} ${names}`}
          allowTextWrap
          size="small"
          style={styles.button}
          textStyle={styles.buttonText}
          onPress={onView}
        >
          {view}
        </Button>
        <Button
          accessibilityLabel={`${ask} ${names}`}
          allowTextWrap
          size="small"
          variant="secondary"
          style={styles.button}
          textStyle={styles.buttonText}
          disabled={isOpeningChat && openingAssetId !== match.id}
          loading={openingAssetId === match.id}
          onPress={onAskAI}
        >
          {ask}
        </Button>
      </View>
    </View>
  );
}

interface ParticipantProps {
  participant: RelationMatchListParticipant;
  /**
   * Passed down from the match, since both the colours and the details of a person depend on it.
   */
  relationType: RelationMatchType;
}

function Participant({ participant, relationType }: ParticipantProps) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  // Undefined lifts the limit. This threshold is higher than the one for stacking: at a scale of
  // 1.3 the buttons are already stacked while names still end after two lines.
  const lines = useWindowDimensions().fontScale >= 1.35 ? undefined : 2;
  const { accent, border, avatarSurface } = RELATION_TYPE_COLORS[relationType];
  const { profileName, zodiac, dayMaster } = participant;
  // May be empty, and then no line is drawn for it.
  const details = describeParticipant(participant, relationType, t);
  // The avatar's letter comes from dayMaster, else from the name, else it is a question mark:
  // "lan" without a dayMaster gives L. Spreading the text splits it by code points, so a character
  // made of two UTF-16 units isn't cut in half.
  return (
    <View style={styles.participant}>
      <ZodiacAvatar
        zodiac={zodiac}
        letter={[...(dayMaster || profileName || '?')][0]?.toUpperCase() ?? '?'}
        size={44}
        letterColor={accent}
        style={{ backgroundColor: avatarSurface, borderColor: border, borderWidth: 1 }}
      />
      <View style={styles.person}>
        <Text numberOfLines={lines} style={[styles.name, { color: colors.TEXT.PRIMARY }]}>
          {profileName}
        </Text>
        {details !== '' && (
          <Text numberOfLines={lines} style={[styles.details, { color: colors.TEXT.SECONDARY }]}>
            {details}
          </Text>
        )}
      </View>
    </View>
  );
}

/**
 * Buttons have a minimum height, not a fixed one, because their text may wrap. The date takes the
 * width left over and so keeps the bin at the right edge; with its hitSlop of 8 the bin's 32
 * become 48 for the finger.
 */
const styles = StyleSheet.create({
  card: { gap: SPACE.M, padding: SPACE.L, borderWidth: 1, borderRadius: RADIUS.BOX },
  top: { flexDirection: 'row', alignItems: 'center', gap: SPACE.S },
  badge: { flexShrink: 1, paddingHorizontal: 10, paddingVertical: 3, borderRadius: RADIUS.PILL },
  badgeText: { fontSize: 12, lineHeight: 18, fontWeight: '600', color: '#FFFFFF' },
  date: { flex: 1, fontSize: 13, lineHeight: 18 },
  delete: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
  participant: { flexDirection: 'row', alignItems: 'center', gap: SPACE.M },
  person: { flex: 1, gap: 2 },
  name: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
  details: { fontSize: 13, lineHeight: 18 },
  actions: { flexDirection: 'row', justifyContent: 'flex-end', gap: SPACE.S },
  button: { minHeight: 40 },
  buttonText: { fontSize: 14, lineHeight: 20 },
  stackedActions: { gap: SPACE.S },
});
