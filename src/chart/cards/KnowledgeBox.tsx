/*
 * Three building blocks for explanatory text on the cards: a themed box with a lamp, an amber
 * frame for any content, and rich text beside a bookmark. They share one style sheet, in which an
 * icon and its text form a row and the text takes the width left over.
 */
import Bookmark from 'lucide-react-native/icons/bookmark';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import { PRIMARY } from '@/ui/theme/Colors';
import { useTheme } from '@/ui/theme/ThemeContext';

/**
 * The lines may be absent. The box and its lamp are still drawn then, with no text.
 */
type Lines = readonly string[] | undefined;

/** The back end's word on a distribution: plain text beside a lamp. */
export function KnowledgeBox({ lines }: { lines: Lines }) {
  const { BACKGROUND, TEXT } = useTheme().colors;
  return (
    <View style={[styles.box, styles.withIcon, { backgroundColor: BACKGROUND.QUINARY }]}>
      <Lightbulb size={20} color={PRIMARY} />
      <Text style={[styles.plain, { color: TEXT.QUATERNARY }]}>{lines?.join('\n')}</Text>
    </View>
  );
}

/** The amber box of the later cards. */
export const AmberBox = ({ children }: { children?: ReactNode }) => (
  <View style={[styles.box, styles.amber]}>{children}</View>
);

/** Rich text beside a filled bookmark. */
export function MarkedText({ text, color }: { text: string; color: string }) {
  // Only the text follows the theme. The bookmark takes the caller's colour for both outline and
  // fill, which makes it solid.
  const { TEXT } = useTheme().colors;
  return (
    <View style={styles.withIcon}>
      <Bookmark size={20} color={color} fill={color} />
      <View style={styles.rich}>
        <MarkdownCustom type={TextEnum.Body_small} color={TEXT.QUATERNARY}>
          {text}
        </MarkdownCustom>
      </View>
    </View>
  );
}

/**
 * Where box and amber are combined, amber comes later, so its radius of 12 replaces the 8. Both
 * flex: 1 entries let long text wrap beside its icon instead of pushing past the edge.
 */
const styles = StyleSheet.create({
  box: { borderRadius: 8, padding: 12 },
  amber: { borderRadius: 12, borderWidth: 1, borderColor: '#fef3c7', backgroundColor: '#fffbeb' },
  withIcon: { flexDirection: 'row', gap: 8 },
  plain: { flex: 1, fontSize: 14, lineHeight: 24 },
  rich: { flex: 1 },
});
