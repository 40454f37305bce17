// What goes wrong on a bad day, and what agents say.
import type { StreamEvent } from '../../backend/chat/generation';
import type { Weather } from './Network';
import type { Random } from './random';

/** For the doors of the local back end. The questions suffer more than the rest. */
const FAULTS = [
  { fault: 'accept-late' },
  { fault: 'accept-late', stored: false },
  { fault: 'accept-late', ms: 100_000 },
  { fault: 'lost' },
  { fault: 'drop' },
  { fault: 'end-early' },
  { fault: 'silence' },
  { fault: 'error-event' },
  { fault: 'http', status: 503 },
  { fault: 'http', status: 409 },
  { fault: 'json-200' },
  { fault: 'json-200', stored: false },
  { fault: 'garbage' },
  { fault: 'chunks', bytes: 5 },
  { fault: 'no-trace' },
  { fault: 'new-id' },
  { fault: 'new-id' },
  { fault: 'edit-lag', ms: 20_000 },
  { fault: 'stop-refused' },
  { fault: 'stop-slow' },
  { fault: 'search-fail', on: 'search-threads' },
  { fault: 'search-fail', on: 'search-messages' },
  { fault: 'search-slow' },
] as const;

export const drawFault = (random: Random) => {
  const fault = random.pick(FAULTS);
  const isCut = ['drop', 'end-early', 'silence', 'error-event'].includes(fault.fault);
  return { ...fault, times: random.pick([1, 1, 1, 3]), ...(isCut && { after: random.upTo(5) }) };
};

export function drawWeather(random: Random): Weather {
  const loss = random.pick([0, 0, 0.03, 0.15]);
  const longest = random.pick([50, 50, 400, 4000]);
  return {
    delayMs: () => 5 + random.upTo(random.chance(0.03) ? 15_000 : longest),
    losesRequest: () => random.chance(loss),
    losesAnswer: () => random.chance(loss),
  };
}

/** Each has another number, so that none can be taken for another. */
export function drawReply(random: Random, number: number): { after: number; event: StreamEvent }[] {
  const name = `Answer ${number}:`;
  const pace = random.pick([0, 30, 300, 3000]);
  const say = (event: StreamEvent) => ({ after: random.upTo(pace), event });
  const words = () => Array.from({ length: 1 + random.upTo(8) }, () => say({ t: random.pick(WORDS) }));
  const parts = [
    [say({ process: 'Thinking' })],
    words(),
    [
      say({ resource: { type: 'PROFILE', id: `person-${random.upTo(3)}` } }),
      say({ t: `${name} then` }),
      ...words(),
    ],
    [say({ questions: ['And then?'] })],
  ];
  return [say({ t: name }), ...parts.filter(() => random.chance(0.5)).flat()];
}

const WORDS = [' sun', ' moon', ' river', ' 命盘', '。', '\n\n- stone', ' **wood**'];
