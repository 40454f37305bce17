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
  /** Nothing moves the list, and its end is in view. */
  restsAtEnd: boolean;
}

const NEAR_BOTTOM = 30;
/** Closer than this isn't worth a movement. */
const AT_BOTTOM = 10;
const STREAMING_SPACING_MS = 120;
const KEYBOARD_SETTLE_MS = 80;

/**
 * Decides when the list may move by itself. It follows a growing answer while its reader is at the end, brings a new
 * question into view, and otherwise leaves people where they read: a hand on the list always wins.
 */
export class ListScroll {
  readonly drawn = createStore<DrawnScroll>(() => ({
    isFocused: false,
    keepsPlace: false,
    restsAtEnd: true,
  }));
  isNearBottom = true;
  /** A send has been announced, and its rows aren't there yet. They may replace those of the same question. */
  isSending = false;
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
  /** The scroll after a send: whoever was at the end counts as being there until it arrives. */
  private sendScroll: { wasNearBottom: boolean } | undefined;
  private keyboardMove: { wasNearBottom: boolean } | undefined;
  private lastAutomaticScroll = 0;
  private wantsQuestions = false;

  private readonly automaticScroll = new WaitingTask();
  private readonly frame = new WaitingTask();
  private readonly turnFrame = new WaitingTask();
  private readonly keyboardEnd = new WaitingTask();
  private readonly hold = new FocusHold({
    isAtRest: () => !this.isHeldByHand && !this.keyboardMove,
    onChange: () => this.publish(),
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
      const { automaticScroll, frame, turnFrame, keyboardEnd } = this;
      [automaticScroll, frame, turnFrame, keyboardEnd].forEach((task) => task.cancel());
      [this.hold, this.geometry, this.renderWindow].forEach((part) => part.dispose());
      this.endSend();
    };
  }

  readonly attach = (list: ScrolledList | null) => {
    this.list = list;
  };

  /** After each drawing of the list. */
  follow(turn: ScrolledTurn) {
    this.turn = turn;
    this.hold.follow(turn);
    this.publish();
    // Once it has been laid out.
    if (this.isSending) this.turnFrame.afterFrames(2, () => this.bringSentTurn());
  }

  /** Just before a send adds its rows. */
  prepareForSendScroll() {
    this.geometry.interrupt();
    this.isSending = true;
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

  /** The turn has the screen no longer to itself: what has come last with the answer comes into view. */
  showEnd() {
    if (this.isNearBottom) this.requestSmoothScrollToBottom();
  }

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
    if (forceStick.current && this.isSending) return;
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
    this.publish();
    this.turn.onScrollBegin?.();
  };

  readonly onDragEnd = () => {
    this.isHeldByHand = false;
    this.publish();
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
    this.wantsQuestions = this.isNearBottom;
  };

  readonly onQuestionsShown = () => {
    if (this.wantsQuestions) this.requestSmoothScrollToBottom({ reason: 'quick-questions' });
    this.wantsQuestions = false;
  };

  /** An answer is complete: its buttons and what might be asked next come in below it, and it stays where it is. */
  private isFinishing = () => this.hold.isHeld && !this.turn.isActive;

  private bringSentTurn() {
    const { forceStick } = this.turn;
    if (!this.isSending) return;
    this.isSending = false;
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
    const wasNearBottom = this.isNearBottom;
    this.isNearBottom =
      offset <= NEAR_BOTTOM || this.sendScroll?.wasNearBottom || (wasNearBottom && this.isFinishing());
    this.publish();
    if (this.isNearBottom !== wasNearBottom) this.turn.onIsNearBottomChange?.(this.isNearBottom);
  }

  /** Sizes have come to rest. People whose screen has got another width are brought back to their place. */
  private settle(report: ChatListGeometryReport) {
    this.isScrollable = report.scrollable === true;
    const { forceStick } = this.turn;
    const isBusy = () => this.isHeldByHand || this.sendScroll !== undefined || forceStick.current;
    if (!this.isScrollable && Math.abs(this.offset) <= 1 && !this.isSending && !forceStick.current) {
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
    this.isSending = false;
    this.sendScroll = undefined;
    this.publish();
  }

  private publish() {
    const isAway = !(this.keyboardMove?.wasNearBottom ?? this.isNearBottom);
    this.drawn.setState({
      isFocused: this.hold.isHeld,
      keepsPlace: this.isFinishing() || (this.isScrollable && (this.isSending || isAway)),
      restsAtEnd: this.offset < AT_BOTTOM && !this.isHeldByHand && !this.keyboardMove,
    });
  }
}
