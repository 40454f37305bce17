/*
 * Brings the almanac's state, data and views together on one page. `useCalendarState` holds date,
 * mode and open state, and `useAlmanacData` takes date and mode and gives the day model, the month
 * cells and the holiday region. Header, month cells and drawer send a chosen date to
 * `calendar.selectDate`, swipes go to `calendar.turn`, and the new date comes back down to all of
 * them on the next draw. The page stands alone as a screen or sits in a fullscreen window; only
 * the drawer's open state is kept here.
 */
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import { useState } from 'react';
import { ImageBackground, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { LanguageEnum } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import AppModal from '@/ui/overlay/AppModal';
import { BACKGROUNDS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import { AlmanacHolidayRegionSelect } from './AlmanacHolidayRegionSelect';
import { AlmanacHeader } from './calendar/AlmanacHeader';
import { AlmanacScroller } from './calendar/AlmanacScroller';
import { useCalendarState, type CalendarStateProps } from './calendar/useCalendarState';
import { useAlmanacData, type AlmanacDataProps } from './data/useAlmanacData';
import { AlmanacDayView } from './day/AlmanacDayView';
import { AlmanacDateDrawer } from './drawer/AlmanacDateDrawer';
import { formatAlmanacDateKey } from './engine';
import { AlmanacMonthView } from './month/AlmanacMonthView';
import { useAlmanacText } from './useAlmanacText';
import { ALL_SECTIONS, type AlmanacVisibleSections } from './visibleSections';

/**
 * Extends the props of both hooks, so that whatever the component doesn't take out for itself can
 * be handed to each of them as one object.
 */
interface AlmanacCalendarProps extends CalendarStateProps, AlmanacDataProps {
  /** A window that brings its own button, or the body of a screen. */
  presentation?: 'modal' | 'screen';
  /** Takes over the closing. */
  onRequestClose?: () => void;
  /** Has no effect: the almanac speaks the language of the app. */
  locale?: LanguageEnum;
  /** Without a section it is shown. */
  visibleSections?: Partial<AlmanacVisibleSections>;
  /** Of the button that opens the window. */
  disabled?: boolean;
}

/** The almanac of the reader's culture, day by day or month by month. */
export function AlmanacCalendar({
  presentation = 'modal',
  onRequestClose,
  visibleSections,
  disabled = false,
  ...props
}: AlmanacCalendarProps) {
  const { language } = useTranslation();
  const { text } = useAlmanacText(language);
  const { colors } = useTheme();
  const insets = useSafeAreaInsets();
  const calendar = useCalendarState(props);
  const { date, mode, isOpen } = calendar;
  const isScreen = presentation === 'screen';
  // Needs date and mode, so it comes after the calendar state. A screen counts as visible even
  // though its `isOpen` begins as false by default; a window counts only while it is open.
  const data = useAlmanacData({ language, date, mode, isOnScreen: isScreen || isOpen }, props);
  const sections = { ...ALL_SECTIONS, ...visibleSections };

  // The check below sets state while drawing. It can't loop, because it asks for an open drawer
  // and closes it, so the next pass skips it.
  const [isDrawerOpen, setIsDrawerOpen] = useState(false);
  // A calendar that opens again begins without the drawer.
  if (isDrawerOpen && !isScreen && !isOpen) setIsDrawerOpen(false);
  const closeDrawer = () => setIsDrawerOpen(false);
  // Takes away one layer at a time: an open drawer first, and only the next call leaves the
  // almanac. The header's button and the window's own close request both come through here, so
  // they behave alike.
  const close = () => {
    if (isDrawerOpen) closeDrawer();
    else if (onRequestClose) onRequestClose();
    else calendar.requestOpen(false);
  };

  // Built once for both presentations. The scroller has the mode as its key, so a change between
  // day and month mounts a new one with fresh measurements, while a change of date keeps it and
  // only passes another `page`.
  const page = (
    <ImageBackground
      source={BACKGROUNDS.ALMANAC_BG}
      resizeMode="repeat"
      // In place of the size of a single tile. Percentages would leave out the insets on phones.
      imageStyle={styles.paper}
      style={[styles.page, { paddingTop: insets.top, paddingBottom: insets.bottom }]}
    >
      <AlmanacHeader
        date={date}
        mode={mode}
        language={language}
        onClose={close}
        onSelectMode={calendar.selectMode}
        onSelectDate={calendar.selectDate}
        onOpenDrawer={() => setIsDrawerOpen(true)}
      />
      {language === 'zh_tw' && (
        <View style={[styles.region, { top: insets.top + 14 }]}>
          <AlmanacHolidayRegionSelect value={data.region} onChange={data.changeRegion} locale={language} />
        </View>
      )}
      <AlmanacScroller key={mode} page={formatAlmanacDateKey(date)} onTurn={calendar.turn}>
        {(minimumHeight) =>
          mode === 'day' ? (
            <AlmanacDayView
              model={data.model}
              locale={language}
              minimumHeight={minimumHeight}
              visibleSections={sections}
            />
          ) : (
            <AlmanacMonthView
              cells={data.cells}
              value={date}
              selectedModel={data.model}
              locale={language}
              visibleSections={sections}
              onSelect={calendar.selectDate}
            />
          )
        }
      </AlmanacScroller>
      <AlmanacDateDrawer
        visible={isDrawerOpen}
        value={date}
        locale={language}
        onRequestClose={closeDrawer}
        onConfirm={calendar.selectDate}
      />
    </ImageBackground>
  );

  if (isScreen) return page;
  // A caller who gives `open` decides when the window shows, so the button is drawn only when
  // `open` is left out.
  return (
    <>
      {props.open === undefined && (
        <NativePressable
          accessibilityLabel={text('actions.open')}
          disabled={disabled}
          onPress={() => calendar.requestOpen(true)}
          style={styles.trigger}
        >
          <CalendarDays size={24} color={colors.TEXT.QUATERNARY} />
        </NativePressable>
      )}
      <AppModal
        visible={isOpen}
        variant="fullscreen"
        transparent={false}
        backdropVisible={false}
        animationType="slide"
        onRequestClose={close}
        contentStyle={styles.window}
      >
        {page}
      </AppModal>
    </>
  );
}

const PAPER_TILE = '#FCF8F3';

/**
 * The region select lies over the header instead of in its row. Its 30 points of height, 14 below
 * the inset, sit in the middle of the header's least height of 58: 14 + 30 + 14.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: PAPER_TILE },
  paper: { width: 'auto', height: 'auto' },
  window: { backgroundColor: PAPER_TILE },
  region: { position: 'absolute', right: 96 },
  trigger: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
