/*
 * Wires an AgentChat to a scripted server, a typewriter and callbacks that write down what they
 * are told, so that a test can compare the order of events as plain strings. The test drives the
 * server's streams and the clock, then reads the two logs, which are emptied by reading. Callbacks
 * given by the test replace the recording ones of the same name, and those calls then no longer
 * show up in the log.
 */
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { createConversation } from '../Conversation';
import type { ChatEngineCallbacks } from '../ports';
import type { StreamDisplay } from '../sending';
import { AgentChat } from '../stream/AgentChat';
import { ScriptedChat, scriptedTypewriter } from './scriptedChat';

/** For tests of the engine alone: a conversation on the thread "t", and all that the engine tells, in order. */
export function openAgentChat(callbacks: ChatEngineCallbacks = {}) {
  const server = new ScriptedChat();
  server.threads = [{ id: 't', agentId: 'a', status: 'IDLE' }];
  const conversation = createConversation('a', 't');
  const screen: { typewriter: StreamDisplay | null } = { typewriter: scriptedTypewriter() };
  const heard: string[] = [];
  // Details are written as JSON after the name, so a saved text Hi reads: save "Hi".
  const hear = (what: string, ...details: unknown[]) =>
    void heard.push([what, ...details.map((detail) => JSON.stringify(detail))].join(' '));

  const engine = new AgentChat({
    conversation,
    world: server.world,
    screen: { stream: () => screen.typewriter },
    // Accepting the send logs nothing; the entry comes only when the returned undo is called.
    onBeforeSend: () => () => hear('taken back'),
    onSendAccepted: () => hear('accepted'),
    onSendUncertain: () => hear('uncertain'),
    onSendFailed: (_options, failure) => hear('failed', failure),
    // Missing options are left out, as they would otherwise leave a trailing space in the entry.
    onStreamDone: (threadId, options) => hear('reload', threadId, ...(options ? [options] : [])),
    onSaveTextMessage(text, _threadId, options) {
      hear(options?.interrupted ? 'keep' : 'save', text);
      return { clientId: 'local_1', text };
    },
    onResource: ({ type }) => hear('resource', type),
    onQuestion: (questions) => hear('questions', questions),
    onStreamInterrupted: (threadId) => hear('interrupted', threadId),
    onInstructionError: (error) => hear('instruction failed', error),
    ...callbacks,
  });

  const tracked: string[] = [];
  // Keeps the event's name and, if given, its completion source or else its failure reason; other
  // parameters are dropped.
  jest.spyOn(firebaseAnalytics, 'trackCoreEvent').mockImplementation(async (name, params = {}) => {
    const { completion_source, failure_reason } = params;
    tracked.push([name, completion_source ?? failure_reason].filter(Boolean).join(' '));
  });
  return {
    engine,
    server,
    conversation,
    screen,
    /** What was told since the last look. */
    heard: () => heard.splice(0),
    /** The same for statistics. */
    tracked: () => tracked.splice(0),
    reply: () => conversation.getState().reply,
  };
}

/** Lets time pass, and all that happens in it. */
export const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
