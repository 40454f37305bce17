/*
 * Shows the number of invited friends, large and with its unit beside it, on a card with a
 * gradient. It keeps no state: the caller passes the count, and a zero is shown like any other
 * number.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

/** How many have come by the user's code. */
export function InviteStats({ invitedCount }: { invitedCount: number }) {
  const { getTranslation: t } = useTranslation();
  // The gradient runs into the colour of the ordinary cards, so the tint fades out towards the
  // end.
  const { BACKGROUND } = useTheme().colors;
  return (
    <LinearGradient colors={[BACKGROUND.OCTONARY, BACKGROUND.CARD]} style={styles.card}>
      <Typography variant="b2" color="QUATERNARY">
        {t('gift:alreadyInvited')}
      </Typography>
      <View style={styles.count}>
        <Typography color="QUATERNARY" style={styles.number}>
          {invitedCount}
        </Typography>
        <Typography variant="b2" color="QUATERNARY">
          {t('gift:people')}
        </Typography>
      </View>
    </LinearGradient>
  );
}

/**
 * Number and unit differ much in size, so they are lined up by their baseline and not by their
 * middle.
 */
const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: SPACE.XS,
    padding: SPACE.L,
    borderRadius: RADIUS.BOX,
    boxShadow: SHADOW.LOW,
  },
  count: { flexDirection: 'row', alignItems: 'baseline', gap: SPACE.XS },
  number: { fontSize: 32, lineHeight: 40, fontWeight: '600' },
});
