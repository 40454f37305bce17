/*
 * Draws the common frame of the cards: a title row over a bordered box with the content. The title
 * is pressable only if a handler is given, and otherwise is a heading for screen readers. The
 * optional guide button keeps its own open state and shows the explanation in a dialog, so cards
 * hand over the content and need not manage the dialog.
 */
import Info from 'lucide-react-native/icons/info';
import { useState, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import NativePressable from '@/ui/controls/NativePressable';
import { PressableTitle } from '@/ui/controls/PressableTitle';
import MessageDialog from '@/ui/overlay/MessageDialog';
import { useTheme } from '@/ui/theme/ThemeContext';
import { HighlightedTitle } from './HighlightedTitle';
import { withWholeTerm } from './termTexts';

/**
 * `explainTitle` and `explain` have an effect only together with `showRightContent`, since the
 * guide is not rendered without it.
 */
interface BaziCardProps {
  title: string;
  children?: ReactNode;
  /** Drawn right after the title. */
  titleAccessory?: ReactNode;
  /**
   * Applied last on the outer view, so it overrides the card's own margin, padding and background.
   */
  rootStyles?: StyleProp<ViewStyle>;
  /** The title was tapped. */
  onClick?: () => void;
  /** The icon that opens the guide to the card. */
  showRightContent?: boolean;
  explainTitle?: ReactNode;
  explain?: ReactNode;
}

/** The frame of everything that a chart page tells: a marked title over a box. */
export default function BaziCard({
  title,
  children,
  titleAccessory,
  rootStyles,
  onClick,
  showRightContent = false,
  explainTitle,
  explain,
}: BaziCardProps) {
  const { BACKGROUND, BORDER } = useTheme().colors;
  // Only the drawn title goes through `withWholeTerm`; the accessibility labels use `title` as it
  // was passed in.
  const heading = <HighlightedTitle>{withWholeTerm(title)}</HighlightedTitle>;
  return (
    <View style={[styles.card, { backgroundColor: BACKGROUND.QUATERNARY }, rootStyles]}>
      <View style={styles.titleRow}>
        {onClick ? (
          <PressableTitle
            accessibilityLabel={title}
            containerStyle={styles.title}
            hitSlop={10}
            onPress={onClick}
          >
            {heading}
          </PressableTitle>
        ) : (
          <View accessible role="heading" aria-level={2} aria-label={title} style={styles.title}>
            {heading}
          </View>
        )}
        {titleAccessory}
        <View style={styles.space} />
        {showRightContent && <Guide cardTitle={title} title={explainTitle} text={explain} />}
      </View>
      <View style={[styles.box, { borderColor: BORDER.PRIMARY }]}>{children}</View>
    </View>
  );
}

/**
 * A component of its own, so that opening the dialog re-renders the guide and not the whole card.
 */
function Guide({ cardTitle, title, text }: { cardTitle: string; title: ReactNode; text: ReactNode }) {
  const { TEXT } = useTheme().colors;
  const { trackEvent } = useEventTracking();
  // Set to true by the icon alone. The dialog's change callback ignores its argument and always
  // sets false, so the dialog can close itself but not open itself.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <NativePressable
        accessibilityLabel={typeof title === 'string' ? title : cardTitle}
        hitSlop={14}
        onPress={() => {
          // `term` is the card's title as displayed, thus already translated: the same card is
          // reported under different terms in different languages.
          trackEvent(TRACKING_EVENTS.BOARD_VIEW_DESCRIPTION_MODAL, {
            page: PAGE_NAME.AI_REPORTS_DASHBOARD,
            term: cardTitle,
          });
          setIsOpen(true);
        }}
      >
        <Info size={16} color={TEXT.PRIMARY} />
      </NativePressable>
      <MessageDialog
        visible={isOpen}
        onVisibleChange={() => setIsOpen(false)}
        explainTitle={title}
        explain={text}
      />
    </>
  );
}

/**
 * `space` takes up the free width and so pushes the guide icon to the right edge. `title` may
 * shrink, which leaves room for the accessory and the icon beside a long title.
 */
const styles = StyleSheet.create({
  card: { marginTop: 10, padding: 16 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 12 },
  title: { flexShrink: 1 },
  space: { flex: 1 },
  box: { borderWidth: 1, borderRadius: 8, padding: 12 },
});
