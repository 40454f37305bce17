import { useNavigation, useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '@/ui/theme/ThemeContext';
import { goBackOrHome } from './backSteps';
import GoBack from './GoBack';

interface ScreenHeaderProps {
  title?: ReactNode;
  /** Replaces the back button. */
  left?: ReactNode;
  right?: ReactNode;
  /** Replaces the header's own way back. */
  onBack?: () => void;
  showBack?: boolean;
  align?: 'center' | 'left';
  /** Height of the bar below the status area. */
  height?: number;
  backgroundColor?: string;
  borderBottomColor?: string;
  containerStyle?: StyleProp<ViewStyle>;
  titleTextStyle?: StyleProp<TextStyle>;
  /** The title may take two lines, and the bar grows with it. */
  allowTitleWrap?: boolean;
}

/** The bar at the top of every pushed screen. Its background reaches up under the status area. */
export default function ScreenHeader({
  title,
  left,
  right,
  onBack,
  showBack = true,
  align = 'center',
  height = 44,
  backgroundColor,
  borderBottomColor,
  containerStyle,
  titleTextStyle,
  allowTitleWrap = false,
}: ScreenHeaderProps) {
  const { colors } = useTheme();
  const { top } = useSafeAreaInsets();
  const navigation = useNavigation();
  const router = useRouter();

  const goBack = () => {
    if (onBack) return onBack();
    goBackOrHome([navigation, { canGoBack: () => router.canGoBack(), goBack: () => router.back() }], () =>
      router.replace('/(home)/(tabs)'),
    );
  };

  const floats = align === 'center' && !allowTitleWrap;
  return (
    <View
      style={[
        styles.container,
        {
          paddingTop: top,
          backgroundColor: backgroundColor ?? colors.BACKGROUND.PRIMARY,
          borderBottomColor: borderBottomColor ?? colors.BORDER.LIGHT,
        },
        containerStyle,
      ]}
    >
      <View style={[styles.bar, allowTitleWrap ? { minHeight: height, paddingVertical: 7 } : { height }]}>
        <View style={[styles.side, styles.left]}>{left ?? (showBack && <GoBack backHandle={goBack} />)}</View>
        <View
          pointerEvents="box-none"
          style={[
            styles.title,
            align === 'center' && styles.centredTitle,
            floats && styles.floatingTitle,
            !floats && !allowTitleWrap && right ? styles.titleBesideFloatingRight : null,
          ]}
        >
          {typeof title === 'string' ? (
            <Text
              accessibilityRole="header"
              numberOfLines={allowTitleWrap ? 2 : 1}
              style={[
                styles.titleText,
                align === 'center' && styles.centredText,
                { color: colors.TEXT.PRIMARY },
                titleTextStyle,
              ]}
            >
              {title}
            </Text>
          ) : (
            title
          )}
        </View>
        <View style={[styles.side, styles.right, !allowTitleWrap && styles.floatingRight]}>{right}</View>
      </View>
    </View>
  );
}

const PADDING = 12;
const SIDE = 44;

const styles = StyleSheet.create({
  container: { borderBottomWidth: StyleSheet.hairlineWidth },
  bar: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: PADDING },
  side: { minWidth: SIDE, minHeight: SIDE, justifyContent: 'center', zIndex: 1 },
  left: { alignItems: 'flex-start' },
  right: { alignItems: 'flex-end' },
  floatingRight: { position: 'absolute', right: PADDING },
  title: { flex: 1, justifyContent: 'center', alignItems: 'flex-start' },
  centredTitle: { alignItems: 'center' },
  // Centred on the screen, whatever the side slots hold.
  floatingTitle: { position: 'absolute', left: PADDING + SIDE, right: PADDING + SIDE, top: 0, bottom: 0 },
  titleBesideFloatingRight: { marginRight: SIDE },
  titleText: { fontSize: 16, lineHeight: 22, fontWeight: '500' },
  centredText: { textAlign: 'center' },
});
