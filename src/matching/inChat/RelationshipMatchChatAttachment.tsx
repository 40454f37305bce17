/*
 * Draws a match inside a conversation and fetches what the message left out. useCompleteCard
 * merges the given values with the loaded card, and the component turns the result into a heading,
 * a badge and one row per named person. The same rows feed the visible texts and the spoken label,
 * so the two agree. A loaded card is kept together with its asset id, and a retry works by
 * changing a counter that the effect depends on.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Sparkles from 'lucide-react-native/icons/sparkles';
import X from 'lucide-react-native/icons/x';
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View, type GestureResponderEvent } from 'react-native';
import { isRecord, textOf } from '@/core/util/json';
import { useTranslation } from '@/i18n/useTranslation';
import { HEADING_FONT_FAMILY } from '@/rich-text/textStyles';
import NativePressable from '@/ui/controls/NativePressable';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { useRetryOnReturn } from '@/ui/util/useRetryOnReturn';
import { genderText, roleText } from '../participantTexts';
import { ZodiacAvatar } from '../ZodiacAvatar';
import {
  isCardIncomplete,
  loadRelationshipMatchCard,
  type RelationshipMatchCard,
} from './relationshipMatchCard';
import { formatRelationshipMatchBirthday } from './relationshipMatchChatAttachmentUtils';

/**
 * Whatever belongs to the card itself may be missing; the id is the one thing required, since the
 * rest can be loaded with it.
 */
interface RelationshipMatchChatAttachmentProps extends Partial<RelationshipMatchCard> {
  assetId: string;
  /**
   * Stops the remove button as well as the card.
   */
  disabled?: boolean;
  /**
   * Without it the card has neither the button role nor a label of its own, and no arrow. The
   * arrow also gives way to the remove button when onRemove is given.
   */
  onPress?: () => void;
  /** Shows the button for it. */
  onRemove?: () => void;
  onLongPress?: (event: GestureResponderEvent) => void;
}

/**
 * How long a press must last before it counts as long; React Native's own default is 500.
 */
const LONG_PRESS_MS = 200;
/**
 * Texts follow the system's font size up to this factor: the 15 point heading stops growing at 24.
 */
const MAX_FONT_SCALE = 1.6;

/** A match in a conversation. Whatever it wasn't given of the match it asks for itself. */
export function RelationshipMatchChatAttachment({
  assetId,
  disabled = false,
  onPress,
  onRemove,
  onLongPress,
  ...given
}: RelationshipMatchChatAttachmentProps) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  // The trimmed id is also the key under which cards share their data, so " x " and "x" must not
  // differ.
  const { title, relationType, participants } = useCompleteCard(assetId.trim(), given);

  const heading = t('relationship_match:result.chatCardTitle', {
    defaultValue: title?.trim() || 'Relationship match report',
  });
  // A relation without a translation shows its raw value. Without a relation the badge is empty
  // and is left out of both the card and the label.
  const badge = relationType
    ? t(`relationship_match:filters.${relationType}`, { defaultValue: relationType })
    : '';
  // Returning an empty list drops a person without a name, so neither the card nor the label gets
  // a row that says nobody.
  const rows = participants.flatMap((participant) => {
    const name = textOf(participant.profileName).trim();
    // Empty texts are filtered out, or the joined line would show separators with nothing between
    // them. A father born in 1990 of unknown gender gives two parts, not three.
    const details = [
      roleText(participant, relationType ?? '', t),
      genderText(participant, t),
      formatRelationshipMatchBirthday(participant.birthday, participant.birthYear),
    ].filter(Boolean);
    return name ? [{ name, details, zodiac: participant.zodiac }] : [];
  });
  // Empty when the heading already says the same, as it does when the title served as its default.
  // It is drawn only if there are no rows.
  const otherTitle = title?.trim() === heading ? '' : title?.trim();
  // For a family this gives "family" and "Lan, father, 男, 1990. Bo, son, 男, 2015-03-07"; the
  // heading is put before them below, and empty parts are dropped there.
  const label = [badge, rows.map(({ name, details }) => [name, ...details].join(', ')).join('. ')];

  return (
    <NativePressable
      accessible={Boolean(onPress)}
      focusable={Boolean(onPress) && !disabled}
      accessibilityRole={onPress ? 'button' : 'none'}
      accessibilityLabel={onPress && [heading, ...label].filter(Boolean).join('. ')}
      accessibilityHint={
        onPress && t('relationship_match:result.openReport', { defaultValue: title || heading })
      }
      disabled={disabled}
      delayLongPress={LONG_PRESS_MS}
      hitSlop={2}
      onPress={onPress}
      onLongPress={onLongPress}
      style={[
        styles.card,
        { borderColor: colors.BORDER.PRIMARY, backgroundColor: colors.BACKGROUND.CARD_LIGHT },
      ]}
    >
      <View style={styles.headingRow}>
        <Sparkles aria-hidden size={16} color={ACCENT} />
        <Text maxFontSizeMultiplier={MAX_FONT_SCALE} numberOfLines={1} style={styles.heading}>
          {heading}
        </Text>
        {onRemove ? (
          <NativePressable
            accessibilityLabel={t('relationship_match:result.removeChatAttachment', {
              defaultValue: 'Remove report attachment',
            })}
            disabled={disabled}
            hitSlop={8}
            onPress={onRemove}
            style={styles.remove}
          >
            <X size={14} color={ACCENT} />
          </NativePressable>
        ) : (
          onPress && <ChevronRight aria-hidden size={16} color={ACCENT} />
        )}
      </View>
      {badge !== '' && (
        <Text maxFontSizeMultiplier={MAX_FONT_SCALE} style={styles.badge}>
          {badge}
        </Text>
      )}
      {rows.map(({ name, details, zodiac }, index) => (
        <View key={index} style={styles.row}>
          <ZodiacAvatar
            zodiac={zodiac}
            letter={[...name][0]?.toUpperCase() ?? ''}
            size={32}
            letterColor={ACCENT}
            maxLetterScale={1.3}
            style={styles.avatar}
          />
          <View style={styles.person}>
            <Text
              maxFontSizeMultiplier={MAX_FONT_SCALE}
              numberOfLines={1}
              style={[styles.name, { color: colors.TEXT.PRIMARY }]}
            >
              {name}
            </Text>
            {details.length > 0 && (
              <Text
                maxFontSizeMultiplier={MAX_FONT_SCALE}
                numberOfLines={1}
                style={[styles.details, { color: colors.TEXT.SECONDARY }]}
              >
                {details.join(' · ')}
              </Text>
            )}
          </View>
        </View>
      ))}
      {rows.length === 0 && otherTitle ? (
        <Text
          maxFontSizeMultiplier={MAX_FONT_SCALE}
          numberOfLines={1}
          style={[styles.name, { color: colors.TEXT.PRIMARY }]}
        >
          {otherTitle}
        </Text>
      ) : null}
    </NativePressable>
  );
}

