import { createStore } from 'zustand/vanilla';
import { logFailure } from '@/core/logs/logFailure';
import { isRecord, parseJson, recordOf } from '@/core/util/json';
import { SerialQueue } from '@/core/util/serialQueue';
import { keyValue } from '@/platform/keyValue';
import { getAgentMessageServerId } from '../edits/messageEdit';
import { ARRIVAL_MS, isSameLocalAndServerMessage, saidAt } from '../edits/messageRows';
import { rowTime, type Rows } from '../rows';
import type { AgentMessage } from '../types';
import { findArrived } from './arrivals';

/** A question that the server isn't known to have. */
export interface UnsentQuestion {
  agentId: string;
  /** Empty until there is one. */
  threadId: string;
  /** What it is about, which tells conversations apart that have no thread. */
  topic: string;
  /** As the conversation shows it: what goes along, then the text. */
  rows: Rows;
  skillId?: string;
  /** Messages of the server that say the same, and were there before. */
  saidBefore?: readonly string[];
}

interface Kept {
  /** Whose questions these are; empty while nobody is signed in. */
  userId: string;
  questions: readonly UnsentQuestion[];
}

const STORAGE_KEY = 'unsent_questions_v1';
const NOTHING: Kept = { userId: '', questions: [] };

/**
 * What people have asked belongs to them, not to the screen on which they wrote it: it is kept here, and on the device,
 * until the server has it or they delete it.
 */
export const unsentQuestions = createStore<Kept>(() => NOTHING);
/** By client id: no open screen may bring these rows back. */
const gone = new Set<string>();
/** The same for those that the server has shown. Another screen may not know that yet. */
const arrived = new Set<string>();
/** Deleted before the server had shown them: they may still arrive there. */
const withdrawn = new Set<AgentMessage>();
/** The server's clock is known to the second. */
const CLOCK_SLACK_MS = 5000;
const steps = new SerialQueue();
let loading = Promise.resolve();

/** Settles once the questions of this user are here. */
export function loadUnsentQuestions(userId: string): Promise<void> {
  if (!userId || userId === unsentQuestions.getState().userId) return loading;
  unsentQuestions.setState({ userId, questions: [] });
  loading = steps
    .run(async () => {
      const stored = readQuestions(await keyValue.get(STORAGE_KEY), userId);
      if (isOf(userId)) change((newer) => [...stored, ...newer]);
    })
    .catch((error) => logFailure('[unsentQuestions] load failed:', error));
  return loading;
}

export function keepQuestion(userId: string, question: UnsentQuestion): void {
  const isDone = (row: Rows[number]) => isGone(row) || arrived.has(row.clientId ?? '');
  if (!userId || question.rows.some(isDone)) return;
  // Who asks the same again wants it.
  for (const row of withdrawn) if (question.rows.some(saysSame(row))) withdrawn.delete(row);
  void loadUnsentQuestions(userId);
  change((questions) => [...questions, question]);
}

export const changeQuestion = (before: UnsentQuestion, changes: Partial<UnsentQuestion>): void =>
  change((questions) =>
    questions.map((question) => (question === before ? { ...question, ...changes } : question)),
  );

/** The server says that it has it. */
export const letGo = (question: UnsentQuestion | undefined): void =>
  change((questions) => questions.filter((other) => other !== question));

/** The thread shows it. */
export function noteArrival(question: UnsentQuestion): void {
  for (const { clientId } of question.rows) if (clientId) arrived.add(clientId);
  letGo(question);
}

/** It won't arrive by itself. Some of its rows may have been deleted meanwhile. */
export function markUnsent(rows: Rows): void {
  const question = rows.map(findQuestion).find(Boolean);
  if (question) changeQuestion(question, { rows: markedUnsent(question.rows) });
}

/** For rows that were deleted or sent anew. What is left of a question stays. */
export function forgetRows(clientIds: readonly (string | undefined)[]): void {
  for (const id of clientIds) if (id) gone.add(id);
  change(withoutGone);
}

/** Asked here, and not known to the server. */
export const isOwnQuestion = (row: AgentMessage): boolean =>
  row.clientId?.startsWith('local_user_') === true && !getAgentMessageServerId(row);

/** For a row that the user deletes. Of two that say the same nobody could tell later which one has arrived. */
export function withdraw(row: AgentMessage, messages: Rows): void {
  const isOther = ({ clientId }: AgentMessage) => clientId !== row.clientId;
  const isOnItsWay = isOwnQuestion(row) && !row.isUnsent;
  if (isOnItsWay && !messages.filter(isOther).some(saysSame(row))) withdrawn.add(row);
}

