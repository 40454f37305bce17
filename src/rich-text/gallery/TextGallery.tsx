/*
 * Draws one text in three ways at once: as an answer, as a question and as a report. The text
 * starts from the link's parameters and is replaced by the sample buttons or by typing. A second
 * state, the written length, cuts the answer alone, so that it can grow step by step like a reply
 * that is still arriving.
 */
import { useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import ScreenHeader from '@/ui/controls/ScreenHeader';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { Answer } from '../Answer';
import { Question } from '../Question';
import { MarkdownItRenderer } from '../report/MarkdownItRenderer';
import { samples } from './samples';

/**
 * Rich texts as the chat shows them, and as a report with charts does, for those who write or draw them.
 * `/texts?sample=card&language=vi` opens one; whatever is typed into the field is drawn below it.
 */
export default function TextGallery() {
  const { language: appLanguage } = useTranslation();
  const params = useLocalSearchParams<{ sample?: string; language?: string }>();
  const { colors } = useTheme();
  const language = params.language ?? appLanguage;
  // Languages other than these two fall back to English. Partial is there because the name in the
  // link may match no sample.
  const texts: Partial<Record<string, string>> =
    samples[language === 'vi' || language === 'zh_cn' ? language : 'en'];
  // An unknown or absent name opens the answer. The link counts just for the first render; later
  // changes of its parameters leave the text alone.
  const [text, setText] = useState(texts[params.sample ?? ''] ?? texts.answer ?? '');
  // Infinity means no cut: slice then returns the whole text, and nothing grows.
  const [writtenLength, setWrittenLength] = useState(Infinity);
  // Derived, so growth ends by itself: a text of 10 characters goes through 0, 6 and 12, and stops
  // there. The length stays at 12, so a longer text put in afterwards grows on from that point.
  const isGrowing = writtenLength < text.length;
  // Each step changes the length, which runs the effect again and sets the next timer. 600
  // characters take 100 steps, about five seconds. The cleanup keeps a timer from outliving the
  // screen.
  useEffect(() => {
    if (!isGrowing) return undefined;
    const timer = setTimeout(() => setWrittenLength((length) => length + 6), 50);
    return () => clearTimeout(timer);
  }, [isGrowing, writtenLength]);

  // The name is both label and React key, so no two actions may share one.
  const action = (name: string, onPress: () => void) => (
    <NativePressable
      key={name}
      accessibilityRole="button"
      onPress={onPress}
      style={[styles.action, { backgroundColor: colors.BACKGROUND.OCTONARY }]}
    >
      <Typography variant="b3">{name}</Typography>
    </NativePressable>
  );

  return (
    <View style={[styles.screen, { backgroundColor: colors.BACKGROUND.ROOT }]}>
      <ScreenHeader title="Rich texts" />
      <NoScrollBarScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
        <View style={styles.actions}>
          {Object.entries(texts).map(([name, sample = '']) => action(name, () => setText(sample)))}
          {action('write it out', () => setWrittenLength(0))}
        </View>
        <TextInput
          accessibilityLabel="Text"
          multiline
          value={text}
          onChangeText={setText}
          style={[styles.input, { borderColor: colors.BORDER.SECONDARY }]}
        />
        <View testID="drawn" style={styles.drawn}>
          <Answer content={text.slice(0, writtenLength)} deferRichBlockRendering={isGrowing} />
        </View>
        <View style={styles.question}>
          <Question content={text.slice(0, 200)} />
        </View>
        <View testID="report" style={[styles.report, { borderColor: colors.BORDER.PRIMARY }]}>
          <MarkdownItRenderer
            content={text}
            color={colors.TEXT.QUATERNARY}
            styleType="markdown-body-report"
          />
        </View>
      </NoScrollBarScrollView>
    </View>
  );
}

/**
 * The minimum height of the drawn answer keeps the question and the report in place while a short
 * text grows.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { padding: 16, gap: 16, flexGrow: 1 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  action: { paddingHorizontal: 12, paddingVertical: 6, borderRadius: 16 },
  input: { height: 64, padding: 8, borderWidth: 1, borderRadius: 8, fontSize: 12 },
  drawn: { minHeight: 400 },
  question: { alignItems: 'flex-end' },
  report: { padding: 16, borderWidth: 1, borderRadius: 8 },
});
