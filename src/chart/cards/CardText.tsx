import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import { useTheme } from '@/ui/theme/ThemeContext';

/** The small rich text in which the cards explain themselves. */
export function CardText({ children }: { children: string | readonly string[] | undefined }) {
  const { TEXT } = useTheme().colors;
  const text = typeof children === 'string' ? children : (children ?? []).join('\n');
  return text === '' ? null : (
    <MarkdownCustom type={TextEnum.Body_small} color={TEXT.QUATERNARY}>
      {text}
    </MarkdownCustom>
  );
}
