import { StyleSheet, Text, View, type TextProps } from 'react-native';
import { ShrinkingText } from './ShrinkingText';

/** Only Latin words get too long for a narrow place: elsewhere lines break anywhere, or words are short. */
const LONG_WORD = /[a-z]{8}/i;

interface WholeWordsProps extends TextProps {
  children: string;
}

/** A centred text in as many lines as it needs. A word that is wider than its place shrinks, where others are torn. */
export function WholeWords({ children, style, ...text }: WholeWordsProps) {
  if (!LONG_WORD.test(children)) {
    return (
      <Text {...text} style={[styles.centred, style]}>
        {children}
      </Text>
    );
  }
  return (
    <View style={styles.words}>
      {children.split(/\s+/).map((word, index) => (
        <ShrinkingText key={index} {...text} style={[styles.centred, style, styles.word]}>
          {word}
        </ShrinkingText>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  centred: { textAlign: 'center' },
  words: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 3, maxWidth: '100%' },
  word: { maxWidth: '100%' },
});
