/*
 * Shows a titled list of entries, and shortens it when it is long. PreviewColumn chooses between a
 * plain group and a pressable preview that opens a dialog with the full list; EntryGroup does the
 * drawing in both cases and can also be used alone. Whether the dialog is open is the single piece
 * of state, and it belongs to the column.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { AlmanacText } from '../../almanacText';
import { DetailDialog } from '../parts/DetailDialog';
import type { Entry } from './guidanceEntries';

/**
 * The guidance panel cuts its mixed activities to the same number, so a change here alters that
 * list too.
 */
export const MOST_ENTRIES = 3;

interface PreviewColumnProps {
  label: string;
  tone: 'success' | 'destructive';
  entries: readonly Entry[];
  emptyText: string;
  texts: AlmanacText;
}

/** The first entries of a list. Where there are more, a press shows them all. */
export function PreviewColumn({ label, tone, entries, emptyText, texts: { text } }: PreviewColumnProps) {
  const { STATUS } = useTheme().colors;
  // Must stay above the early return. The list may grow past the limit while the column is
  // mounted, and React needs the same hooks in the same order on each render.
  const [isOpen, setIsOpen] = useState(false);
  const color = tone === 'success' ? STATUS.SUCCESS : STATUS.ERROR;
  // A list of exactly three still counts as short: it is shown whole and can't be pressed. An
  // empty one gets a made-up entry that holds the empty text, so the group needs no case of its
  // own for it.
  if (entries.length <= MOST_ENTRIES) {
    const shown = entries.length > 0 ? entries : [{ key: 'empty', title: emptyText }];
    return <EntryGroup label={label} color={color} entries={shown} />;
  }
  // With five entries the column shows three and an ellipsis, while the dialog below maps over the
  // full list and shows five.
  const preview = entries.slice(0, MOST_ENTRIES);
  // The label tells what a press does, so the value carries the previewed titles for a screen
  // reader. The dialog stands beside the pressable, not in it, so touches in the dialog are not
  // nested in the column's press.
  return (
    <>
      <NativePressable
        accessibilityLabel={text('actions.showAllActivities', { title: label })}
        accessibilityValue={{ text: preview.map(({ title }) => title).join('\n') }}
        onPress={() => setIsOpen(true)}
        style={styles.column}
      >
        <EntryGroup label={label} color={color} entries={preview}>
          {text('ui.ellipsis')}
        </EntryGroup>
      </NativePressable>
      <DetailDialog visible={isOpen} title={label} tone={tone} onClose={() => setIsOpen(false)}>
        {entries.map(({ key, title, description }) => (
          <View key={key}>
            <Typography variant="b1" color="PRIMARY">
              {title}
            </Typography>
            {description !== undefined && (
              <Typography variant="b2" color="SECONDARY">
                {description}
              </Typography>
            )}
          </View>
        ))}
      </DetailDialog>
    </>
  );
}

interface EntryGroupProps {
  label: string;
  /**
   * Takes a colour name such as the default 'PRIMARY' or a colour value from the theme, as
   * PreviewColumn passes.
   */
  color?: string;
  entries: readonly Entry[];
  /** Stands under the entries. */
  children?: string;
}

/**
 * Draws the entries it is given without cutting them; a caller that wants a limit slices first. An
 * entry without a description gets no second line.
 */
export function EntryGroup({ label, color = 'PRIMARY', entries, children }: EntryGroupProps) {
  return (
    <View style={styles.group}>
      <Typography variant="b2" color={color} style={styles.label}>
        {label}
      </Typography>
      {entries.map(({ key, title, description }) => (
        <View key={key}>
          <Typography variant="b2" color="PRIMARY">
            {title}
          </Typography>
          {description !== undefined && (
            <Typography variant="b3" color="TERTIARY">
              {description}
            </Typography>
          )}
        </View>
      ))}
      {children !== undefined && (
        <Typography variant="b2" color="SECONDARY">
          {children}
        </Typography>
      )}
    </View>
  );
}

/**
 * The pressable grows just as the group within it does, so a long list that can be pressed takes
 * up room like a short one that can't.
 */
const styles = StyleSheet.create({
  column: { flexGrow: 1 },
  group: { flexGrow: 1, gap: SPACE.XS, padding: SPACE.M },
  label: { fontWeight: '600' },
});
