import type { AlmanacText } from './almanacText';
import type { AlmanacEvent } from './engine';

export interface NamedEvent extends Pick<AlmanacEvent, 'id' | 'kind' | 'confidence'> {
  name: string;
}

/** The holidays and festivals that have a name in the user's language. The others are not shown. */
export const namedEvents = (events: readonly AlmanacEvent[], { event: nameOf }: AlmanacText): NamedEvent[] =>
  events.flatMap(({ id, kind, confidence, nameKey }) => {
    const name = nameOf(nameKey);
    return name === undefined ? [] : [{ id, kind, confidence, name }];
  });
