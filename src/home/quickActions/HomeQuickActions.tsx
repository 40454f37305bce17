/*
 * Turns the configured quick actions into one row or a grid of tappable cells. The list is
 * filtered, translated and sorted at each render, then split into rows by the width, language and
 * font scale. A press goes to the opener, which is given the check for the minimum app version.
 * While it reports an id as opening, that cell shows a spinner and none of the cells can be
 * pressed.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { AppImage } from '@/ui/media/AppImage';
import { AI_ICONS } from '@/ui/theme/Images';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { getLocalizedHomeQuickActionText, resolveHomeQuickAction } from '../featureConfig/homeQuickActions';
import { useMinimumAppVersionGuard } from '../useMinimumAppVersionGuard';
import { actionRows } from './actionRows';
import { useOpenQuickAction } from './useOpenQuickAction';
import { useQuickActions } from './useQuickActions';

/** Until the row has been measured: the margins beside it. */
const MARGINS = 30;

/** What people come for most, one tap away: a conversation with a specialist, or the matches. */
export function HomeQuickActions() {
  const { language } = useTranslation();
  const { BORDER, THEME } = useTheme().colors;
  const window = useWindowDimensions();
  // Stays undefined until the first layout, so the first render reckons with the window: 390 wide
  // gives 390 - 30 = 360. Later layouts, such as after a rotation, replace the measured value.
  const [measured, setMeasured] = useState<number>();
  // Has to come before the opener, which takes the check. The dialog that belongs to it is
  // rendered below the rows, so both must come from the same call.
  const { canOpenForMinimumAppVersion, minimumAppVersionDialog } = useMinimumAppVersionGuard();
  const { openingId, openAction } = useOpenQuickAction(canOpenForMinimumAppVersion);
  // Sorting in place is harmless to the hook's own list, because the filters and the map have
  // already made new arrays. Ids 3, 1, 2 come out as 1, 2, 3.
  const actions = useQuickActions()
    .filter(resolveHomeQuickAction)
    .map((action) => ({ ...action, text: getLocalizedHomeQuickActionText(action.title, language) }))
    .filter(({ text }) => text !== '')
    .sort((a, b) => a.id - b.id);
  // Must stay below the hooks, since React needs the same hooks in the same order at each render.
  if (actions.length === 0) return null;

  const width = measured ?? window.width - MARGINS;
  const { rows, columns } = actionRows(actions, { width, language, fontScale: window.fontScale });
  // A grid gets a frame and full lines between its cells. A single row has neither, only short
  // dividers.
  const isGrid = rows.length > 1;
  return (
    <View onLayout={({ nativeEvent }) => setMeasured(nativeEvent.layout.width)}>
      <View style={isGrid && [styles.frame, { borderColor: BORDER.PRIMARY }]}>
        {rows.map((row, rowIndex) => (
          <View key={rowIndex} style={styles.row}>
            {row.map((action, index) => {
              // Measured against the row's own length, not the number of columns: with 2 cells in
              // a last row of 3 columns, the second has no neighbour and gets no line on its
              // right.
              const hasNeighbour = index < row.length - 1;
              // Each inner line is drawn by one cell only, as its right or top border, so that
              // none is doubled. The outer edge is left to the frame.
              const lines = {
                borderColor: BORDER.PRIMARY,
                borderRightWidth: hasNeighbour ? LINE : 0,
                borderTopWidth: rowIndex > 0 ? LINE : 0,
              };
              // The index keeps keys distinct should an id occur twice in a row. The width follows
              // the columns, so with 3 of them a cell takes a third even in a shorter row and
              // stays aligned with those above.
              return (
                <View key={`${action.id}:${index}`} style={[{ width: `${100 / columns}%` }, isGrid && lines]}>
                  <ActionCell
                    title={action.text}
                    icon={action.url}
                    isOpening={action.id === openingId}
                    isDisabled={openingId !== undefined}
                    isTall={isGrid}
                    onPress={() => openAction(action)}
                  />
                  {!isGrid && hasNeighbour && (
                    <View style={[styles.divider, { backgroundColor: THEME.PRIMARY }]} />
                  )}
                </View>
              );
            })}
          </View>
        ))}
      </View>
      {minimumAppVersionDialog}
    </View>
  );
}

interface ActionCellProps {
  title: string;
  /** An address; may be empty. */
  icon: string;
  /**
   * This cell's own action is being opened.
   */
  isOpening: boolean;
  /**
   * Some action is being opened, not necessarily this one.
   */
  isDisabled: boolean;
  isTall: boolean;
  onPress: () => void;
}

function ActionCell({ title, icon, isOpening, isDisabled, isTall, onPress }: ActionCellProps) {
  const { ACTIVITY_INDICATOR } = useTheme().colors;
  // Holds the address that failed rather than a flag, so a new address gets a try of its own. If
  // the fallback picture fails too, the same address is stored again and nothing changes.
  const [failedIcon, setFailedIcon] = useState('');
  const isMissing = !icon || icon === failedIcon;
  return (
    <NativePressable
      accessibilityLabel={title}
      accessibilityState={{ busy: isOpening }}
      disabled={isDisabled}
      disabledOpacity={0.72}
      onPress={onPress}
      style={[styles.cell, isTall && styles.tallCell]}
    >
      <View style={styles.icon}>
        <AppImage
          source={isMissing ? AI_ICONS.BAGUA : icon}
          contentFit="contain"
          onError={() => setFailedIcon(icon)}
          style={StyleSheet.absoluteFill}
        />
        {isOpening && (
          <View style={styles.veil}>
            <ActivityIndicator size="small" color={ACTIVITY_INDICATOR.PRIMARY} />
          </View>
        )}
      </View>
      <Typography variant="b1" color="QUATERNARY" style={styles.title}>
        {title}
      </Typography>
    </NativePressable>
  );
}

/**
 * Must stand above the styles, which read it as the module loads. The component above reads it
 * only when it renders.
 */
const LINE = 0.75;

/**
 * The row stretches its cells to the height of the tallest, and `flexGrow` lets the pressable fill
 * that height, so a tile with a short title can be tapped over its full area.
 */
const styles = StyleSheet.create({
  frame: { borderWidth: LINE, borderRadius: RADIUS.CONTROL, marginVertical: SPACE.S },
  row: { flexDirection: 'row' },
  divider: { position: 'absolute', right: 0, top: 8, bottom: 8, width: StyleSheet.hairlineWidth },
  cell: {
    flexGrow: 1,
    minHeight: 76,
    alignItems: 'center',
    gap: SPACE.XS,
    paddingVertical: SPACE.XS,
    paddingHorizontal: SPACE.XS,
  },
  tallCell: { paddingVertical: SPACE.M },
  icon: { width: 48, height: 40 },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.72)',
  },
  title: { textAlign: 'center' },
});
