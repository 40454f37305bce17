import { createStore } from 'zustand/vanilla';
import { keyboard } from '@/platform/keyboard';
import { createChatListGeometryObserver, getChatListSettledOffset } from './chatListGeometry';
import type { ChatListGeometryReport } from './chatListGeometry';
import { createChatRenderWindow } from './chatRenderWindow';
import { FocusHold } from './FocusHold';
import type { ScrolledList, ScrolledTurn, ScrollReason, ScrollRequest } from './scrolling';
import { WaitingTask } from './WaitingTask';

/** What the list is drawn by. */
interface DrawnScroll {
  /** The last question has the screen to itself. */
  isFocused: boolean;
  /** What is being read stays where it is, whatever is added below it. */
  keepsPlace: boolean;
}

const NEAR_BOTTOM = 30;
/** Closer than this isn't worth a movement. */
const AT_BOTTOM = 10;
const STREAMING_SPACING_MS = 120;
const KEYBOARD_SETTLE_MS = 80;
/** What comes last with an answer is there by then: its buttons, and what might be asked next. */
const ANSWER_SETTLE_MS = 600;

/**
 * Decides when the list may move by itself. It follows a growing answer while its reader is at the end, brings a new
 * question into view, and otherwise leaves people where they read: a hand on the list always wins.
 */
export class ListScroll {
  readonly drawn = createStore<DrawnScroll>(() => ({ isFocused: false, keepsPlace: false }));
  isNearBottom = true;
  offset = 0;

  private list: ScrolledList | null = null;
  private turn: ScrolledTurn = {
    focusKey: '',
    rowCount: 0,
    isActive: false,
    hasSentMessage: false,
    isGrowing: false,
    isRowAwaited: false,
    isStill: false,
    forceStick: { current: false },
  };
  private isHeldByHand = false;
  private isScrollable = false;
  /** The turn that was the last one before a send, until the new one shows. */
  private turnBeforeSend: string | undefined;
  /** The scroll after a send: whoever was at the end counts as being there until it arrives. */
  private sendScroll: { wasNearBottom: boolean } | undefined;
  private keyboardMove: { wasNearBottom: boolean } | undefined;
  /** An answer has just been completed: what is added below it leaves its reader where they are. */
  private isJustAnswered = false;
  private lastAutomaticScroll = 0;
  private wantsQuestions = false;

  private readonly automaticScroll = new WaitingTask();
  private readonly frame = new WaitingTask();
  private readonly turnFrame = new WaitingTask();
  private readonly keyboardEnd = new WaitingTask();
  private readonly answerEnd = new WaitingTask();
  private readonly hold = new FocusHold({
    isAtRest: () => !this.isHeldByHand && !this.keyboardMove,
    onChange: (isFocused) => this.drawn.setState({ isFocused }),
  });
  private readonly geometry = createChatListGeometryObserver({
    isNearBottom: () => this.isNearBottom,
    onSettled: (report) => this.settle(report),
  });
  // The list asks for the height whenever it chooses its rows, and needn't be told.
  private readonly renderWindow = createChatRenderWindow(() => {}, keyboard.height() > 0);

  /** Answers what ends it. */
  start() {
    const stopListening = keyboard.listen({
      onShown: (_height, duration) => this.followKeyboard(true, duration),
      onHidden: (duration) => this.followKeyboard(false, duration),
    });
    return () => {
      stopListening();
      const { automaticScroll, frame, turnFrame, keyboardEnd, answerEnd } = this;
      [automaticScroll, frame, turnFrame, keyboardEnd, answerEnd].forEach((task) => task.cancel());
      [this.hold, this.geometry, this.renderWindow].forEach((part) => part.dispose());
      this.endSend();
    };
  }

  readonly attach = (list: ScrolledList | null) => {
    this.list = list;
  };

