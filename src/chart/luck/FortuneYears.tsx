/*
 * Holds the chosen periods of luck and lays out all that depends on them: the chart, the start of
 * luck, the strips to choose from, the signals of the chosen period and the relations among the
 * pillars. A press on a strip or on the today button sets a new selection; chart, strips and
 * relations follow it directly, while useLuckCycleContext provides the signals and reports a
 * state. The signals are drawn once that state is known, and ListState takes their place before.
 * Changes that can alter the chart's height are preceded by a call that holds the strips' place.
 */
import ChevronsDown from 'lucide-react-native/icons/chevrons-down';
import ChevronsUp from 'lucide-react-native/icons/chevrons-up';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { DaYunPeriod, JiaoYunTime, StartYunTime } from '@/bazi/utils';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import NativePressable from '@/ui/controls/NativePressable';
import { ListState } from '@/ui/loading/ListState';
import { Gradually } from '@/ui/paging/Gradually';
import { useHeldPlace } from '@/ui/paging/HoldingScrollView';
import { useTheme } from '@/ui/theme/ThemeContext';
import { joinLines } from '../cards/termTexts';
import type { ShowTip } from '../termTip';
import { BaziLuckPillars } from './BaziLuckPillars';
import { BaziNatalChart } from './BaziNatalChart';
import { CalendarTodayIcon } from './CalendarTodayIcon';
import { FourPillarsRelationsPanel } from './FourPillarsRelationsPanel';
import {
  chooseLuck,
  getLiuRiListFromLiuYue,
  getLiuShiListFromLiuRi,
  getLiuYueListFromLiuNian,
  hasMonths,
  initialLuck,
  luckChartOf,
  luckOfNow,
  type LuckEntry,
} from './luckChoice';
import type { LuckSelection } from './luckSelection';
import { ComprehensiveScoring } from './signals/ComprehensiveScoring';
import { PillarRelationsChanges } from './signals/PillarRelationsChanges';
import { ShenShaChanges } from './signals/ShenShaChanges';
import { TaiSuiInfo } from './signals/TaiSuiInfo';
import { TiaoHouChanges } from './signals/TiaoHouChanges';
import { WuXingEnergyChanges } from './signals/WuXingEnergyChanges';
import { useLuckCycleContext } from './useLuckCycleContext';

interface FortuneYearsProps {
  daYunLiuNianList: readonly DaYunPeriod[];
  details: Profile;
  startYunTime?: StartYunTime;
  jiaoYunTime?: JiaoYunTime;
  onChangeTipProps: ShowTip;
}

/** A way through the luck of a life, from its decades down to the hours of a day, with what each period brings. */
export function FortuneYears({
  daYunLiuNianList,
  details,
  startYunTime,
  jiaoYunTime,
  onChangeTipProps,
}: FortuneYearsProps) {
  // The page makes a new browser for new lists.
  const [decades] = useState(daYunLiuNianList);
  // The function runs on the first render alone, so the current year decides where the browser
  // opens and a later render never resets the choice.
  const [selection, setSelection] = useState(() => initialLuck(decades, new Date().getFullYear()));
  const [openContent, setOpenContent] = useState(true);
  // The hook returns a selection of its own, named told here. The signal parts take it together
  // with the context from the same call; chart, strips and relations use the local selection
  // instead.
  const { state, context, selection: told, reload } = useLuckCycleContext(details, selection);
  const lists = useLowerLists(details, selection, startYunTime);

  // The chart above the strips is as high as the luck in it needs.
  const { part: strips, hold: holdStrips } = useHeldPlace();
  // An entry names the chosen period, and chooseLuck works out the whole selection from it. When
  // it hands back the very same object, nothing was changed, and the press serves as another try
  // if loading had failed. The comparison is by identity, so chooseLuck must not return a mere
  // copy in that case.
  const handleSelect = (...entry: LuckEntry) => {
    const chosen = chooseLuck(selection, entry, startYunTime);
    if (chosen !== selection) {
      // Has to come before the state changes, while the old layout is still on the screen.
      // Afterwards the chart may already have a different height and the strips would have moved.
      holdStrips();
      setSelection(chosen);
    } else if (state === 'failed') reload();
  };
  // Takes the whole selection from the present moment, read at the press and not at the first
  // render.
  const handleClickToday = () => {
    const found = luckOfNow(decades, luckChartOf(details), new Date());
    // Without a period for the present moment the selection stays as it is, and so does the page.
    if (!found) return;
    holdStrips();
    setSelection(found);
  };
  /** The toggle stands between the chart and the strips, and keeps its place with them. */
  const toggleContent = () => {
    holdStrips();
    setOpenContent(!openContent);
  };

  // Start, strips and signals need both a chosen decade and the start time; chart, toggle and
  // relations are drawn without them. Testing this constant also tells TypeScript that
  // startYunTime is set, as LuckStart requires.
  const hasLuck = selection.selectedDaYun && startYunTime;
  return (
    <Gradually>
      <BaziNatalChart
        {...selection}
        details={details}
        startYunTime={startYunTime}
        openContent={openContent}
        onChangeTipProps={onChangeTipProps}
      />
      <ContentToggle isOpen={openContent} onToggle={toggleContent} />
      {hasLuck && (
        <LuckStart startYunTime={startYunTime} jiaoYunTime={jiaoYunTime} onToday={handleClickToday} />
      )}
      {hasLuck && (
        <View ref={strips}>
          <BaziLuckPillars
            {...selection}
            {...lists}
            daYunLiuNianList={decades}
            startYunTime={startYunTime}
            onSelect={handleSelect}
          />
        </View>
      )}
      {hasLuck && state !== 'known' && <ListState isSmall state={state} onRetry={reload} />}
      {hasLuck && state === 'known' && (
        <>
          <ComprehensiveScoring fortunesSignals={context.currentNode?.运势信号} />
          <WuXingEnergyChanges details={details} fortunesSignals={context.currentNode?.运势信号} />
          <TaiSuiInfo
            details={details}
            selectedLiuNian={told.selectedLiuNian}
            liuNianNode={context.liuNianNode}
          />
          <ShenShaChanges {...told} context={context} />
          <PillarRelationsChanges {...told} context={context} details={details} />
          <TiaoHouChanges {...told} context={context} />
        </>
      )}
      <FourPillarsRelationsPanel {...selection} details={details} startYunTime={startYunTime} />
    </Gradually>
  );
}

