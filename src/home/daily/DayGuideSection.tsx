/*
 * Shows the user's day as a card on the home screen: a line of wisdom, the date and the pillars,
 * with a calendar button in the corner. `useDeviceToday` gives the date and `useDailyCard` the
 * state for it; `textsOf` turns that state into words, which serve both as the label for screen
 * readers and as the content of `Card`. Both ways on go through `open`, which reports the entry
 * and then navigates. Mounting the section also plans the removal of old stored guidance.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useRouter } from 'expo-router';
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Leaf from 'lucide-react-native/icons/leaf';
import { useEffect } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { attempt } from '@/core/logs/logFailure';
import { scheduleIdleTask } from '@/core/util/taskScheduler';
import { useTranslation } from '@/i18n/useTranslation';
import type { MainProfile } from '@/profiles/types';
import NativePressable from '@/ui/controls/NativePressable';
import { useTapOnlyPress } from '@/ui/controls/useTapOnlyPress';
import { AppImage } from '@/ui/media/AppImage';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_BOLD, SERIF_REGULAR } from '@/ui/theme/Fonts';
import { HOME_ICONS } from '@/ui/theme/Images';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import { HomeSectionSkeleton } from '../HomeSectionSkeleton';
import { buildDailyCalendarMeta, type DailyCalendarMeta } from './calendarMeta';
import { forgetOldGuidance } from './storedGuidance';
import { useDailyCard, type DailyCard } from './useDailyCard';
import { useDeviceToday } from './useDeviceToday';

/**
 * Height of the skeleton and least height of the card, so what lies below hardly moves when one
 * replaces the other. A card with more text may grow.
 */
const DAILY_CARD_HEIGHT = 156;
const SLOP = 12;

/** The user's day in one line, and the way on to its guidance and to the almanac. */
export function DayGuideSection({ profile }: { profile: MainProfile }) {
  const { language, getTranslation: t } = useTranslation();
  const today = useDeviceToday();
  const card = useDailyCard(profile, today);
  const router = useRouter();
  useTidyStore();

  const open = (feature: 'daily_guidance' | 'almanac') => {
    // Nobody waits for the report, so a slow one doesn't delay the navigation.
    void firebaseAnalytics.trackCoreEvent('feature_entry_click', { feature, entry_point: 'home' });
    router.push(feature === 'almanac' ? '/home/almanac' : '/home/dailyGuidance');
  };
  // Only the card uses these handlers; the calendar button has a plain press.
  const tap = useTapOnlyPress(() => open('daily_guidance'), SLOP);

  // The only state that closes the card. While it loads and after a failure it still leads to the
  // guidance, where the day has a page of its own.
  const isUnavailable = card.state === 'unavailable';
  // Made once for label and card, so that what is read out and what is seen can't differ.
  const texts = textsOf(card, t);
  const units = { year: t('home:year'), month: t('home:month'), day: t('home:day') };
  // The calendar button is a sibling of the card and not its child: it has a press of its own and
  // still works when the card is disabled. It comes second, so it lies on top. In the card, `tap`
  // is spread first, so the properties after it win over any of the same name.
  return (
    <View>
      <Pressable
        {...tap}
        accessibilityRole="button"
        accessibilityLabel={[t('home:dailyGuideEntry.title'), ...texts].join(' ').trim()}
        accessibilityState={{ disabled: isUnavailable }}
        disabled={isUnavailable}
        style={({ pressed }) => pressed && styles.pressed}
      >
        {card.state === 'loading' ? (
          <HomeSectionSkeleton height={DAILY_CARD_HEIGHT} borderRadius={RADIUS.CONTROL} />
        ) : (
          <Card
            texts={texts}
            meta={buildDailyCalendarMeta(today, language, units)}
            hasMore={!isUnavailable}
          />
        )}
      </Pressable>
      <NativePressable
        accessibilityLabel={t('almanac_calendar:actions.open')}
        hitSlop={4}
        onPress={() => open('almanac')}
        style={styles.calendar}
      >
        <CalendarDays size={20} color={PAPER_TEXT} />
      </NativePressable>
    </View>
  );
}

