import type { Ref } from 'react';
import type { StreamDisplay } from '@/chat/engine/sending';
import { Answer } from '@/rich-text/Answer';
import Typewriter from '@/rich-text/typewriter/Typewriter';

interface StreamingTypingProps {
  /** Without it nothing is seen; the text goes on, and is told. */
  active?: boolean;
  onDisplayTextChange?: (text: string) => void;
  ref?: Ref<StreamDisplay>;
}

/** Reveals an answer at the pace of reading, however unevenly it comes in. */
export const StreamingTyping = ({ active = true, onDisplayTextChange, ref }: StreamingTypingProps) => (
  <Typewriter
    ref={ref}
    intervalMs={90}
    charsPerTick={3}
    active={active}
    onDisplayTextChange={(text) => {
      if (text) onDisplayTextChange?.(text);
    }}
    render={(text) => <Answer content={text} deferRichBlockRendering />}
  />
);
