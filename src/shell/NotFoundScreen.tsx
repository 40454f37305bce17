import { StyleSheet } from 'react-native';
import { router } from '@/platform/router';
import { Screen } from '@/ui/controls/Screen';
import { TextLink } from '@/ui/controls/TextLink';
import { TypographyStyles } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';

export function NotFoundScreen() {
  const { colors } = useTheme();
  return (
    <Screen title="Oops! Not Found" ground="landscape" contentStyle={styles.content}>
      <TextLink
        onPress={() => router.dismissTo('/(home)/(tabs)')}
        style={[styles.link, { color: colors.TEXT.PRIMARY }]}
      >
        Go back to Home screen!
      </TextLink>
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', justifyContent: 'center' },
  link: { ...TypographyStyles.b1, textDecorationLine: 'underline' },
});
