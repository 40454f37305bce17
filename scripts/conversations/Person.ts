import type { Conversation } from '../../src/chat/engine/Conversation';
import { isUserText } from '../../src/chat/engine/edits/messageEdit';
import { canSendMessage, isInputDisabled } from '../../src/chat/engine/edits/workGates';
import { rowText, rowTime } from '../../src/chat/engine/rows';
import type { AgentMessage } from '../../src/chat/engine/types';
import { REPEATED } from './checks';
import type { FastTime } from './FastTime';
import type { Network } from './Network';
import type { Phone, Session } from './Phone';
import type { Random } from './random';
import { COMPANIES, TOPICS } from './topics';

interface Parts {
  random: Random;
  time: FastTime;
  phone: Phone;
  network: Network;
  /** Each is good for one sign-in. */
  sessions: Session[];
  tell(step: string): void;
}

/** Does with the chat whatever comes to mind, without waiting for what was begun before. */
export class Person {
  /** How often each text was sent. */
  readonly asked = new Map<string, number>();
  /** Questions that nobody may lose: the person hasn't taken them back. */
  readonly written = new Map<string, { at: number; conversation: Conversation }>();
  /** How many questions and skills may have needed a new thread. */
  beginnings = 0;
  /** What was begun and hasn't come to an end. */
  readonly running = new Set<string>();
  private texts = 0;

  constructor(private readonly parts: Parts) {}

  /** Each as often as its weight says. */
  private readonly habits: [weight: number, habit: () => unknown][] = [
    [12, () => this.ask()],
    [4, () => this.sendAgain()],
    [3, () => this.stop()],
    [4, () => this.edit()],
    [3, () => this.remove()],
    [1, () => this.clear()],
    [1, () => this.runSkill()],
    [1, () => this.follow('older messages', this.chat.history.loadOlderMessages())],
    [2, () => this.openOther()],
    [1, () => this.beginNew()],
    [2, () => this.openTopic()],
    [3, () => this.openAbove()],
    [3, () => this.goBack()],
    [2, () => this.leaveAppForAWhile()],
    [1, () => this.askWithoutNetwork()],
    [2, () => this.restart()],
    [1, () => this.changeUser()],
  ];

  async takeStep(): Promise<void> {
    const { random } = this.parts;
    await random.pick(
      this.habits.flatMap(([weight, habit]) => Array.from({ length: weight }, () => habit)),
    )();
  }

  private get chat() {
    return this.parts.phone.chat!;
  }

  private async ask(): Promise<void> {
    await this.waitForReply();
    this.send();
    // Others have seen enough.
    if (this.parts.random.chance(0.1)) this.openOther();
  }

  /** It may be back before anybody has noticed. */
  private async askWithoutNetwork(): Promise<void> {
    const { random, time, network, tell } = this.parts;
    await this.waitForReply();
    tell('the network goes');
    network.isThere = false;
    network.breakOff();
    this.send();
    await time.wait(random.upTo(random.pick([300, 60_000])));
    network.isThere = true;
    tell('the network is back');
  }

  private send(): void {
    const text = this.write('Question');
    const { phone, time, random } = this.parts;
    const { composer } = phone;
    this.chat.conversation.setState({ selectedProfiles: random.pick(COMPANIES) });
    composer.text = text;
    this.written.set(text, { at: time.now(), conversation: this.chat.conversation });
    this.countBeginning();
    const sending = this.chat.handleSend(text);
    this.begin('asks', text, sending);
    // What can't be sent now stays in the composer.
    void sending.then((isSent) => !isSent && composer.text === text && this.written.delete(text));
  }

  private sendAgain(): void {
    const question = this.drawRow(({ isUnsent }) => isUnsent === true);
    if (!question) return;
    this.countBeginning();
    this.begin('sends again', rowText(question), this.chat.sendAgain(question));
  }

  private countBeginning(): void {
    if (!this.parts.phone.state.threadId) this.beginnings++;
  }

  /** Most people let the agent finish. */
  private async waitForReply(): Promise<void> {
    const { random, time, phone } = this.parts;
    for (let left = random.pick([0, 5, 60]); left > 0 && !canSendMessage(phone.state); left--)
      await time.wait(1000);
  }

  private stop(): void {
    this.parts.tell('stops the reply');
    this.chat.stop();
  }

