/*
 * Shows the sources of one energy in a dialog: a coloured title with an optional icon, then a row
 * for each source with its text and arrows for its influence. It holds no state; the caller
 * decides when it is visible and what it shows.
 */
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { EnergySource } from '@/profiles/types';
import { MdParser } from '@/rich-text/MdParser';
import { HEADING_FONT_FAMILY } from '@/rich-text/textStyles';
import MessageDialog, { MessageDialogBody } from '@/ui/overlay/MessageDialog';
import { ArrowGroup } from './ArrowGroups';

/**
 * Leaves out the two props that the dialog sets itself. They also come after the spread of
 * `textProps`, so they win in any case.
 */
export type SourceTextProps = Omit<ComponentProps<typeof MdParser>, 'content' | 'checkBreakLine'>;

interface EnergySourceDialogProps {
  visible: boolean;
  /**
   * Called on each visibility change the dialog reports, whatever the new value; the caller has to
   * set `visible` to false in response.
   */
  onClose: () => void;
  title: string;
  /** Of the title. */
  color: string;
  /**
   * If present, the title is limited to 86% of the width, so that a long one wraps beside the icon
   * instead of crowding it out.
   */
  icon?: ReactNode;
  /**
   * Drawn in the given order. Undefined counts as an empty list, which leaves the title over an
   * empty body; a source whose arrow count is 0 shows its text alone.
   */
  sources?: readonly EnergySource[];
  /** How the texts of the sources are drawn. */
  textProps?: SourceTextProps;
}

/** Where an energy of the chart comes from, and how much each source does for it. */
export function EnergySourceDialog({
  visible,
  onClose,
  title,
  color,
  icon,
  sources = [],
  textProps,
}: EnergySourceDialogProps) {
  return (
    <MessageDialog
      visible={visible}
      onVisibleChange={onClose}
      explainTitle={
        <View style={styles.header}>
          {icon}
          <Text style={[styles.title, { color }, icon != null && styles.besideIcon]}>{title}</Text>
        </View>
      }
      explain={
        <MessageDialogBody style={styles.sources}>
          {sources.map(({ 知识点T: text, 影响值: influence }, index) => (
            <View key={index} style={styles.source}>
              <View style={styles.text}>
                <MdParser {...textProps} content={text} checkBreakLine={false} />
              </View>
              <ArrowGroup value={influence} />
            </View>
          ))}
        </MessageDialogBody>
      }
    />
  );
}

/**
 * `text` may shrink, so a long source text wraps and leaves the arrows their place at the right of
 * the row.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  title: {
    fontFamily: HEADING_FONT_FAMILY,
    fontSize: 16,
    lineHeight: 24,
    fontWeight: '500',
    textAlign: 'center',
  },
  besideIcon: { maxWidth: '86%' },
  sources: { gap: 16 },
  source: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 20 },
  text: { flexShrink: 1 },
});