  /** After each drawing of the list. */
  follow(turn: ScrolledTurn) {
    const isNewTurn = turn.focusKey !== this.turn.focusKey;
    const isAnswerOver = this.turn.isActive && !turn.isActive;
    this.turn = turn;
    if (isAnswerOver) this.leaveReaderAlone();
    this.hold.follow(turn);
    // Once it has been laid out.
    if (isNewTurn) this.turnFrame.afterFrames(2, () => this.bringSentTurn());
  }

  /** Just before a send adds its rows. */
  prepareForSendScroll() {
    this.geometry.interrupt();
    this.turnBeforeSend = this.turn.focusKey;
    this.sendScroll = { wasNearBottom: this.isNearBottom };
    this.publish();
  }

  requestSmoothScrollToBottom({ reason = 'external', delayMs = 0 }: ScrollRequest = {}) {
    const sinceLast = Date.now() - this.lastAutomaticScroll;
    const delay = Math.max(
      delayMs,
      reason === 'streaming' ? STREAMING_SPACING_MS - sinceLast : 0,
      reason !== 'send' && this.keyboardMove ? KEYBOARD_SETTLE_MS : 0,
    );
    this.automaticScroll.cancel();
    if (delay > 0) this.automaticScroll.after(delay, () => this.scrollToBottom(reason));
    else this.scrollToBottom(reason);
  }

  /** The focused turn has given its free space back. */
  snapToBottom() {
    if (!this.isNearBottom) return;
    this.automaticScroll.cancel();
    this.scrollTo(0);
    this.frame.afterFrames(1, () => this.scrollTo(0));
  }

  /** A send has been announced, and its rows aren't there yet. */
  readonly isSending = () => this.turnBeforeSend !== undefined;
  readonly isInHand = () => this.isHeldByHand;

  /** By which the rows that are kept drawn are chosen; 0 before anything is known. */
  readonly renderLength = () => this.renderWindow.read();

  /** An answer may grow within the room that is kept for it: the list as a whole then stays as it is. */
  readonly onTurnLayout = () => this.list?.settle?.();

  readonly onContainerLayout = (width: number, height: number) => {
    this.renderWindow.updateViewport(width, height);
    this.geometry.updateViewport(width, height);
  };

  readonly onContentSizeChange = (width: number, height: number) => {
    this.geometry.updateContent(width, height);
    const { forceStick, isGrowing, isRowAwaited } = this.turn;
    if (forceStick.current && this.isSending()) return;
    if (forceStick.current && isRowAwaited) {
      forceStick.current = false;
    } else if (forceStick.current) {
      forceStick.current = false;
      this.requestSmoothScrollToBottom({ reason: 'send' });
    } else if (isGrowing && !this.isHeldByHand && this.isNearBottom && this.offset >= AT_BOTTOM) {
      this.requestSmoothScrollToBottom({ reason: 'streaming' });
    }
  };

  readonly onScroll = (offset: number, viewport?: { width: number; height: number }) => {
    if (viewport) this.geometry.updateViewport(viewport.width, viewport.height);
    this.moveTo(offset);
    if (offset < AT_BOTTOM) this.sendScroll = undefined;
  };

  readonly onDragBegin = () => {
    this.geometry.interrupt();
    this.wantsQuestions = false;
    this.hold.giveWay();
    this.automaticScroll.cancel();
    this.frame.cancel();
    this.turn.forceStick.current = false;
    this.endSend();
    this.isHeldByHand = true;
    this.turn.onScrollBegin?.();
  };

  readonly onDragEnd = () => {
    this.isHeldByHand = false;
    this.hold.scheduleRelease();
  };

  readonly onFlingBegin = () => {
    if (this.sendScroll) return;
    this.geometry.interrupt();
    this.automaticScroll.cancel();
    this.isHeldByHand = true;
    this.hold.scheduleRelease();
    this.turn.onMomentumBegin?.();
  };

  readonly onFlingEnd = () => {
    this.sendScroll = undefined;
    this.onDragEnd();
  };

  /** Places in the history, whose newest row is 0. */
  readonly onVisibleRows = (places: readonly number[]) => {
    const { rowCount, onViewableItemsChanged } = this.turn;
    onViewableItemsChanged?.({ viewableItems: places.map((place) => ({ index: place + rowCount })) });
  };

