import { memo, type ReactNode } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/ui/theme/ThemeContext';
import MarkdownCustom, { TextEnum, type MarkdownCustomProps } from './MarkdownCustom';

interface AnswerProps extends Pick<
  MarkdownCustomProps,
  'cacheStaticContent' | 'deferRichBlockRendering' | 'contentWidth' | 'tablesFit'
> {
  content: string;
  disableCustomStyle?: boolean;
  /** Shown in place of the bubble. */
  children?: ReactNode;
}

/** What an agent has said. A chat draws its list often: an answer that hasn't changed stays. */
export const Answer = memo(function Answer({
  content,
  disableCustomStyle,
  children,
  ...drawing
}: AnswerProps) {
  const { colors } = useTheme();
  if (children) return children;
  return (
    <View style={{ width: '100%', backgroundColor: colors.CHAT.ANSWER.BACKGROUND }}>
      <MarkdownCustom
        type={TextEnum.Body_medium}
        style={disableCustomStyle ? undefined : elements}
        {...drawing}
      >
        {content}
      </MarkdownCustom>
    </View>
  );
});

const shrinking = { flexShrink: 1 };
const elements = {
  list_item: { flexDirection: 'row', alignItems: 'flex-start' },
  body: shrinking,
  textgroup: shrinking,
  paragraph: shrinking,
  text: shrinking,
} as const;
