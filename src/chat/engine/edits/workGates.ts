import type { ConversationState } from '../Conversation';

// What may begin in a conversation while other things go on in it.

/** A reply is being made, here or for another device. */
export const isBusy = ({ threadStatus, reply }: ConversationState): boolean =>
  threadStatus === 'PROCESSING' || reply.thinking !== 'end';

/** Nobody knows yet whether the server will take a question. Edits are kept by themselves. */
export const isOnItsWay = ({ isSending, isSubmittingEdit, waitingQuestion }: ConversationState): boolean =>
  (isSending && !isSubmittingEdit) || waitingQuestion !== '';

/** Everything that was begun has ended, and nobody is editing a question. The same holds for beginning an edit. */
export const canSendMessage = (state: ConversationState): boolean =>
  canSubmitEdit(state) && !state.editedRowKey;

export const canSubmitEdit = (state: ConversationState): boolean =>
  isFree(state) && !state.isSubmittingEdit && !isBusy(state);

export const canDeleteMessage = (state: ConversationState): boolean =>
  isFree(state) && !state.editedRowKey && state.threadStatus !== 'PROCESSING' && !!state.agentId;

export const canStartNewChat = (state: ConversationState): boolean =>
  isFree(state) && !state.editedRowKey && state.threadStatus !== 'PROCESSING' && !state.waitingQuestion;

/** An open edit leaves the composer alone: the question is edited there. */
export const isInputDisabled = (state: ConversationState, isAuthenticated: boolean): boolean =>
  !isAuthenticated ||
  state.waitingQuestion !== '' ||
  isBusy(state) ||
  state.reply.disableBottomInput ||
  state.isDeleting ||
  isHeldUp(state);

/** Of every row. */
export const areMessageActionsDisabled = (state: ConversationState): boolean =>
  isHeldUp(state) || state.editedRowKey !== '';

const isFree = (state: ConversationState) => !state.isSending && !state.isDeleting && !isHeldUp(state);

/** By an edit that isn't settled, or that may be stored. */
const isHeldUp = ({ isReplacementActive, canStartMessageSync }: ConversationState) =>
  isReplacementActive || !canStartMessageSync;
