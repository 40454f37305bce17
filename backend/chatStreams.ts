// The replies of agents, which the app hears event by event.
import { setTimeout as wait } from 'node:timers/promises';
import { Hono } from 'hono';
import { z } from 'zod';
import type { Struck } from './chat/arranged';
import { EventConnection } from './chat/eventConnection';
import { isBusy, NOBODY, startReply, stopReply, type Reply, type StreamEvent } from './chat/generation';
import { findInstruction } from './chat/instructions';
import { replyTo } from './chat/replies';
import { breakingOff, throughFaults } from './chat/throughFaults';
import { messagesIn, ownThread, threads, type Thread } from './chat/threads';
import { addTurn, findTurn, replaceTurn, turn } from './chat/turns';
import { ok, readBody, refuse, withStatus, type Call, type Env } from './lib/call';

const question = z.object({
  threadId: z.string(),
  messages: turn,
  replaceMessageId: z.string().optional(),
});
/**
 * The refinement only looks at the trimmed text: "  hi " passes and keeps its spaces, while "   "
 * doesn't pass. A missing `data` becomes {}.
 */
const instructionRun = z.object({
  threadId: z.string(),
  instruction: z.string(),
  message: z.string().refine((text) => text.trim(), 'An empty message'),
  data: z.record(z.string(), z.unknown()).default({}),
});

export const chatStreams = new Hono<Env>()
  .post(
    '/rest/agents/:agentId/stream-chat',
    withStatus(async (c) => {
      const { store, arranged } = c.var;
      const { threadId, messages, replaceMessageId } = await readBody(c, question);
      const thread = await ownThread(c, threadId);
      const old = replaceMessageId === undefined ? undefined : findTurn(store, thread, replaceMessageId);
      const struck = arranged.strike('stream', 'stream-chat', ...(old ? (['edit'] as const) : []));
      // The turn is stored inside this callback rather than here, so the refusals in streamReply
      // come before the thread is changed.
      return streamReply(c, thread, struck, () => {
        const lag = struck['edit-lag'];
        // Called before the turn goes in, so the lag is given the messages as they stood before
        // this request.
        if (lag) arranged.lag(threadId, messagesIn(store, thread), lag.ms);
        if (old) replaceTurn(store, thread, old, messages, { asNew: Boolean(struck['new-id']) });
        else addTurn(store, thread, messages);
        // An arranged reply takes the place of the agent's own. The new turn has to be in the
        // store before replyTo is called.
        return arranged.nextReply() ?? replyTo(c, thread);
      });
    }),
  )
  .post(
    '/rest/agents/:agentId/stream-instruction',
    withStatus(async (c) => {
      const { store, arranged } = c.var;
      const { threadId, instruction, message, data } = await readBody(c, instructionRun);
      const thread = await ownThread(c, threadId);
      const { obstacle, run } = findInstruction(c, thread.userId, instruction, data);
      const begin = () => {
        addTurn(store, thread, [{ type: 'TEXT', text: message }]);
        return arranged.nextReply() ?? run();
      };
      const struck = arranged.strike('stream', 'stream-instruction');
      return streamReply(c, thread, struck, begin, { stoppable: false, obstacle });
    }),
  )
  .post('/rest/agents/:agentId/threads/:threadId/stop', async (c) => {
    const { id } = await ownThread(c, c.req.param('threadId'));
    const { traceId } = await readBody(c, z.object({ traceId: z.string() }));
    const struck = c.var.arranged.strike('stop');
    // With `stop-refused` the && leaves stopReply uncalled, so the result is false and the reply
    // runs on.
    const result = !struck['stop-refused'] && stopReply(c.var.store, id, traceId);
    // By now stopReply has run: the delay holds back only the answer, by 0 ms without the fault.
    await wait(struck['stop-slow']?.ms ?? 0);
    return ok(c, { result });
  });

/** `begin` stores what the person has sent. With an obstacle nothing begins, and the app is told why. */
function streamReply(
  c: Call,
  thread: Thread,
  struck: Struck,
  begin: () => Reply,
  { stoppable = true, obstacle }: { stoppable?: boolean; obstacle?: StreamEvent['error'] } = {},
): Response {
  const { store } = c.var;
  if (struck.http) refuse(struck.http.status, 'The test wants it so');
  if (isBusy(store, thread.id)) refuse(409, 'The agent is still replying');

  const connection = new EventConnection(c, struck.chunks?.bytes);
  const { lost, 'accept-late': late, 'json-200': plain, 'error-event': failure } = struck;
  // With `json-200` the app gets a plain answer instead of the stream, so the events of a reply
  // that still runs go to NOBODY.
  const listener = plain ? NOBODY : throughFaults(connection, struck);
  const start = (acceptAfter = 0) => {
    const reply = failure ? breakingOff(begin(), failure.after) : begin();
    startReply(store, thread, reply, { listener, stoppable, acceptAfter, locale: c.req.header('x-locale') });
  };

  // Here `begin` never runs, so what the person sent isn't stored, and no event or end is sent
  // from this function.
  if (lost) return connection.answer;
  // An `after` of 0 fails before anything begins, so the message isn't stored either. With 3,
  // `error` is false and `start` hands the 3 to breakingOff.
  const error = obstacle ?? (failure?.after === 0 && { code: 500, errorMessage: 'The agent failed' });
  if (error) {
    listener.tell({ error });
    listener.end();
  } else if (late && !late.stored) {
    // Not awaited, because the answer has to go out first. `ref: false` keeps the timer from
    // holding the process open.
    void wait(late.ms, undefined, { ref: false }).then(() => {
      // During the wait the thread may have gone or another reply begun. Comparing the object
      // itself also rules out a new thread under the same id.
      const isFree = threads(store).get(thread.id) === thread && !isBusy(store, thread.id);
      if (isFree) start();
      else listener.end();
    });
  } else if (plain?.stored !== false) {
    // Without `json-200`, `plain` is undefined and the reply starts; only `stored: false` holds it
    // back. A `late` that gets this far has `stored` set, so the turn is stored at once and the
    // delay goes on as `acceptAfter`.
    start(late?.ms);
  }
  return plain ? ok(c) : connection.answer;
}
