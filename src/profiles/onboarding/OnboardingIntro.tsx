import Settings from 'lucide-react-native/icons/settings';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { AppImage } from '@/ui/media/AppImage';
import BrandLogo from '@/ui/media/BrandLogo';
import { SERIF_BOLD, SERIF_REGULAR } from '@/ui/theme/Fonts';
import { ONBOARDING } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import { OnboardingBackground } from './OnboardingBackground';
import { OnboardingPrimaryButton } from './OnboardingPrimaryButton';

const KEYWORDS = [
  ['bazi', 'relationship', 'career'],
  ['wealth', 'daily', 'connections'],
];

interface OnboardingIntroProps {
  onStart: () => void;
  onLogin: () => void;
  /** Without it there is no gear. */
  onSettings?: () => void;
  /** The screen around it has the background. */
  embedded?: boolean;
  onContentReady?: () => void;
  onLogoReady?: () => void;
}

/** The card that greets guests, in the onboarding and on the home screen alike. */
export function OnboardingIntro({
  onStart,
  onLogin,
  onSettings,
  embedded = false,
  onContentReady,
  onLogoReady,
}: OnboardingIntroProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const isLow = height - top - bottom < LOW_HEIGHT;
  const brown = { color: colors.TEXT.QUATERNARY };

  return (
    <View style={styles.scene}>
      {!embedded && <OnboardingBackground />}
      {onSettings && (
        <NativePressable
          accessibilityLabel={getTranslation('me:menu.generalSettings')}
          hitSlop={10}
          onPress={onSettings}
          style={[styles.gear, { top: top + 12 }]}
        >
          <Settings size={22} color={colors.TEXT.QUATERNARY} />
        </NativePressable>
      )}
      <ScrollView
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        onContentSizeChange={(_width, height) => {
          if (height > 0) onContentReady?.();
        }}
        contentContainerStyle={[
          styles.content,
          { paddingTop: top + 12, paddingBottom: Math.max(bottom, 12) + 8 },
        ]}
      >
        <View style={styles.spaceAbove} />
        {/* Within the onboarding the scene waits for the mark, or it was on the screen before: it must not blink. */}
        <BrandLogo onReady={onLogoReady} style={embedded && styles.shown} />
        <View style={styles.spaceBetween} />
        <View
          style={[
            styles.card,
            { width: Math.min(width - 58, 278), borderColor: colors.BORDER.PRIMARY },
            isLow && styles.lowCard,
          ]}
        >
          <Text role="heading" style={[styles.title, brown, isLow && styles.lowTitle]}>
            {getTranslation('onboarding:introTitle')}
          </Text>
          <AppImage
            source={ONBOARDING.PROFILE}
            contentFit="cover"
            transition={0}
            style={[styles.portrait, isLow && styles.lowPortrait]}
          />
          <View style={styles.keywords}>
            {KEYWORDS.map((column, index) => (
              <View
                key={index}
                style={[
                  styles.column,
                  index > 0 && {
                    borderLeftWidth: StyleSheet.hairlineWidth,
                    borderLeftColor: colors.BORDER.INPUT,
                  },
                ]}
              >
                <Text aria-hidden style={[styles.mark, { color: colors.BORDER.INPUT }]}>
                  ◆
                </Text>
                {column.map((keyword) => (
                  <Text key={keyword} style={[styles.keyword, brown]}>
                    {getTranslation(`onboarding:keywords.${keyword}`)}
                  </Text>
                ))}
              </View>
            ))}
          </View>
        </View>
        <View style={styles.spaceBelow} />
        <View style={[styles.footer, { width: Math.min(width - 50, 340) }]}>
          <OnboardingPrimaryButton onPress={onStart}>
            {getTranslation('onboarding:introStart')}
          </OnboardingPrimaryButton>
          <NativePressable accessibilityRole="link" onPress={onLogin} style={styles.login}>
            <Text style={[styles.loginLabel, brown]}>{getTranslation('onboarding:loginLink')}</Text>
          </NativePressable>
        </View>
      </ScrollView>
    </View>
  );
}

/** Below this the card is drawn tighter: on a small phone, too, both ways on are there at once. */
const LOW_HEIGHT = 625;

const styles = StyleSheet.create({
  scene: { flex: 1 },
  content: { flexGrow: 1, alignItems: 'center' },
  shown: { opacity: 1 },
  // The card stays above the middle, so that it leaves the sun of the background free.
  spaceAbove: { flexGrow: 2 },
  // The ring of the mark reaches out of it.
  spaceBetween: { flexGrow: 1, minHeight: 30 },
  spaceBelow: { flexGrow: 4 },
  /** Above the page, though it comes before it: keyboards and screen readers find it where the eye does. */
  gear: {
    position: 'absolute',
    zIndex: 1,
    left: 16,
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
  },
  card: {
    alignItems: 'center',
    paddingHorizontal: 16,
    paddingVertical: 20,
    borderWidth: 1,
    borderRadius: 24,
    backgroundColor: 'rgba(255, 255, 255, 0.72)',
  },
  title: { fontFamily: SERIF_BOLD, fontSize: 24, lineHeight: 34, textAlign: 'center' },
  lowCard: { paddingVertical: 12 },
  lowTitle: { fontSize: 22, lineHeight: 30 },
  lowPortrait: { marginVertical: 8 },
  portrait: { width: 96, height: 96, marginVertical: 16, borderRadius: 48 },
  keywords: { flexDirection: 'row', alignSelf: 'stretch' },
  column: { flex: 1, alignItems: 'center', gap: 4, paddingHorizontal: 8 },
  mark: { fontSize: 8, lineHeight: 14 },
  keyword: { fontFamily: SERIF_REGULAR, fontSize: 15, lineHeight: 24, textAlign: 'center' },
  footer: { alignItems: 'center' },
  login: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 12, marginTop: 4 },
  loginLabel: { fontFamily: SERIF_REGULAR, fontSize: 15, lineHeight: 22, textDecorationLine: 'underline' },
});