  private async edit(): Promise<void> {
    const { random, time, phone } = this.parts;
    await this.waitForReply();
    const { editing } = this.chat;
    const question = this.drawRow(isUserText);
    if (!question) return;
    editing.beginMessageEdit(question);
    await time.wait(random.upTo(3000));
    const edited = editing.getEditedMessage();
    if (!edited) return;
    const text = this.write('Edited');
    phone.composer.text = text;
    // All that came after it goes too, also what a chat that was just opened doesn't show yet.
    const { messages, threadId } = phone.state;
    for (const row of messages.slice(messages.indexOf(edited))) this.written.delete(rowText(row));
    const editedAt = rowTime(edited) ?? Infinity;
    for (const [question, { at, conversation }] of this.written)
      if (at > editedAt && conversation.getState().threadId === threadId) this.written.delete(question);
    this.countBeginning();
    this.begin(`edits "${rowText(question)}":`, text, editing.submitMessageEdit(edited, text));
    // Who can't wait lets the edit go.
    if (random.chance(0.5)) await time.wait(random.upTo(60_000));
    editing.cancelMessageEdit(true);
  }

  private remove(): void {
    // A reply can be taken hold of once it is complete.
    const message = this.drawRow(({ loading, isStreaming }) => !loading && !isStreaming);
    if (!message) return;
    this.written.delete(rowText(message));
    this.parts.tell(`deletes "${rowText(message) || message.resource?.id}"`);
    this.follow('deletion', this.chat.deletion.deleteMessage(message));
  }

  /** The dialog that asks for it stays open until it is done. */
  private async clear(): Promise<void> {
    if (isInputDisabled(this.parts.phone.state, true)) return;
    this.written.clear();
    this.parts.tell('clears the conversation');
    // Without a network it stays as it is, and says so.
    this.follow(
      'clearing',
      this.chat.clear().catch(() => {}),
    );
  }

  private runSkill(): void {
    this.countBeginning();
    this.parts.tell('runs a skill');
    this.follow('skill', this.chat.queue.generateInstruction({ resourceId: 'child-name' }));
  }

  private openOther(): void {
    const { random, phone, tell } = this.parts;
    const threadId = random.pick([...phone.threadIds, '']);
    tell(`opens the conversation ${threadId.slice(0, 8) || 'of the agent'}`);
    phone.openChat({ threadId });
    // Who knows what to say doesn't wait until all is there.
    if (random.chance(0.3)) this.send();
  }

  private openTopic(): void {
    const { random, phone, tell } = this.parts;
    const topic = random.pick(TOPICS);
    tell(`opens a chat with the source ${topic.source}`);
    if (topic.source === 'daily_guidance') {
      this.beginnings++;
      this.count(topic.dailyGuidance.prompt);
    }
    phone.openChat({ newChat: true, ...topic });
  }

  private openAbove(): void {
    this.parts.tell('keeps the chat below');
    this.parts.phone.coverChat();
    if (this.parts.random.chance(0.5)) this.openOther();
    else this.openTopic();
  }

  private goBack(): void {
    if (this.parts.phone.goBack()) this.parts.tell('goes back to the chat below');
  }

  private beginNew(): void {
    const { phone, tell } = this.parts;
    if (!this.chat.leaveForNewChat()) return;
    tell('begins a new conversation');
    phone.openChat(phone.state.entry);
  }

  private async leaveAppForAWhile(): Promise<void> {
    const { random, time, phone, network, tell } = this.parts;
    const isCutOff = random.chance(0.5);
    tell(`leaves the app${isCutOff ? ', and the network goes' : ''}`);
    phone.setAppState('background');
    network.isThere = !isCutOff;
    if (isCutOff) network.breakOff();
    await time.wait(random.upTo(random.pick([2000, 200_000])));
    network.isThere = true;
    phone.setAppState('active');
    tell('is back');
  }

  private async restart(): Promise<void> {
    const { random, phone, tell } = this.parts;
    const { threadId } = phone.state;
    tell('restarts the app');
    await phone.kill();
    this.running.clear();
    await phone.launch();
    phone.openChat({ threadId: random.chance(0.7) ? threadId : '' });
  }

  private async changeUser(): Promise<void> {
    const { phone, sessions, tell } = this.parts;
    const session = sessions.shift();
    if (!session) return;
    tell(`signs out, and ${session.name} signs in`);
    this.written.clear();
    await phone.signOut();
    await phone.signIn(session);
    phone.openChat();
  }

  private write(kind: string): string {
    const { random } = this.parts;
    return random.chance(0.15) ? REPEATED : `${kind} ${++this.texts}`;
  }

  private begin(deed: string, text: string, work: Promise<unknown>): void {
    this.parts.tell(`${deed} ${text}`);
    this.count(text);
    this.follow(text, work);
  }

  private count(text: string): void {
    this.asked.set(text, (this.asked.get(text) ?? 0) + 1);
  }

  private follow(name: string, work: Promise<unknown>): void {
    const entry = `${name} (${this.parts.time.now()})`;
    this.running.add(entry);
    void work.finally(() => this.running.delete(entry));
  }

  private drawRow(isWanted: (row: AgentMessage) => boolean): AgentMessage | undefined {
    return this.parts.random.pick(this.parts.phone.state.messages.filter(isWanted));
  }
}
