/*
 * Draws the day's two lists of activities as columns, with whatever the caller passes as children
 * between them. Each list is prepared once as label, colour and items, and both the columns and
 * the dialog draw from that, so the two can't disagree. A column decides by its own length whether
 * it is cut and can be pressed. The open state belongs to `Activities`, and a press on either
 * column opens the same dialog with both lists in full.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { AlmanacText } from '../../almanacText';
import type { AlmanacDayModel } from '../../engine';
import type { AlmanacVisibleSections } from '../../visibleSections';
import { Badge } from '../parts/Badge';
import { DetailDialog } from '../parts/DetailDialog';
import { Rule } from '../parts/Table';
import { listText, tabooNames, unbroken } from '../../termNames';

/**
 * Counted for each column by itself. Ten entries still stand in full; the eleventh brings the
 * ellipsis and the press.
 */
const MOST_ITEMS = 10;

interface ActivitiesProps {
  model: AlmanacDayModel;
  texts: AlmanacText;
  sections: AlmanacVisibleSections;
  /** Stands between the columns. */
  children: ReactNode;
}

/** What suits the day on the left, what doesn't on the right. A dialog has the whole of long lists. */
export function Activities({ model, texts, sections, children }: ActivitiesProps) {
  const { STATUS } = useTheme().colors;
  const { text } = texts;
  const [isDialogOpen, setIsDialogOpen] = useState(false);
  // With the section hidden the children stand alone, without columns, rules or dialog. This
  // return has to stay below the hooks, as their number must not change between renderings.
  if (!sections.recommendations) return children;

  const recommended = {
    label: text('luck.recommend'),
    color: STATUS.SUCCESS,
    items: tabooNames(model.recommends, texts),
  };
  const avoided = { label: text('luck.avoid'), color: STATUS.ERROR, items: tabooNames(model.avoids, texts) };
  // What both columns share; it is spread into each of them next to its own list.
  const column = { empty: text('ui.empty'), onPress: () => setIsDialogOpen(true) };
  // Children may be false, and then the middle and its second rule fall away. The left column
  // takes up the free width in that case. The right one does so only if the hours are hidden too,
  // and otherwise keeps its narrow width.
  return (
    <View style={styles.row}>
      <ActivityColumn {...recommended} {...column} isWide={!children} />
      <Rule isVertical />
      {children && (
        <>
          <View style={styles.middle}>{children}</View>
          <Rule isVertical />
        </>
      )}
      <ActivityColumn {...avoided} {...column} isWide={!children && !sections.hourLuck} />
      <DetailDialog
        visible={isDialogOpen}
        title={`${recommended.label} / ${avoided.label}`}
        onClose={() => setIsDialogOpen(false)}
      >
        {[recommended, avoided].map(({ label, color, items }) => (
          <View key={label} style={styles.entry}>
            <Badge label={label} color={color} />
            <Typography variant="b1" color="PRIMARY" style={styles.list}>
              {listText(items.map(unbroken), texts)}
            </Typography>
          </View>
        ))}
      </DetailDialog>
    </View>
  );
}

interface ActivityColumnProps {
  label: string;
  color: string;
  items: readonly string[];
  empty: string;
  isWide: boolean;
  onPress: () => void;
}

function ActivityColumn({ label, color, items, empty, isWide, onPress }: ActivityColumnProps) {
  const style = [styles.column, isWide ? styles.wide : styles.narrow];
  const hasMore = items.length > MOST_ITEMS;
  // Eleven items become eleven lines: the first ten and the ellipsis. No items give an empty
  // string, for which the column shows `empty` instead.
  const shown = (hasMore ? [...items.slice(0, MOST_ITEMS), '…'] : items).join('\n');
  const content = (
    <>
      <Badge label={label} color={color} />
      <Typography color="PRIMARY" style={styles.items}>
        {shown || empty}
      </Typography>
    </>
  );
  // A column that hides nothing stays a plain view, so that it isn't announced as a button. The
  // pressable one has the same content and style, and gives its shortened list as the
  // accessibility value.
  if (!hasMore) return <View style={style}>{content}</View>;
  return (
    <NativePressable
      accessibilityLabel={label}
      accessibilityValue={{ text: shown }}
      onPress={onPress}
      style={style}
    >
      {content}
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexGrow: 1 },
  middle: { flex: 1 },
  column: { alignItems: 'center', gap: SPACE.S, paddingVertical: SPACE.M },
  narrow: { width: 58 },
  wide: { flex: 1 },
  items: { fontSize: 13, lineHeight: 21, textAlign: 'center' },
  entry: { flexDirection: 'row', alignItems: 'flex-start', gap: SPACE.M },
  list: { flex: 1, paddingVertical: 2 },
});
