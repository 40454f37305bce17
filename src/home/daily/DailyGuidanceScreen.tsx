/*
 * Shows today and the two days on either side in a strip and a pager, with a button that takes the
 * selected day to the chat. `today` gives the dates, and together with `chosen` it gives
 * `selected`, on which the profile, the answers, the analytics and the button depend. A press on
 * the strip moves the pager, which reports the page it reached, and that report sets `chosen`.
 * When midnight shifts the dates, the pager is built anew at the page that was open.
 */
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { addAlmanacDays, formatAlmanacDateKey, isSameAlmanacDate } from '@/almanac/engine/date';
import { useFirebaseCoreView } from '@/analytics/useFirebaseCoreView';
import { useAuth } from '@/auth/useAuth';
import { scheduleAfterInteractions } from '@/core/util/taskScheduler';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import ScreenHeader from '@/ui/controls/ScreenHeader';
import Pager, { type PagerHandle } from '@/ui/paging/Pager';
import { COLUMN_WIDTH, RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { DailyGuidancePage } from './DailyGuidancePage';
import { buildDateMeta } from './dateMeta';
import { DayStrip } from './DayStrip';
import { useAskAboutDay } from './useAskAboutDay';
import { useDailyDays } from './useDailyDays';
import { useDailyProfile } from './useDailyProfile';
import { useDeviceToday } from './useDeviceToday';

const GROUND = '#FFFCF7';
/** Today stands in the middle. */
const OFFSETS = [-2, -1, 0, 1, 2];
/**
 * The index of the offset 0 in `OFFSETS`; the two must change together.
 */
const MIDDLE = 2;

/** What today has for the user, and the two days on either side. */
export function DailyGuidanceScreen() {
  const { language, getTranslation: t } = useTranslation();
  const { bottom, left, right } = useSafeAreaInsets();
  const today = useDeviceToday();
  // Takes only the first value of `today`, so midnight doesn't carry the user off to another day.
  const [chosen, setChosen] = useState(today);
  const pager = useRef<PagerHandle>(null);
  const areNeighboursDrawn = useAfterOpening();

  const signedIn = useAuth().userInfo?.id;
  const dates = OFFSETS.map((offset) => addAlmanacDays(today, offset));
  const units = { year: t('home:year'), month: t('home:month'), day: t('home:day') };
  const days = dates.map((date) => buildDateMeta(date, language, units));
  // Midnights may have moved the chosen day out of sight.
  const place = dates.findIndex((date) => isSameAlmanacDate(date, chosen));
  // Opened on 1 January, the dates begin at 30 December and the chosen 1st has place 2. On the 2nd
  // it has place 1. On the 4th they begin at the 2nd, the place is -1 and today is selected
  // instead.
  const selected = place < 0 ? today : chosen;
  // `isFailed` is about the profile and not about a day, so it is laid over the selected page
  // only; the others show their own state.
  const { profile, isFailed } = useDailyProfile(formatAlmanacDateKey(selected));
  // A profile without an owner, or no profile yet, falls back on the signed-in user, who may be
  // missing too.
  const userId = profile?.userId || signedIn;
  // Gives back a function from a date to its state, used for the selected day and again for each
  // page.
  const stateOf = useDailyDays({ profile, userId, language, dates, selected });

  const { status } = stateOf(selected);
  // Names person and day together, so the same day of another profile is another view.
  const key = `${profile?.id}:${formatAlmanacDateKey(selected)}`;
  // The last argument holds the view back until there is guidance to see.
  useFirebaseCoreView('daily_guidance_view', key, status === 'success');
  const ask = useAskAboutDay({ profile, date: selected, isUnavailable: status === 'unavailable' });

  // The strip normally goes through the pager, so that page and selection move together; it sets
  // the day itself only when there is no pager to ask. The `!` holds because `days` is made from
  // `dates` one by one. The pages themselves are always there, and only their content waits, so
  // the pager has its five places from the start.
  return (
    <View style={[styles.screen, { paddingBottom: bottom, paddingLeft: left, paddingRight: right }]}>
      <ScreenHeader
        title={t('home:dailyGuidance.title')}
        allowTitleWrap
        backgroundColor="transparent"
        containerStyle={styles.header}
        right={<AskButton isMuted={status === 'unavailable'} onPress={ask} />}
      />
      <View style={styles.column}>
        <DayStrip
          days={days}
          today={today}
          selected={selected}
          onSelect={(index) => (pager.current ? pager.current.setPage(index) : setChosen(dates[index]!))}
        />
        {/* A new day shifts the pages: they begin anew, at the one that was open. */}
        <Pager
          key={days[0]?.dateKey}
          ref={pager}
          initialPage={place < 0 ? MIDDLE : place}
          onPageSelected={(index) => setChosen(dates[index] ?? today)}
        >
          {days.map((meta) => (
            <View key={meta.dateKey} style={styles.page}>
              {(areNeighboursDrawn || isSameAlmanacDate(meta.date, selected)) && (
                <DailyGuidancePage
                  state={
                    isFailed && isSameAlmanacDate(meta.date, selected)
                      ? { status: 'failed' }
                      : stateOf(meta.date)
                  }
                  meta={meta}
                  profile={profile}
                />
              )}
            </View>
          ))}
        </Pager>
      </View>
    </View>
  );
}

/**
 * `isMuted` changes the colours and what a screen reader says, but not the press. Passing
 * `disabled` instead would keep the user from learning the reason.
 */
function AskButton({ isMuted, onPress }: { isMuted: boolean; onPress: () => void }) {
  const { getTranslation: t } = useTranslation();
  const { BORDER, TEXT } = useTheme().colors;
  const label = t('home:dailyGuidance.askQuilmar');
  const color = isMuted ? TEXT.MEDIUM_GREY : TEXT.QUATERNARY;
  return (
    <NativePressable
      accessibilityLabel={label}
      // Pressed all the same, it says why.
      accessibilityState={{ disabled: isMuted }}
      hitSlop={8}
      onPress={onPress}
      style={[styles.ask, { borderColor: isMuted ? BORDER.SECONDARY : BORDER.INPUT }]}
    >
      <MessageCircle size={16} color={color} />
      <Text numberOfLines={1} maxFontSizeMultiplier={1.2} style={[styles.askText, { color }]}>
        {label}
      </Text>
    </NativePressable>
  );
}

/** The screen opens with one page; the others are drawn while the user reads. */
function useAfterOpening(): boolean {
  // Never goes back to false, so the pages that come with a new day are drawn at once.
  const [isOpen, setIsOpen] = useState(false);
  // What the scheduler returns becomes the clean-up of the effect, run when the screen goes away.
  useEffect(() => scheduleAfterInteractions(() => setIsOpen(true), { delayMs: 100 }), []);
  return isOpen;
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: GROUND },
  header: { borderBottomWidth: 0 },
  column: { flex: 1, width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center' },
  page: { flex: 1 },
  ask: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.XS,
    minHeight: 32,
    paddingHorizontal: 10,
    borderRadius: RADIUS.PILL,
    borderWidth: 1,
  },
  askText: { fontSize: 13, lineHeight: 18, fontWeight: '500' },
});
