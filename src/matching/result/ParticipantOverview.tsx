/*
 * Draws the card that introduces the compared people, with one block for each participant. A block
 * is built from that participant's record alone: avatar, name and badges on top, then the pillars,
 * then the birth facts. The small functions below turn missing data into an empty string or null,
 * and the JSX leaves such a part out instead of drawing an empty place. Two layout flags steer the
 * arrangement: isWide sets the blocks side by side, and isLargeText lifts line limits and puts
 * labels above their values.
 */
import { StyleSheet, Text, View } from 'react-native';
import { getWuXingFromDiZhi, getWuXingFromTiangan } from '@/bazi/Bazi';
import { useTranslation } from '@/i18n/useTranslation';
import { AppImage } from '@/ui/media/AppImage';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { AI_ICONS } from '@/ui/theme/Images';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { elementCharacter, elementColour } from '../elements';
import { getRelationshipMatchGenderKey } from '../inChat/relationshipMatchChatAttachmentUtils';
import { useMatchLayout } from '../useMatchLayout';
import { genderText } from '../participantTexts';
import { isPillarKnown, pillarsOf } from '../pillars';
import { termText, translateBaziCharacter } from '../terms';
import type { RelationMatchParticipant } from '../types';
import { ZodiacAvatar } from '../ZodiacAvatar';
import { formatLegacyBirthday, formatRelationMatchTime, isPlaceKnown } from './birthTimes';

/** Who is compared. */
export function ParticipantOverview({ participants }: { participants: readonly RelationMatchParticipant[] }) {
  const { colors } = useTheme();
  const { isWide } = useMatchLayout();
  // The image stands first in the card, so the participants are painted over it. The key joins
  // profileId and role, because one profile that appears in two roles would otherwise give React
  // the same key twice.
  return (
    <View style={[styles.card, isWide && styles.wideCard, { backgroundColor: colors.BACKGROUND.CARD }]}>
      <AppImage aria-hidden source={AI_ICONS.LIGHT_MOUNTAIN} contentFit="contain" style={styles.mountain} />
      <View style={isWide ? styles.columns : styles.rows}>
        {participants.map((participant) => (
          <View key={`${participant.profileId} ${participant.role}`} style={isWide && styles.column}>
            <Participant participant={participant} />
          </View>
        ))}
      </View>
    </View>
  );
}

function Participant({ participant }: { participant: RelationMatchParticipant }) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  const { isLargeText } = useMatchLayout();
  // The test uses the Chinese key and not the translated text, so the badge has the same colour in
  // all languages. Whatever is not '女' gets the male colours, but that shows only where genderText
  // has given a text to put in the badge.
  const isFemale = getRelationshipMatchGenderKey(participant) === '女';
  const gender = genderText(participant, t);
  const dayMaster = useDayMaster(participant);
  return (
    <View style={styles.participant}>
      <View style={styles.head}>
        <ZodiacAvatar
          zodiac={participant.zodiac}
          letter={termText(participant.zodiac, 'shenxiao', t)}
          size={52}
          letterColor={colors.TEXT.QUATERNARY}
          style={styles.avatar}
        />
        <View style={styles.headTexts}>
          <Text
            numberOfLines={isLargeText ? undefined : 2}
            style={[styles.name, { color: colors.TEXT.PRIMARY }]}
          >
            {participant.profileName}
          </Text>
          <View style={styles.badges}>
            {gender !== '' && (
              <Text style={[styles.badge, isFemale ? styles.female : styles.male]}>{gender}</Text>
            )}
            {dayMaster !== '' && <Text style={[styles.badge, styles.dayMaster]}>{dayMaster}</Text>}
          </View>
        </View>
      </View>
      <PillarLine participant={participant} />
      <BirthRows participant={participant} />
    </View>
  );
}

/** "Day Master Jia Wood"; empty without a stem. */
function useDayMaster({ dayMaster, dayElement }: RelationMatchParticipant): string {
  // The hook stands before the early return, since React needs the same hooks to run in the same
  // order on each render.
  const { getTranslation: t } = useTranslation();
  // Destructuring a string takes its first character: "甲木" gives "甲". A missing or blank dayMaster
  // becomes an empty string, which has no first character, so stem is undefined and the badge is
  // left out.
  const [stem] = dayMaster?.trim() ?? '';
  if (!stem) return '';
  // An element in the record goes before the one derived from the stem. The Chinese character that
  // results is the last part of the translation key, and also the text shown if that key has no
  // translation.
  const character = dayElement ? elementCharacter(dayElement) : getWuXingFromTiangan(stem);
  const element = character
    ? t(`relationship_match:result.dayMasterElements.${character}`, { defaultValue: character })
    : '';
  const value = t('relationship_match:result.dayMasterValue', {
    stem: translateBaziCharacter(stem, 'tiangan', t),
    element,
  });
  // With no element the value may end in a space, and trim removes what is left over at the ends.
  return `${t('relationship_match:result.dayMaster')} ${value}`.trim();
}