/** The given title and relation go before those of the match; its people go before the given ones. */
function useCompleteCard(assetId: string, given: Partial<RelationshipMatchCard>): RelationshipMatchCard {
  // The id is stored with the card because the same component may be given another asset: the old
  // match must not appear under the new id.
  const [loaded, setLoaded] = useState<{ assetId: string; card: RelationshipMatchCard }>();
  // The number itself means nothing; a new value makes the effect run again.
  const [attempt, setAttempt] = useState(0);
  // Messages keep what the server once sent, whatever it was.
  const participants = Array.isArray(given.participants) ? given.participants.filter(isRecord) : [];
  // Judged by the given values alone, so it stays the same when the answer arrives. The effect
  // depends on this boolean and not on the participants, whose filtered array is new at each
  // render and would restart it each time.
  const isIncomplete = isCardIncomplete({ ...given, participants });

  useEffect(() => {
    if (!assetId || !isIncomplete) return;
    let isCurrent = true;
    // Needs no catch: a failed request resolves to undefined, which leaves the state as it was.
    void loadRelationshipMatchCard(assetId).then((card) => {
      if (isCurrent && card) setLoaded({ assetId, card });
    });
    // Runs on unmount and before the effect runs again. The request itself goes on, and its answer
    // is still remembered for other cards; only this card ignores it.
    return () => {
      isCurrent = false;
    };
  }, [assetId, isIncomplete, attempt]);

  const found = loaded?.assetId === assetId ? loaded.card : undefined;
  // Asks again only while something is missing and nothing has been found for this id.
  useRetryOnReturn(isIncomplete && !found, () => setAttempt(attempt + 1));
  return {
    title: textOf(given.title) || found?.title,
    relationType: textOf(given.relationType) || found?.relationType,
    participants: found?.participants.length ? found.participants : participants,
  };
}

/**
 * The functions above read this and the styles only when they render, by which time the whole
 * module has been evaluated.
 */
const ACCENT = '#7A4E17';

/**
 * The remove button measures 22, but its hitSlop of 8 on each side makes 38 of it for the finger.
 */
const styles = StyleSheet.create({
  card: {
    maxWidth: 300,
    gap: SPACE.S,
    padding: SPACE.M,
    borderWidth: 1,
    borderRadius: RADIUS.CARD,
  },
  headingRow: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  heading: { flexShrink: 1, fontFamily: HEADING_FONT_FAMILY, fontSize: 15, lineHeight: 22, color: ACCENT },
  remove: {
    width: 22,
    height: 22,
    marginLeft: 'auto',
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#F6E7CF',
  },
  badge: {
    alignSelf: 'flex-start',
    paddingHorizontal: SPACE.S,
    paddingVertical: 2,
    borderRadius: RADIUS.PILL,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 18,
    color: ACCENT,
    backgroundColor: '#F6E7CF',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.S },
  avatar: { backgroundColor: '#F6E7CF' },
  person: { flexShrink: 1 },
  name: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  details: { fontSize: 12, lineHeight: 18 },
});
