import { Link } from 'expo-router';
import { StyleSheet } from 'react-native';
import { Screen } from '@/ui/controls/Screen';
import { TypographyStyles } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';

export function NotFoundScreen() {
  const { colors } = useTheme();
  return (
    <Screen title="Oops! Not Found" ground="landscape" contentStyle={styles.content}>
      <Link href="/" style={[styles.link, { color: colors.TEXT.PRIMARY }]}>
        Go back to Home screen!
      </Link>
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', justifyContent: 'center' },
  link: { ...TypographyStyles.b1, textDecorationLine: 'underline' },
});
