import { memo } from 'react';
import MarkdownCustom, { TextEnum, type MarkdownCustomProps } from './MarkdownCustom';
import { breakLines } from './text/breakLines';

interface MdParserProps extends Pick<
  MarkdownCustomProps,
  'type' | 'style' | 'transformHtml' | 'htmlClassStyles'
> {
  content?: string;
  /** Runs of empty lines stay visible. */
  checkBreakLine?: boolean;
}

/** A paragraph of a card's explanation. Cards draw themselves often, and their texts never change. */
export const MdParser = memo(function MdParser({
  type = TextEnum.Body_small,
  content = '',
  checkBreakLine = true,
  ...look
}: MdParserProps) {
  return (
    <MarkdownCustom type={type} {...look}>
      {checkBreakLine ? breakLines(content) : content}
    </MarkdownCustom>
  );
});
