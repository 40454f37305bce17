// How fast agents write: word by word, with a breath after each sentence.
import type { Reply, StreamEvent } from '../generation';

const WORD_MS = 35;
const SENTENCE_MS = 160;
/** Before each thing that isn't text. */
const THOUGHT_MS = 700;

/** `pace` 1 is natural, 0 says everything at once. */
export function* spoken(pace: number, parts: Iterable<string | StreamEvent>): Reply {
  for (const part of parts) {
    if (typeof part !== 'string') {
      yield { after: THOUGHT_MS * pace, event: part };
      continue;
    }
    let pause = WORD_MS;
    for (const t of wordsOf(part)) {
      yield { after: pause * pace, event: { t } };
      pause = /[.!?。！？\n]\s*$/.test(t) ? SENTENCE_MS : WORD_MS;
    }
  }
}

/** Words with the blanks before them. Languages without blanks come two characters at a time. */
const wordsOf = (text: string): string[] =>
  text.match(
    /\s*(?:[\u3040-\u30ff\u3400-\u9fff\uff00-\uffef\u3000-\u303f]{1,2}|[^\s\u3040-\u30ff\u3400-\u9fff]+)|\s+$/g,
  ) ?? [];
