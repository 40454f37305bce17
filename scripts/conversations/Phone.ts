import type { ChatEntryIntent } from '../../src/chat/engine/ChatEntryIntent';
import type { ChatSession } from '../../src/chat/engine/ChatSession';
import type { StreamDisplay } from '../../src/chat/engine/sending';
import type { FastTime } from './FastTime';
import type { Network } from './Network';

export type App = typeof import('./app');

/** What the server gives to somebody who signs in. */
export interface Session {
  name: string;
  userId: string;
  accessToken: string;
  refreshToken: string;
}

const AGENT = { id: 'quilmar', name: 'Quilmar' };

/** A phone with the app on it. What is stored outlives the app; everything else ends with it. */
export class Phone {
  app!: App;
  chat: ChatSession | undefined;
  /** Each chat has its own. */
  composer = { text: '' };
  private readonly below: Pick<Phone, 'chat' | 'composer'>[] = [];
  private appState = 'active';

  constructor(
    private readonly time: FastTime,
    private readonly network: Network,
    /** Answers the app's modules with a state of their own. */
    private readonly load: () => App,
  ) {}

  async launch(): Promise<void> {
    const before = this.app as App | undefined;
    const stored = before && (await read(before));
    globalThis.fetch = this.network.connect();
    this.app = this.load();
    if (stored) await write(this.app, stored);
    this.appState = 'active';
    this.app.device.appState = () => this.appState;
    this.app.networkReturn.isAwaited = async () => !this.network.isThere;
    const listeners = new Set<() => void>();
    this.app.networkReturn.listen = (listener) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    };
    this.network.onReturn = () => [...listeners].forEach((listener) => listener());
    this.app.registerSignOut();
    this.app.connectApiService();
    await this.app.useAuthStore.getState().initAuthState();
    await this.app.useUserStore.getState().initUserInfo();
    this.loadThreads();
  }

  /** From one moment to the next, as phones do it. */
  async kill(): Promise<void> {
    this.chat = undefined;
    this.below.length = 0;
    globalThis.fetch = () => new Promise(() => {});
    this.network.forgetApp();
    this.time.forgetApp();
    await this.time.settle();
    this.time.forgetApp();
  }

  async signIn({ userId, accessToken, refreshToken }: Session): Promise<void> {
    const { useUserStore, useAuthStore, setToken, lastUserIsForgotten } = this.app;
    await lastUserIsForgotten();
    await setToken(accessToken, refreshToken);
    await useAuthStore.getState().setIsAuthenticated(true);
    await useUserStore.getState().setUserInfo({ id: userId });
    this.loadThreads();
  }

  async signOut(): Promise<void> {
    await this.app.signOutLocally('test');
    this.leaveChats();
    this.loadThreads();
  }

  /** What the home screen does. */
  private loadThreads(): void {
    const { useAgentsStore, useAuthStore, useUserStore, bootstrapThreads } = this.app;
    useAgentsStore.getState().updateListData([AGENT]);
    useAgentsStore.getState().setListLoading(false);
    bootstrapThreads({
      preprocessingComplete: true,
      isAuthenticated: useAuthStore.getState().isAuthenticated,
      isAuthLoading: false,
      userId: useUserStore.getState().userInfo?.id,
      hasAgents: true,
      isListLoading: false,
    });
  }

  setAppState(appState: string): void {
    this.appState = appState;
    this.app.playAppStateChange();
  }

  get state() {
    return this.chat!.conversation.getState();
  }

  /** What the app says that it has yet to send. */
  get unsentTexts(): string[] {
    return this.app.unsentQuestions.getState().questions.flatMap(({ rows }) => rows.at(-1)?.text ?? []);
  }

  get threadIds(): string[] {
    return (this.app.useAgentsStore.getState().threadsByAgentId[AGENT.id] ?? []).map(({ id }) => id);
  }

  /** Nobody could go on with a thread that is still fenced off for work that has ended. */
  findLocks(threadId: string): string[] {
    const { app } = this;
    const claim = [AGENT.id, threadId, 'test', 'test'] as const;
    const isClaimed = !app.claimAuthoritativeThreadMessageSync(...claim);
    app.releaseAuthoritativeThreadMessageSync(...claim);
    const locks = {
      'an edit': app.isThreadMessageReplacementActive(AGENT.id, threadId),
      'a reload': isClaimed,
      'a recovery': app.isChatSendRecoveryActive(AGENT.id, threadId),
    };
    return Object.entries(locks).flatMap(([lock, isThere]) =>
      isThere ? `${threadId} is kept by ${lock}` : [],
    );
  }

  /** The next one is opened above it. */
  coverChat(): void {
    const { chat, composer } = this;
    this.below.push({ chat, composer });
    this.chat = undefined;
  }

  /** False where there is none below. */
  goBack(): boolean {
    const uncovered = this.below.pop();
    if (!uncovered) return false;
    this.chat?.dispose();
    Object.assign(this, uncovered);
    this.chat?.entry.takeRequests();
    return true;
  }

  openChat(wish: Partial<ChatEntryIntent> = {}): ChatSession {
    this.chat?.dispose();
    const { useAgentsStore, useProfilesDashboard, ChatSession } = this.app;
    useProfilesDashboard.getState().updateProfileUserId({ id: 'mei', nickname: 'Mei' });
    const entry: ChatEntryIntent = { ...AGENT, content: '', ...wish };
    useAgentsStore.getState().updateAgentChatUserId(entry);
    const composer = (this.composer = { text: '' });
    const typewriter = new Typewriter(this, (text) => chat.flow.onStreamingTextDisplay(text));
    const chat = new ChatSession({
      entry,
      screen: {
        getText: () => composer.text,
        setText: (text) => void (composer.text = text),
        translate: (key) => key,
        stream: () => typewriter.shown,
        isNearBottom: () => true,
        ...silent,
      },
      onSignInNeeded: () => {},
      threadTitleProfileName: () => '',
    });
    chat.conversation.subscribe(({ reply }) =>
      typewriter.show(reply.thinking !== 'end' || reply.hasStreamingText),
    );
    chat.entry.takeRequests();
    return (this.chat = chat);
  }

  private leaveChats(): void {
    for (const { chat } of [this, ...this.below.splice(0)]) chat?.dispose();
    this.chat = undefined;
  }
}

