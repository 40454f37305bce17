/*
 * Lists the rules under a barred title, one bullet for each text key in the list. Bullets are
 * hidden from screen readers, which get list roles instead.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SPACE } from '@/ui/theme/Measures';
import { SectionTitle } from '@/ui/theme/SectionTitle';
import Typography from '@/ui/theme/Typography';

/**
 * A rule is added by its text key. The keys also identify the rows for React, so none may appear
 * twice.
 */
const NOTES = ['gift:notice3'];

/** The rules of the invitations. */
export function InviteNotes() {
  const { getTranslation: t } = useTranslation();
  return (
    <View style={styles.section}>
      <SectionTitle mark="bar">{t('gift:notice')}</SectionTitle>
      <View role="list" style={styles.section}>
        {NOTES.map((note) => (
          <View key={note} role="listitem" style={styles.note}>
            <Typography aria-hidden variant="b2" color={PAPER_TEXT}>
              •
            </Typography>
            <Typography variant="b2" color={PAPER_TEXT} style={styles.text}>
              {t(note)}
            </Typography>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * The text takes the width beside the bullet, so that wrapped lines stay indented.
 */
const styles = StyleSheet.create({
  section: { gap: SPACE.S },
  note: { flexDirection: 'row', gap: SPACE.S },
  text: { flex: 1 },
});
