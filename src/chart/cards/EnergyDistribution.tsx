/*
 * Draws a row of upright energy bars with a hint and explanatory lines, and opens a dialog with
 * the sources of the bar that was tapped. `energyBars` joins shares and sources into bars;
 * colours, labels, icon and titles come from the caller, so the component knows nothing of the
 * particular energies. A tap stores the bar and opens the dialog, which then reads its title,
 * colour and sources from that stored bar.
 */
import { useState, type ComponentType } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { PAGE_NAME, type TrackingEvent } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { energyBars, type EnergyBar } from './energyBars';
import { EnergySourceDialog, type SourceTextProps } from './EnergySourceDialog';
import { KnowledgeBox } from './KnowledgeBox';
import { ProgressBarCustom } from './ProgressBar';
import type { TermIconProps } from './TermIcon';

/**
 * The callbacks are called while rendering, so they should be plain lookups without side effects.
 */
interface EnergyDistributionProps {
  /**
   * Typed by the parameters of `energyBars`, so a change to its input reaches the callers of this
   * component without a second declaration.
   */
  shares?: Parameters<typeof energyBars>[0];
  sources?: Parameters<typeof energyBars>[1];
  /** The back end's word on it. */
  lines?: readonly string[];
  /**
   * Must cope with undefined, because the dialog's colour is worked out even before a bar has been
   * tapped.
   */
  colorOf: (name: string | undefined) => string;
  /**
   * A label may contain line breaks for the drawing; they are removed where it is read out.
   */
  labelOf: (name: string) => string;
  Icon: ComponentType<TermIconProps>;
  /** Group of the dialog's titles, by name. */
  titles: string;
  /** A bar was tapped. */
  event: TrackingEvent;
  /** More bars than fit can be pulled aside. */
  scrolls?: boolean;
  /** How the sources' texts are drawn, beside their size. */
  sourceText?: (color: string) => SourceTextProps;
}

/** A standing bar for each energy of the chart. A tap on one tells where it comes from. */
export function EnergyDistribution({
  shares,
  sources,
  lines,
  colorOf,
  labelOf,
  Icon,
  titles,
  event,
  scrolls = false,
  sourceText,
}: EnergyDistributionProps) {
  const { getTranslation } = useTranslation();
  const { trackEvent } = useEventTracking();
  // Holds the tapped bar itself, not its name. If new figures arrive while the dialog is open, it
  // goes on showing the bar as it was when tapped.
  const [selected, setSelected] = useState<EnergyBar>();
  // Kept apart from `selected`, so closing doesn't clear the bar and the dialog keeps its title
  // and sources while it disappears.
  const [isOpen, setIsOpen] = useState(false);
  const selectedColor = colorOf(selected?.name);

  // A bar has two measures: `share` is the percentage printed and read out, `height` is how far
  // the bar is filled. The progress bar takes a fraction, so a height of 50 becomes 0.5, which is
  // half of the 80 high track. `name` is the React key and must be unique among the bars.
  const bars = energyBars(shares, sources).map((bar) => {
    const color = colorOf(bar.name);
    const label = labelOf(bar.name);
    return (
      <NativePressable
        key={bar.name}
        accessibilityLabel={`${label.replaceAll('\n', '')} ${bar.share}%`}
        onPress={() => {
          trackEvent(event, { page: PAGE_NAME.AI_REPORTS_DASHBOARD });
          setSelected(bar);
          setIsOpen(true);
        }}
        style={styles.column}
      >
        <Text style={[styles.share, { color }]}>{bar.share}%</Text>
        <ProgressBarCustom
          vertical
          height={80}
          width={8}
          containerStyle={styles.track}
          progress={bar.height / 100}
          color={color}
        />
        <Icon element={bar.name} color={color} />
        <Text style={[styles.label, { color }]}>{label}</Text>
      </NativePressable>
    );
  });

  return (
    <>
      {scrolls ? (
        <NoScrollBarScrollView horizontal contentContainerStyle={styles.scrollingBars}>
          {bars}
        </NoScrollBarScrollView>
      ) : (
        <View style={styles.bars}>{bars}</View>
      )}
      <Text style={styles.hint}>{getTranslation('dashboard:wuxing.tips')}</Text>
      <KnowledgeBox lines={lines} />
      <EnergySourceDialog
        visible={isOpen}
        onClose={() => setIsOpen(false)}
        title={selected ? getTranslation(`${titles}.${selected.name}`) : ''}
        color={selectedColor}
        icon={<Icon element={selected?.name} color={selectedColor} />}
        sources={selected?.sources}
        textProps={{ style: sourceTextSize, ...sourceText?.(selectedColor) }}
      />
    </>
  );
}

/**
 * `flexGrow: 1` lets the scrolling row fill the full width when the bars are few, so
 * `space-between` can spread them; with more bars it grows beyond the width and scrolls.
 */
const styles = StyleSheet.create({
  bars: { flexDirection: 'row', justifyContent: 'space-around' },
  scrollingBars: { flexGrow: 1, justifyContent: 'space-between', gap: 8 },
  column: { alignItems: 'center', gap: 6, minWidth: 36 },
  share: { fontSize: 12, lineHeight: 16 },
  track: { borderRadius: 8, backgroundColor: '#f1e7da' },
  label: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  hint: { fontSize: 10, lineHeight: 17, textAlign: 'center', color: '#9CA3AF', marginVertical: 8 },
});

/**
 * The default text size in the dialog. What `sourceText` returns is spread after it, so a `style`
 * given there would replace this one as a whole rather than merge with it.
 */
const sourceTextSize = { text: { fontSize: 14, lineHeight: 20 } };
