/*
 * Draws one card for each Korean reference of a day, with a title, the label of its source and a
 * description. The `key` of a reference picks both texts, in `titleOf` and `descriptionOf`, while
 * its `status` matters only for the colour, which the caller works out. Nothing is kept between
 * draws.
 */
import { StyleSheet, View } from 'react-native';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { AlmanacText } from './almanacText';
import type { KoreanSelectionReference } from './engine';

interface KoreanReferencesProps {
  /**
   * Each `key` may occur only once in the list, because it also serves as the React key of its
   * card.
   */
  references: readonly KoreanSelectionReference[];
  texts: AlmanacText;
  /** The month and the day page colour the titles by rules of their own. */
  titleColor: (status: KoreanSelectionReference['status']) => string;
}

/** What Korean custom says of moving house and of great decisions on a day, a card for each saying. */
export function KoreanReferences({ references, texts, titleColor }: KoreanReferencesProps) {
  const { BACKGROUND } = useTheme().colors;
  // The cards come back as a bare array, so they are laid out directly by the caller's container,
  // which also sets the space between them. An empty list draws nothing.
  return references.map((reference) => (
    <View key={reference.key} style={[styles.card, { backgroundColor: BACKGROUND.QUATERNARY }]}>
      <View style={styles.heading}>
        <Typography variant="b2" color={titleColor(reference.status)} style={styles.title}>
          {titleOf(reference, texts)}
        </Typography>
        <Typography variant="b3" color="TERTIARY">
          {texts.text('labels.koreanFolkSource')}
        </Typography>
      </View>
      <Typography variant="b3" color="SECONDARY">
        {descriptionOf(reference, texts)}
      </Typography>
    </View>
  ));
}

/**
 * The last choice here and in `descriptionOf` takes any key not named before it, and the two
 * differ: here it is bokdan, there sonless. A new key needs a branch in both.
 */
function titleOf({ key }: KoreanSelectionReference, { text }: AlmanacText): string {
  if (key === 'sonless-day') return text('labels.sonlessDay');
  return text(key === 'son-direction' ? 'sections.sonDirection' : 'sections.bokdanDay');
}

function descriptionOf({ key, direction }: KoreanSelectionReference, { text, term }: AlmanacText): string {
  // The direction is translated first and then put into the sentence, so the reader doesn't see
  // the engine's own term.
  if (key === 'son-direction' && direction) {
    return text('descriptions.sonDirection', { direction: term('sonDirections', direction) });
  }
  return text(key === 'bokdan-day' ? 'descriptions.bokdanDay' : 'descriptions.sonlessDay');
}

const styles = StyleSheet.create({
  card: { gap: SPACE.XS, padding: SPACE.M, borderRadius: RADIUS.CONTROL },
  heading: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: SPACE.S },
  title: { flexShrink: 1, fontWeight: '600' },
});
