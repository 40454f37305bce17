import { DrawerActions } from 'expo-router/react-navigation';
import { useNavigation } from 'expo-router';
import Menu from 'lucide-react-native/icons/menu';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAuth } from '@/auth/useAuth';
import { useTranslation } from '@/i18n/useTranslation';
import { useHomeProfile } from '@/profiles/HomeProfileContext';
import EmptyProfile from '@/profiles/onboarding/EmptyProfile';
import NativePressable from '@/ui/controls/NativePressable';
import BrandLogo from '@/ui/media/BrandLogo';
import { Landscape } from '@/ui/media/Landscape';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

/** The place of the home screen: the way into the app, and into the drawer. Its sections aren't built yet. */
export function HomeScreen() {
  const { isAuthenticated } = useAuth();
  const { profile } = useHomeProfile();
  const { top } = useSafeAreaInsets();
  if (!isAuthenticated) return <EmptyProfile />;
  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <Landscape />
      <Greeting nickname={profile?.nickname} />
      <BrandLogo style={styles.middle} />
    </View>
  );
}

function Greeting({ nickname = '' }: { nickname?: string }) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const navigation = useNavigation();
  const greeting = getTranslation('newHome:greeting', { nickname });
  return (
    <NativePressable
      accessibilityLabel={greeting}
      onPress={() => navigation.dispatch(DrawerActions.openDrawer())}
      style={styles.greeting}
    >
      <View style={[styles.menu, { backgroundColor: colors.BACKGROUND.CARD }]}>
        <Menu size={20} color={colors.TEXT.PRIMARY} />
      </View>
      <Typography variant="h6" numberOfLines={1} style={styles.words}>
        {greeting}
      </Typography>
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  greeting: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    maxWidth: '100%',
    gap: 8,
    padding: 16,
  },
  menu: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 20 },
  words: { flexShrink: 1 },
  middle: { alignSelf: 'center', marginVertical: 'auto' },
});