/** Of the chat's list, which draws it only while a reply is under way. */
class Typewriter {
  shown: StreamDisplay | null = null;
  private leave = () => {};

  constructor(
    private readonly phone: Phone,
    private readonly onDisplayTextChange: (text: string) => void,
  ) {}

  show(isWanted: boolean): void {
    if (isWanted === (this.shown !== null)) return;
    this.leave();
    this.shown = isWanted ? this.build() : null;
  }

  private build(): StreamDisplay {
    const reveal = new this.phone.app.Reveal();
    this.leave = () => reveal.stop();
    reveal.configure({ intervalMs: 90, charsPerTick: 3, onDisplayTextChange: this.onDisplayTextChange });
    return {
      start: () => reveal.reset(),
      append: (chunk) => reveal.append(chunk),
      end: () => reveal.end(),
      clear: () => reveal.reset(),
    };
  }
}

/** What only the eye would notice. */
const silent = {
  toast() {},
  stickToBottom() {},
  prepareForSend() {},
  requestSmoothScrollToBottom() {},
  animateNextLayout() {},
  trackEvent() {},
  focusField() {},
  dismissKeyboard() {},
};

async function read({ keyValue, getToken }: App) {
  return { texts: await keyValue.getMany(await keyValue.keys()), tokens: await getToken() };
}

async function write({ keyValue, saveToken }: App, { texts, tokens }: Awaited<ReturnType<typeof read>>) {
  for (const [key, text] of Object.entries(texts)) if (text !== null) await keyValue.set(key, text);
  await saveToken(tokens.accessToken ?? '', tokens.refreshToken ?? '', tokens.tokenClaims ?? '');
}