/**
 * The pillars are nested Texts inside one Text, so they flow and wrap as a single line while each
 * character keeps its own colour. The accessibility label replaces these coloured pieces and dots
 * with the plain bazi text of the record.
 */
function PillarLine({ participant }: { participant: RelationMatchParticipant }) {
  const { colors } = useTheme();
  // Two pillars of a person can be the same, so the position serves as key. A pillar that is not
  // known still takes its place as two dots, which keeps the later ones in their order.
  const pillars = pillarsOf(participant);
  if (pillars.length === 0) return null;
  return (
    <Text accessibilityLabel={participant.bazi} style={[styles.pillars, { color: colors.TEXT.PRIMARY }]}>
      {pillars.map((pillar, index) => (
        <Text key={index}>
          {index > 0 && '  '}
          {isPillarKnown(pillar) ? (
            <>
              <Text style={{ color: elementColour(getWuXingFromTiangan(pillar.stem)) }}>{pillar.stem}</Text>
              <Text style={{ color: elementColour(getWuXingFromDiZhi(pillar.branch)) }}>{pillar.branch}</Text>
            </>
          ) : (
            <Text style={{ color: colors.TEXT.TERTIARY }}>••</Text>
          )}
        </Text>
      ))}
    </Text>
  );
}

function BirthRows({ participant }: { participant: RelationMatchParticipant }) {
  const { getTranslation: t } = useTranslation();
  const { solarTime, trueSolarTime, birthday, birthPlace } = participant;
  const unknownHour = t('relationship_match:result.unknownHour');
  // Older records have one text, which was the true solar time.
  const oldText = solarTime || trueSolarTime ? '' : (birthday?.trim() ?? '');
  // Each row is a translation key with its value. A record with nothing but a birthday gets no
  // solarBirthday row, and its text appears under trueSolarTime. As soon as solarTime or
  // trueSolarTime is there, oldText is empty and the birthday is ignored. The place has a fallback
  // text, so its row stays when the place is unknown.
  const rows = [
    ['solarBirthday', oldText ? undefined : formatRelationMatchTime(solarTime, unknownHour)],
    [
      'trueSolarTime',
      oldText
        ? formatLegacyBirthday(oldText, unknownHour)
        : formatRelationMatchTime(trueSolarTime, unknownHour),
    ],
    ['birthPlace', isPlaceKnown(birthPlace) ? birthPlace : t('relationship_match:result.unknownBirthPlace')],
  ];
  // A row with an empty or undefined value is skipped together with its label.
  return (
    <View style={styles.facts}>
      {rows.map(([name, value]) =>
        value ? <Fact key={name} label={t(`relationship_match:result.${name}`)} value={value} /> : null,
      )}
    </View>
  );
}

/**
 * Label and value stand beside each other at normal text size. With large text both row styles
 * fall away, so the value moves below its label and has the full width.
 */
function Fact({ label, value }: { label: string; value: string }) {
  const { colors } = useTheme();
  const { isLargeText } = useMatchLayout();
  return (
    <View style={!isLargeText && styles.fact}>
      <Text style={[styles.label, !isLargeText && styles.labelBeside]}>{label}</Text>
      <Text style={[styles.value, !isLargeText && styles.valueBeside, { color: colors.TEXT.PRIMARY }]}>
        {value}
      </Text>
    </View>
  );
}

/**
 * The card hides its overflow so that the absolutely placed mountain is cut at the rounded
 * corners. The label width of 112 is fixed to make the values of all rows start at the same place.
 * A zero minWidth lets a column shrink below the width of its content.
 */
const styles = StyleSheet.create({
  card: { padding: SPACE.L, borderRadius: RADIUS.BOX, overflow: 'hidden' },
  wideCard: { padding: SPACE.XL },
  mountain: { position: 'absolute', right: 0, bottom: 0, width: 220, height: 110, opacity: 0.6 },
  rows: { gap: SPACE.XL },
  columns: { flexDirection: 'row', gap: SPACE.XL },
  column: { flex: 1, minWidth: 0 },
  participant: { gap: SPACE.M },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.M },
  headTexts: { flex: 1, gap: 6 },
  avatar: { backgroundColor: '#F8EBD6' },
  name: { fontSize: 18, lineHeight: 24, fontWeight: '600' },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  badge: {
    paddingHorizontal: SPACE.S,
    paddingVertical: 2,
    borderRadius: RADIUS.PILL,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 18,
  },
  female: { backgroundColor: '#FBE9EF', color: '#C8758E' },
  male: { backgroundColor: '#E4F2FA', color: '#4F9BC6' },
  dayMaster: { backgroundColor: '#F8EBD6', color: '#6B440D' },
  pillars: { fontSize: 18, lineHeight: 26, fontWeight: '600', letterSpacing: 1 },
  facts: { gap: SPACE.XS },
  fact: { flexDirection: 'row', gap: SPACE.M },
  label: { fontSize: 13, lineHeight: 20, color: PAPER_TEXT },
  labelBeside: { width: 112 },
  value: { fontSize: 13, lineHeight: 20 },
  valueBeside: { flex: 1 },
});
