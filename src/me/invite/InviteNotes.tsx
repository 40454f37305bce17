import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

const NOTES = ['gift:notice3'];

/** The rules of the invitations. */
export function InviteNotes() {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.section}>
      <View style={styles.heading}>
        <View style={[styles.bar, { backgroundColor: colors.BORDER.INPUT }]} />
        <Typography variant="b1" accessibilityRole="header" color="PRIMARY" style={styles.title}>
          {t('gift:notice')}
        </Typography>
      </View>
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

const styles = StyleSheet.create({
  section: { gap: SPACE.S },
  heading: { flexDirection: 'row', alignItems: 'center', gap: SPACE.S },
  bar: { width: 3, height: 14, borderRadius: 2 },
  title: { fontWeight: '600' },
  note: { flexDirection: 'row', gap: SPACE.S },
  text: { flex: 1 },
});
