// Connections and agents on a bad day.
import type { Struck } from './arranged';
import type { EventConnection } from './eventConnection';
import type { Listener, Reply, StreamEvent } from './generation';

/** The listener at the other end of the connection, which may hear less than was said. */
export function throughFaults(connection: EventConnection, struck: Struck): Listener {
  const cut = struck.drop ?? struck['end-early'] ?? struck.silence;
  let heard = 0;
  const isCut = () => cut !== undefined && heard >= cut.after;
  const cutOff = () => {
    if (struck.drop) void connection.break();
    else if (struck['end-early']) connection.end();
    else void connection.ping();
  };
  if (isCut()) cutOff();
  return {
    tell(event) {
      if (isCut()) return;
      connection.send(struck['no-trace'] ? withoutTrace(event) : event);
      if (struck.garbage) connection.write('data: {oops\n\n');
      heard += 1;
      if (isCut()) cutOff();
    },
    end() {
      if (!isCut()) connection.end();
    },
  };
}

const withoutTrace = (event: StreamEvent): StreamEvent => ({
  ...event,
  traceId: undefined,
  stoppable: undefined,
});

/** The acceptance counts as the first event. */
export function* breakingOff(reply: Reply, events: number): Reply {
  let said = 1;
  for (const one of reply) {
    if (said >= events) break;
    said += 1;
    yield one;
  }
  yield { event: { error: { code: 500, errorMessage: 'The agent failed' } } };
}
