/*
 * Shows under one heading which animals clash and which direction is ominous. The keys of the
 * day's clash are first turned into two finished phrases by the text templates, and the phrases
 * are then laid out side by side, wrapping where the width runs out.
 */
import { StyleSheet, View } from 'react-native';
import { SPACE } from '@/ui/theme/Measures';
import Typography from '@/ui/theme/Typography';
import type { AlmanacText } from '../../almanacText';
import type { AlmanacDayModel } from '../../engine';
import { Heading } from './Table';

/**
 * The fields of the model's clash lie flat among the props, so a caller can spread that object and
 * add only the texts.
 */
type ClashProps = AlmanacDayModel['clash'] & { texts: AlmanacText };

/** The animal that the day stands against, and the side to keep away from. */
export function Clash({ dayZodiac, zodiac, ominousDirection, texts: { text, term } }: ClashProps) {
  // Each phrase also serves as its React key below, so the two must differ.
  const parts = [
    text('templates.clash', { dayZodiac: term('zodiac', dayZodiac), zodiac: term('zodiac', zodiac) }),
    text('templates.ominousDirection', { direction: term('directions', ominousDirection) }),
  ];
  return (
    <View style={styles.clash}>
      <Heading>{text('sections.clash')}</Heading>
      <View style={styles.parts}>
        {parts.map((part) => (
          <Typography key={part} color="PRIMARY" style={styles.part}>
            {part}
          </Typography>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  clash: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    paddingHorizontal: SPACE.XS,
    paddingVertical: SPACE.S,
  },
  parts: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: SPACE.L },
  part: { fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