/** The wisdom of the day; or why there is none, in a title and a message. */
function textsOf(card: DailyCard, t: (key: string) => string): [string, string?] {
  // One empty text: the label is then the title and a space, which `trim` takes away.
  if (card.state === 'loading') return [''];
  if (card.state === 'unavailable')
    return [t('home:dailyGuideEntry.futureBirthTitle'), t('home:dailyGuideEntry.futureBirthMessage')];
  // Any state but `ready` gives false and an empty wisdom gives an empty string; both end in the
  // fallback. So a failed request looks like a normal card, and only a `ready` one with words
  // shows its own.
  return [(card.state === 'ready' && card.wisdom) || t('home:dailyGuideEntry.fallbackWisdom')];
}

interface CardProps {
  /**
   * `textsOf` gives a message only for a day without guidance.
   */
  texts: [title: string, message?: string];
  meta: DailyCalendarMeta;
  /** There is guidance to go to. */
  hasMore: boolean;
}

/**
 * Draws what it is given and decides nothing about the day. A message changes the layout: the text
 * gets narrower, to 88%, and the title may shrink less, from 21 points to about 18 instead of
 * about 15, as it no longer stands alone.
 */
function Card({ texts: [title, message], meta, hasMore }: CardProps) {
  const { getTranslation: t } = useTranslation();
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  // The background has three layers, and their order matters: the picture, a plain strip over its
  // left 40%, and a gradient that starts solid where the strip ends and is clear at 58%. This
  // keeps the words readable without hiding the whole picture. The number of the day ignores the
  // font size of the device, because its box is fixed at 60 by 52 points.
  return (
    <View style={[styles.card, { backgroundColor: BACKGROUND.CARD, borderColor: BORDER.TERTIARY }]}>
      <View style={StyleSheet.absoluteFill}>
        <AppImage
          aria-hidden
          source={HOME_ICONS.DAILY_FORTUNE_BG}
          contentFit="cover"
          style={[StyleSheet.absoluteFill, styles.picture]}
        />
        <View style={[styles.plain, { backgroundColor: BACKGROUND.CARD }]} />
        <LinearGradient
          colors={['rgba(255, 255, 255, 1)', 'rgba(255, 255, 255, 0.62)', 'rgba(255, 255, 255, 0)']}
          locations={[0, 0.45, 1]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={styles.fade}
        />
      </View>
      <View style={[styles.badge, { backgroundColor: BACKGROUND.OCTONARY }]}>
        <Leaf size={14} color={TEXT.QUATERNARY} />
        <Text numberOfLines={1} style={[styles.badgeText, { color: TEXT.QUATERNARY }]}>
          {t('home:dailyGuideEntry.title')}
        </Text>
      </View>
      <View style={message ? styles.reason : undefined}>
        <ShrinkingText
          minimumFontScale={message ? 0.86 : 0.72}
          style={[styles.wisdom, { color: TEXT.PRIMARY }]}
        >
          {title}
        </ShrinkingText>
        {message ? (
          <Text numberOfLines={2} style={[styles.message, { color: TEXT.SECONDARY }]}>
            {message}
          </Text>
        ) : null}
      </View>
      <View style={styles.foot}>
        <View style={styles.dayBox}>
          <Text allowFontScaling={false} style={[styles.day, { color: TEXT.QUATERNARY }]}>
            {meta.dayNumber}
          </Text>
        </View>
        <View style={styles.date}>
          <View style={styles.dateLine}>
            <ShrinkingText minimumFontScale={0.86} style={[styles.dateText, { color: TEXT.PRIMARY }]}>
              {meta.dateText}
            </ShrinkingText>
            {hasMore && (
              <View style={[styles.view, { backgroundColor: BACKGROUND.CARD }]}>
                <ShrinkingText minimumFontScale={0.82} style={[styles.viewText, { color: TEXT.QUATERNARY }]}>
                  {t('home:dailyGuideEntry.view')}
                </ShrinkingText>
                <ChevronRight size={16} color={TEXT.QUATERNARY} />
              </View>
            )}
          </View>
          {/* The pillars take the whole width: in some languages they are long. */}
          {meta.ganZhiText ? (
            <ShrinkingText minimumFontScale={0.78} style={[styles.ganZhi, { color: PAPER_TEXT }]}>
              {meta.ganZhiText}
            </ShrinkingText>
          ) : null}
        </View>
      </View>
    </View>
  );
}

/** Old days go once in each run of the app, when it has nothing better to do. */
function useTidyStore(): void {
  // Runs once for each mount; `isTidied` carries the memory from one mount to the next.
  useEffect(() => {
    if (isTidied) return;
    // The returned value is the clean-up of the effect. A section that goes away before the task
    // has run leaves the flag false, so the next mount plans it again.
    return scheduleIdleTask(
      () => {
        // Set before the work starts, so that a second mount doesn't begin it again meanwhile. If
        // the removal fails, it is therefore not repeated until the app is started anew.
        isTidied = true;
        // The text is the label under which `attempt` gets the task, and nothing here waits for
        // the result.
        void attempt('Failed to remove old guidance:', forgetOldGuidance);
      },
      { delayMs: TIDY_AFTER_MS },
    );
  }, []);
}

const TIDY_AFTER_MS = 10_000;
/**
 * Lives in the module and not in a ref, which would be lost with the component. It is declared
 * below its use, but effects run only after the module has loaded.
 */
let isTidied = false;

/**
 * Some numbers belong together. `fade` must begin at the 40% where `plain` ends, or a gap or an
 * overlap shows. The calendar button is 44 points wide and 8 from the edge, so it covers the outer
 * 52 points of the top row, and its `hitSlop` adds 4 more; a wider badge would run below it.
 * `overflow` cuts the picture at the round corners.
 */
const styles = StyleSheet.create({
  pressed: { opacity: 0.85 },
  card: {
    minHeight: DAILY_CARD_HEIGHT,
    justifyContent: 'space-between',
    gap: SPACE.S,
    padding: SPACE.M,
    borderRadius: RADIUS.CONTROL,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  picture: { opacity: 0.7 },
  plain: { position: 'absolute', top: 0, bottom: 0, left: 0, width: '40%' },
  fade: { position: 'absolute', top: 0, bottom: 0, left: '40%', width: '18%' },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: SPACE.XS,
    // Clear of the calendar button.
    maxWidth: '78%',
    paddingHorizontal: SPACE.S + 2,
    paddingVertical: 3,
    borderRadius: RADIUS.PILL,
  },
  badgeText: { flexShrink: 1, fontSize: 13, lineHeight: 18, fontWeight: '600' },
  wisdom: { fontFamily: SERIF_BOLD, fontSize: 21, lineHeight: 30 },
  reason: { maxWidth: '88%' },
  message: { fontFamily: SERIF_REGULAR, fontSize: 13, lineHeight: 18 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: SPACE.XS },
  dayBox: { width: 60, height: 52, justifyContent: 'center' },
  day: { fontFamily: SERIF_BOLD, fontSize: 44, lineHeight: 52, fontVariant: ['tabular-nums'] },
  date: { flex: 1 },
  dateLine: { flexDirection: 'row', alignItems: 'center', gap: SPACE.XS },
  dateText: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '600', fontVariant: ['tabular-nums'] },
  ganZhi: { fontSize: 12, lineHeight: 18 },
  view: {
    flexDirection: 'row',
    alignItems: 'center',
    maxWidth: '45%',
    paddingLeft: SPACE.S + 2,
    paddingRight: 6,
    paddingVertical: 5,
    borderRadius: RADIUS.PILL,
  },
  viewText: { flexShrink: 1, fontSize: 13, lineHeight: 18, fontWeight: '600' },
  calendar: {
    position: 'absolute',
    top: 8,
    right: 8,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
