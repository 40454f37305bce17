import { Link } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import ScreenHeader from '@/ui/controls/ScreenHeader';
import { TypographyStyles } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';

export function NotFoundScreen() {
  const { colors } = useTheme();
  return (
    <>
      <ScreenHeader title="Oops! Not Found" />
      <View style={styles.content}>
        <Link href="/" style={[styles.link, { color: colors.TEXT.PRIMARY }]}>
          Go back to Home screen!
        </Link>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  link: { ...TypographyStyles.b1, textDecorationLine: 'underline' },
});