/** What has arrived of withdrawn rows: each message of the server, and then the answer that nobody has seen. */
export const takeWithdrawn = (threadId: string, messages: Rows): Rows =>
  [...withdrawn].flatMap((row) => {
    const message = row.threadId === threadId && findArrived(row, messages);
    if (!message) return [];
    const wait = (rowTime(message) ?? Infinity) - saidAt(row);
    // Earlier or later it is another one, from another device.
    if (wait < -CLOCK_SLACK_MS || wait > ARRIVAL_MS) return [];
    withdrawn.delete(row);
    const later = messages.slice(messages.indexOf(message) + 1);
    const end = later.findIndex((one) => one.from !== 'AI' || one.clientId || !getAgentMessageServerId(one));
    return [message, ...later.slice(0, end < 0 ? undefined : end)];
  });

/** With a conversation that is deleted. */
export const forgetThreads = (isDeleted: (agentId: string, threadId: string) => boolean): void =>
  change((questions) =>
    questions.filter(({ agentId, threadId }) => !threadId || !isDeleted(agentId, threadId)),
  );

/** For the sign-out. */
export function forgetUnsentQuestions(): Promise<void> {
  // First in the queue: who hears of the change may read what is stored.
  const removal = steps.run(() => keyValue.remove(STORAGE_KEY));
  gone.clear();
  arrived.clear();
  withdrawn.clear();
  unsentQuestions.setState(NOTHING);
  return removal;
}

export const findQuestion = (row: Rows[number] | undefined): UnsentQuestion | undefined =>
  unsentQuestions
    .getState()
    .questions.find(({ rows }) => row?.clientId && rows.some(({ clientId }) => clientId === row.clientId));

/** The newest conversation about the topic has no thread as long as there is one. */
export const threadlessQuestions = (agentId: string, topic: string): readonly UnsentQuestion[] =>
  unsentQuestions
    .getState()
    .questions.filter((one) => !one.threadId && one.agentId === agentId && one.topic === topic);

export const rowsInThread = (threadId: string): Rows =>
  unsentQuestions
    .getState()
    .questions.flatMap((question) => (threadId && question.threadId === threadId ? question.rows : []));

const isOf = (userId: string) => userId !== '' && unsentQuestions.getState().userId === userId;
/** The row was deleted, or sent anew under another name. */
export const isGone = ({ clientId = '' }: Rows[number]) => gone.has(clientId);

const saysSame = (row: AgentMessage) => (other: AgentMessage) => isSameLocalAndServerMessage(row, other);

function withoutGone(questions: readonly UnsentQuestion[]): readonly UnsentQuestion[] {
  return questions.flatMap((question) => {
    if (!question.rows.some(isGone)) return question;
    const left = question.rows.filter((row) => !isGone(row));
    const rows = question.rows.at(-1)?.isUnsent ? markedUnsent(left) : left;
    return rows.length > 0 ? { ...question, rows } : [];
  });
}

function change(edit: (questions: readonly UnsentQuestion[]) => readonly UnsentQuestion[]): void {
  const { userId, questions: before } = unsentQuestions.getState();
  const questions = edit(before);
  const isSame = questions.length === before.length && questions.every((one, index) => one === before[index]);
  if (isSame) return;
  unsentQuestions.setState({ questions });
  steps
    // Not before those from the last run of the app are here: they would be lost.
    .run(async () => {
      if (isOf(userId)) await keyValue.set(STORAGE_KEY, JSON.stringify(unsentQuestions.getState()));
    })
    .catch((error) => logFailure('[unsentQuestions] persist failed:', error));
}

function readQuestions(text: string | null, userId: string): UnsentQuestion[] {
  const stored = recordOf(parseJson(text));
  if (stored.userId !== userId || !Array.isArray(stored.questions)) return [];
  const isWhole = (one: unknown) => isRecord(one) && Array.isArray(one.rows) && one.rows.length > 0;
  const questions = stored.questions.filter(isWhole) as UnsentQuestion[];
  // Without a thread nothing can have been sent before the app ended.
  return questions.map((one) => (one.threadId ? one : { ...one, rows: markedUnsent(one.rows) }));
}

const markedUnsent = (rows: Rows): Rows =>
  rows.map((row, index) => ({
    ...row,
    localOnly: true,
    isInterrupted: true,
    isUnsent: index === rows.length - 1,
  }));