/** The months, days and hours that the choice opens. Each list stays until something above it is chosen. */
function useLowerLists(
  details: Profile,
  { selectedDaYun, selectedLiuNian, selectedLiuYue, selectedLiuRi }: LuckSelection,
  startYunTime?: StartYunTime,
) {
  const chart = luckChartOf(details);
  // The way to today leads through months also where nobody is asked to choose one.
  const isOpen = hasMonths(selectedDaYun, startYunTime) || Boolean(selectedLiuYue);
  // Months need a chosen year besides being open. An empty list stands for a level that is not
  // open.
  const liuYueList = selectedLiuNian && isOpen ? getLiuYueListFromLiuNian(chart, selectedLiuNian) : [];
  const liuRiList =
    selectedLiuNian && selectedLiuYue ? getLiuRiListFromLiuYue(chart, selectedLiuNian, selectedLiuYue) : [];
  // Hours need the year, the month and the day. With a year and a month chosen but no day, the
  // months and days are filled and this list is empty.
  const liuShiList =
    selectedLiuNian && selectedLiuYue && selectedLiuRi
      ? getLiuShiListFromLiuRi(chart, selectedLiuNian, selectedLiuYue, selectedLiuRi)
      : [];
  // The names match the props of BaziLuckPillars, into which the object is spread.
  return { liuYueList, liuRiList, liuShiList };
}

/**
 * Keeps no state of its own: the parent holds isOpen, since the chart needs it too.
 */
function ContentToggle({ isOpen, onToggle }: { isOpen: boolean; onToggle: () => void }) {
  const { getTranslation } = useTranslation();
  const { TEXT } = useTheme().colors;
  const Chevrons = isOpen ? ChevronsUp : ChevronsDown;
  const color = { color: TEXT.QUATERNARY };
  return (
    <View style={styles.toggleRow}>
      <Text numberOfLines={1} ellipsizeMode="tail" style={[styles.small, styles.contentTitle, color]}>
        {getTranslation('dashboard:contentManage.content')}
      </Text>
      <NativePressable
        accessibilityState={{ expanded: isOpen }}
        hitSlop={12}
        onPress={onToggle}
        style={styles.toggle}
      >
        <Text style={[styles.small, color]}>
          {getTranslation(`dashboard:contentManage.${isOpen ? 'collapse' : 'expand'}`)}
        </Text>
        <Chevrons size={14} color={TEXT.QUATERNARY} />
      </NativePressable>
    </View>
  );
}

interface LuckStartProps {
  startYunTime: StartYunTime;
  jiaoYunTime?: JiaoYunTime;
  onToday: () => void;
}

/** When luck begins, and when one decade gives way to the next. */
function LuckStart({ startYunTime, jiaoYunTime, onToday }: LuckStartProps) {
  const { getTranslation } = useTranslation();
  const { TEXT } = useTheme().colors;
  // Translations can contain line breaks; joinLines is applied to every piece, so also to the
  // terms that are put into a sentence.
  const text = (key: string, values?: Record<string, string | number>) =>
    joinLines(getTranslation(key, values));
  // A missing name gives an empty string. Without this check the key would end in "undefined"
  // whenever jiaoYunTime is absent; so the second line is still drawn, with blanks in place of the
  // terms.
  const term = (table: string, name: string | undefined) => (name ? text(`${table}${name}`) : '');
  const { year, month, day, hour } = startYunTime;
  const lines = [
    `${text('dashboard:dayun.qiyun.title')}: ${text('dashboard:dayun.qiyun.subtitle', { year, month, day, hour })}`,
    `${text('dashboard:dayun.jiaoyun.title')}: ${text('dashboard:dayun.jiaoyun.subtitle', {
      yearGan1: term('global:bazi.tiangan.', jiaoYunTime?.yearGan1),
      yearGan2: term('global:bazi.tiangan.', jiaoYunTime?.yearGan2),
      termName: term('dashboard:jieqi.', jiaoYunTime?.termName),
      days: jiaoYunTime?.days ?? '',
    })}`,
  ];
  return (
    <View style={styles.luckStart}>
      <View style={styles.lines}>
        {lines.map((line) => (
          <Text key={line} style={[styles.small, { color: TEXT.QUATERNARY }]}>
            {line}
          </Text>
        ))}
      </View>
      <NativePressable hitSlop={8} onPress={onToday}>
        <CalendarTodayIcon />
      </NativePressable>
    </View>
  );
}

/**
 * The text lines take the room that the today button leaves, so long sentences wrap instead of
 * pushing it out of the row.
 */
const styles = StyleSheet.create({
  toggleRow: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
  contentTitle: { flex: 1 },
  toggle: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  small: { fontSize: 12, lineHeight: 18 },
  luckStart: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
  lines: { flex: 1 },
});
