import { Stack } from 'expo-router';
import { useEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppImage } from '@/ui/media/AppImage';
import { AUTH_BACKGROUND_COLOR } from '@/ui/theme/Colors';
import { ONBOARDING } from '@/ui/theme/Images';
import { MainLandmark } from '@/ui/util/MainLandmark';
import { leaveSignInScreens } from '../session/signInScreens';

/** The screens of signing in. */
export default function AuthLayout() {
  useEffect(() => leaveSignInScreens, []);
  return (
    <Stack
      // Stands there at once, also while a browser still loads the code of the screen.
      screenLayout={({ children }) => <MistyMountains>{children}</MistyMountains>}
      screenOptions={{ headerShown: false, contentStyle: { backgroundColor: AUTH_BACKGROUND_COLOR } }}
    >
      {/* It took the place of the sign-in, which is over. */}
      <Stack.Screen name="setPassword" options={{ gestureEnabled: false }} />
    </Stack>
  );
}

const MistyMountains = ({ children }: { children: ReactNode }) => (
  <View style={styles.screen}>
    <AppImage
      source={ONBOARDING.BG}
      contentFit="cover"
      // On a wide window, too, sun and mountains stay below the brand.
      contentPosition={{ top: '70%' }}
      transition={0}
      style={[StyleSheet.absoluteFill, styles.picture]}
    />
    <MainLandmark>{children}</MainLandmark>
  </View>
);

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: AUTH_BACKGROUND_COLOR },
  picture: { opacity: 0.96 },
});
