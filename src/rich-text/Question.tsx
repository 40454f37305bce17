import { memo, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { MAX_BUBBLE_WIDTH } from '@/ui/theme/Layout';
import { useTheme } from '@/ui/theme/ThemeContext';
import MarkdownCustom, { TextEnum } from './MarkdownCustom';

interface QuestionProps {
  content: string;
  /** Receives the bubble's view, to measure it. */
  onNodeChange?: Ref<View>;
}

/** What the user has said. */
export const Question = memo(function Question({ content, onNodeChange }: QuestionProps) {
  const { QUESTION } = useTheme().colors.CHAT;
  return (
    <View
      ref={onNodeChange}
      // Android melts plain boxes into each other, and then there is nothing to measure.
      collapsable={onNodeChange ? false : undefined}
      style={[styles.bubble, { backgroundColor: QUESTION.BACKGROUND }]}
    >
      <MarkdownCustom type={TextEnum.Body_medium} color={QUESTION.TEXT}>
        {content}
      </MarkdownCustom>
    </View>
  );
});

const styles = StyleSheet.create({ bubble: { maxWidth: MAX_BUBBLE_WIDTH, padding: 10, borderRadius: 8 } });
