import { createRef, type RefObject } from 'react';
import { LayoutAnimation, type TextInput, type View } from 'react-native';
import { PAGE_NAME, type PageName, type TrackingEvent } from '@/analytics/TrackingEvents';
import type { StreamDisplay } from '@/chat/engine/sending';
import type { ChatSessionParts } from '@/chat/engine/ChatSession';
import i18n from '@/i18n/i18n';
import { keyboard } from '@/platform/keyboard';
import ToastManager from '@/ui/overlay/ToastManager';
import type { PagerHandle } from '@/ui/paging/Pager';
import { TextHolder } from './composer/TextHolder';
import type { AgentChatListHandle } from './list/AgentChatList';
import { ComposerRoom } from './list/ComposerRoom';

type TrackEvent = (event: TrackingEvent, properties: { page: PageName }) => void;

/** The views of one chat screen, as the conversation behind it reaches them. Each may be missing at any time. */
export class ScreenHandles {
  readonly text = new TextHolder();
  readonly field: RefObject<TextInput | null> = createRef();
  readonly attachButton: RefObject<View | null> = createRef();
  readonly list: RefObject<AgentChatListHandle | null> = createRef();
  /** Conversation and chart. */
  readonly pager: RefObject<PagerHandle | null> = createRef();
  readonly stream: RefObject<StreamDisplay | null> = createRef();
  /** Set by a send, and taken back by the list once it has gone to its end. */
  readonly forceStickToBottom = { current: false };
  readonly room = new ComposerRoom(() => this.isNearBottom);
  private isNearBottom = true;
  private track?: TrackEvent;

  readonly onIsNearBottomChange = (isNear: boolean): void => {
    this.isNearBottom = isNear;
  };

  /** A suggestion joins what has been written. */
  readonly appendQuestion = (question: string): void => {
    const [before, added] = [this.text.current, question.trim()];
    if (!added) return;
    this.text.current = before && !/\s$/.test(before) ? `${before} ${added}` : before + added;
  };

  /** Events carry the language and the theme of the moment. */
  readonly trackWith = (track: TrackEvent): void => {
    this.track = track;
  };

  readonly port: ChatSessionParts['screen'] = {
    getText: () => this.text.current,
    setText: (text) => {
      this.text.current = text;
    },
    translate: (key, values) => i18n.t(key, values),
    toast: (_kind, text) => void ToastManager.show(text),
    stream: () => this.stream.current,
    isNearBottom: () => this.isNearBottom,
    stickToBottom: () => {
      this.forceStickToBottom.current = true;
    },
    prepareForSend: () => {
      this.room.prepareKeyboardLayoutForSend();
      this.list.current?.prepareForSendScroll();
    },
    requestSmoothScrollToBottom: (reason) => this.list.current?.requestSmoothScrollToBottom({ reason }),
    animateNextLayout: () => LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut),
    trackEvent: (event) => this.track?.(event, { page: PAGE_NAME.AI_REPORTS_CHAT }),
    focusField: () => void requestAnimationFrame(() => this.field.current?.focus()),
    dismissKeyboard: () => keyboard.hide(),
  };
}
