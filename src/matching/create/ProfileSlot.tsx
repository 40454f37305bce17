/*
 * Draws one numbered place of the form: a dashed button while it's empty, otherwise the chosen
 * person with a button to remove them and, if the relation has roles, chips to choose one. Nothing
 * is remembered here. Person and role come in as props, and presses go out through the callbacks,
 * so a change shows only once the form has passed new props down. The inner parts don't pass on
 * whose place they are in; `ProfileSlot` adds the profile's id to what they report.
 */
import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, Text, View } from 'react-native';
import { joinLines } from '@/chart/cards/termTexts';
import { languageCodeMap } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import NativePressable from '@/ui/controls/NativePressable';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { Chip } from '../Chip';
import { roleTextKey } from '../participantTexts';
import { termText } from '../terms';
import type { RelationRole } from '../types';
import { formatProfileBirthDate } from './formatProfileBirthDate';

interface ProfileSlotProps {
  /** From 1. */
  number: number;
  /**
   * Undefined makes it an empty place, and then neither `role` nor `roles` matters.
   */
  profile: Profile | undefined;
  /** None where all are equals. */
  roles: readonly RelationRole[];
  /**
   * Undefined until one is chosen, which keeps the mark for a required role visible.
   */
  role: RelationRole | undefined;
  /**
   * Only an empty place calls this. Somebody already chosen can be removed here, but not
   * exchanged.
   */
  onPick: () => void;
  /**
   * Gets the id of the profile, not the number of the place.
   */
  onRemove: (id: string) => void;
  onChooseRole: (id: string, role: RelationRole) => void;
}

/** A place for somebody in the match. */
export function ProfileSlot({
  number,
  profile,
  roles,
  role,
  onPick,
  onRemove,
  onChooseRole,
}: ProfileSlotProps) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  const frame = { backgroundColor: colors.BACKGROUND.CARD, borderColor: colors.BORDER.PRIMARY };
  // Serves as the visible label and as the accessibility value of the empty button, whose own text
  // is the same in every place. The label adds whether the place is required: numbers 1 and 2 are,
  // 3 is optional.
  const place = t('relationship_match:create.profileSlot', { index: number });
  return (
    <View style={styles.slot}>
      <Text style={styles.label}>
        {`${place} ${t(`relationship_match:create.${number < 3 ? 'required' : 'optional'}`)}`}
      </Text>
      {profile ? (
        <View style={[styles.card, frame]}>
          <ChosenProfile profile={profile} onRemove={() => onRemove(profile.id)} />
          {roles.length > 0 && (
            <RoleChips roles={roles} role={role} onChoose={(chosen) => onChooseRole(profile.id, chosen)} />
          )}
        </View>
      ) : (
        <NativePressable
          accessibilityValue={{ text: place }}
          onPress={onPick}
          style={[styles.card, styles.empty, frame]}
        >
          <View style={styles.avatar}>
            <Plus aria-hidden size={20} color={colors.TEXT.QUATERNARY} />
          </View>
          <View style={styles.texts}>
            <Text style={[styles.name, { color: colors.TEXT.PRIMARY }]}>
              {t('relationship_match:create.selectProfile')}
            </Text>
            <Text numberOfLines={2} style={styles.details}>
              {t('relationship_match:create.addProfileHint')}
            </Text>
          </View>
        </NativePressable>
      )}
    </View>
  );
}

function ChosenProfile({ profile, onRemove }: { profile: Profile; onRemove: () => void }) {
  const { getTranslation: t, language } = useTranslation();
  const { colors } = useTheme();
  const { id, nickname, zodiac } = profile;
  // A nickname of blanks trims to an empty string and gives way to the id, so there is a name for
  // the text, the initial and the remove button. The initial is taken by spreading the name, which
  // splits it by code points; `name[0]` would cut an emoji in half.
  const name = nickname?.trim() || id;
  // Either one may be missing. Empty entries are filtered out before joining, so a birth date
  // alone stands without a separator.
  const details = [
    zodiac && joinLines(termText(zodiac, 'shenxiao', t)),
    formatProfileBirthDate(profile, languageCodeMap[language]),
  ];
  return (
    <View style={styles.person}>
      <View aria-hidden style={styles.avatar}>
        <Text maxFontSizeMultiplier={1.2} style={[styles.initial, { color: colors.TEXT.QUATERNARY }]}>
          {[...name][0]}
        </Text>
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.name, { color: colors.TEXT.PRIMARY }]}>
          {name}
        </Text>
        <Text style={styles.details}>{details.filter(Boolean).join(' · ')}</Text>
      </View>
      <NativePressable
        accessibilityLabel={t('relationship_match:actions.cancelSelection')}
        accessibilityValue={{ text: name }}
        hitSlop={8}
        onPress={onRemove}
        style={styles.remove}
      >
        <X size={18} color={PAPER_TEXT} />
      </NativePressable>
    </View>
  );
}

interface RoleChipsProps {
  roles: readonly RelationRole[];
  role: RelationRole | undefined;
  onChoose: (role: RelationRole) => void;
}

/**
 * The required mark disappears with the first choice. There is no way back to no role from here,
 * since pressing the selected chip reports the same role again.
 */
function RoleChips({ roles, role, onChoose }: RoleChipsProps) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.roles}>
      <Text style={styles.label}>
        {t('relationship_match:create.roleLabel')}
        {!role && (
          <Text style={{ color: colors.STATUS.ERROR }}>{` ${t('relationship_match:create.required')}`}</Text>
        )}
      </Text>
      <View style={styles.chips}>
        {roles.map((option) => (
          <Chip
            key={option}
            label={t(roleTextKey(option) ?? '')}
            isSelected={option === role}
            onPress={() => onChoose(option)}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * The plus of an empty place and the initial of a person share `avatar`, so a place keeps its
 * layout when it's filled; the radius of 22 is half of 44 and makes it a circle. The remove button
 * measures 32, and its `hitSlop` asks for 8 more on each side, which makes 48.
 */
const styles = StyleSheet.create({
  slot: { gap: 6 },
  label: { fontSize: 13, lineHeight: 19, color: PAPER_TEXT },
  card: { gap: SPACE.M, padding: SPACE.M, borderWidth: 1, borderRadius: RADIUS.CARD },
  empty: { flexDirection: 'row', alignItems: 'center', borderStyle: 'dashed' },
  person: { flexDirection: 'row', alignItems: 'center', gap: SPACE.M },
  avatar: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#F8EBD6',
  },
  initial: { fontSize: 18, fontWeight: '600' },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
  details: { fontSize: 13, lineHeight: 18, color: PAPER_TEXT },
  remove: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
  roles: { gap: SPACE.S },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.S },
});
