import { useEffect, useState, type ComponentProps } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';
import { useTranslation } from '@/i18n/useTranslation';
import ScrollingText from '@/ui/paging/ScrollingText';
import { SPACE } from '@/ui/theme/Measures';
import { latestNotices, loadNotices, noticeLine } from './notices';

interface NewsTickerProps extends Omit<ComponentProps<typeof ScrollingText>, 'text'> {
  /** Only signed-in people see the notices. */
  requireAuth?: boolean;
  isAuthenticated?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

/** Runs the notices of the app's makers past, and takes no room when there are none. */
export function NewsTicker({
  requireAuth = false,
  isAuthenticated = true,
  containerStyle,
  ...look
}: NewsTickerProps) {
  const { language } = useTranslation();
  const isStill = useReducedMotion();
  const [file, setFile] = useState(latestNotices);
  const [wasThere] = useState(file !== undefined);
  useEffect(() => {
    let isMounted = true;
    void loadNotices().then((loaded) => {
      if (isMounted) setFile(loaded);
    });
    return () => {
      isMounted = false;
    };
  }, []);

  const text = requireAuth && !isAuthenticated ? '' : noticeLine(file, language);
  if (!text) return null;
  return (
    <Animated.View style={[styles.container, containerStyle, !wasThere && !isStill && unfolding]}>
      <ScrollingText text={text} {...look} />
    </Animated.View>
  );
}

const HEIGHT = 32;

/** Late notices push the screen down gently, not under the finger of who is about to tap. */
const unfolding = {
  animationName: { from: { height: 0, opacity: 0 }, to: { height: HEIGHT, opacity: 1 } },
  animationDuration: 300,
} as const;

const styles = StyleSheet.create({
  container: { height: HEIGHT, margin: SPACE.XS, overflow: 'hidden' },
});