  readonly onQuestionsWillShow = () => {
    this.wantsQuestions = this.isNearBottom && !this.isJustAnswered;
  };

  readonly onQuestionsShown = () => {
    if (this.wantsQuestions) this.requestSmoothScrollToBottom({ reason: 'quick-questions' });
    this.wantsQuestions = false;
  };

  private leaveReaderAlone() {
    this.isJustAnswered = true;
    this.automaticScroll.cancel();
    this.publish();
    this.answerEnd.after(ANSWER_SETTLE_MS, () => {
      this.isJustAnswered = false;
      this.publish();
    });
  }

  private bringSentTurn() {
    const { focusKey, forceStick } = this.turn;
    if (!this.isSending() || this.turnBeforeSend === focusKey) return;
    this.turnBeforeSend = undefined;
    this.publish();
    if (!forceStick.current) return;
    forceStick.current = false;
    this.requestSmoothScrollToBottom({ reason: 'send' });
  }

  private scrollToBottom(reason: ScrollReason) {
    const isAllowed = () => {
      const { scrollable, pending } = this.geometry.read();
      return reason === 'send' || (!pending && scrollable && !this.isHeldByHand && this.offset >= AT_BOTTOM);
    };
    if (!isAllowed()) return;
    this.lastAutomaticScroll = Date.now();
    this.frame.afterFrames(1, () => {
      if (isAllowed()) this.scrollTo(0, !this.turn.isStill);
    });
  }

  private scrollTo(offset: number, animated = false) {
    this.list?.scrollToOffset({ offset, animated });
    if (!animated) this.moveTo(offset);
  }

  private moveTo(offset: number) {
    this.offset = offset;
    const isNearBottom = this.sendScroll?.wasNearBottom || offset <= NEAR_BOTTOM;
    if (isNearBottom === this.isNearBottom) return;
    this.isNearBottom = isNearBottom;
    this.publish();
    this.turn.onIsNearBottomChange?.(isNearBottom);
  }

  /** Sizes have come to rest. People whose screen has got another width are brought back to their place. */
  private settle(report: ChatListGeometryReport) {
    this.isScrollable = report.scrollable === true;
    const { forceStick } = this.turn;
    const isBusy = () => this.isHeldByHand || this.sendScroll !== undefined || forceStick.current;
    if (!this.isScrollable && Math.abs(this.offset) <= 1 && !this.isSending() && !forceStick.current) {
      this.sendScroll = undefined;
    }
    this.publish();
    if (isBusy() || getChatListSettledOffset(report, this.offset) === undefined) return;
    this.automaticScroll.cancel();
    this.frame.afterFrames(1, () => {
      const now = this.geometry.read();
      const offset = getChatListSettledOffset({ ...report, ...now }, this.offset);
      if (!now.pending && !isBusy() && offset !== undefined) this.scrollTo(offset);
    });
  }

  private followKeyboard(isShown: boolean, duration: number) {
    this.renderWindow.begin(isShown);
    if (!this.keyboardMove) {
      this.geometry.beginTransition();
      this.keyboardMove = { wasNearBottom: this.isNearBottom };
      this.publish();
    }
    this.keyboardEnd.after(Math.max(0, duration) + KEYBOARD_SETTLE_MS, () => {
      this.keyboardMove = undefined;
      this.renderWindow.finish();
      this.geometry.endTransition();
      this.publish();
      this.hold.scheduleRelease();
    });
  }

  private endSend() {
    this.turnBeforeSend = undefined;
    this.sendScroll = undefined;
    this.publish();
  }

  private publish() {
    const isAway = !(this.keyboardMove?.wasNearBottom ?? this.isNearBottom);
    const keepsPlace = this.isJustAnswered || (this.isScrollable && (this.isSending() || isAway));
    if (keepsPlace !== this.drawn.getState().keepsPlace) this.drawn.setState({ keepsPlace });
  }
}
