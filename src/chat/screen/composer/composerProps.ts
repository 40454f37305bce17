import type { ReactNode, RefObject } from 'react';
import type { TextInput, View } from 'react-native';
import type { Profile } from '@/profiles/types';
import type { ChatEntryIntent, MatchParticipant } from '../../engine/ChatEntryIntent';
import type { InstructionWish } from '../../engine/flow/InstructionQueue';
import type { InstructionQueueItem } from '../../engine/flow/instructionTasks';
import type { TextHolder } from './TextHolder';

/** How much room the composer takes at the foot of the screen. */
export interface ComposerMetrics {
  baseHeight: number;
  /** Of what stands above the box. It keeps its last height while nothing does. */
  accessoryHeight: number;
  reserveAccessory: boolean;
}

export interface MatchAttachment {
  assetId: string;
  title: string;
  relationType: string;
  participants: MatchParticipant[];
  onRemove?: () => void;
}

export interface AgentChatBottomProps {
  agentChatUserId: ChatEntryIntent;

  /** They go along with the next message. The screen takes them away when it goes out, together with the text. */
  selectedProfilesForChat: readonly Profile[];
  setSelectedProfilesForChat: (
    next: readonly Profile[] | ((current: readonly Profile[]) => readonly Profile[]),
  ) => void;
  inputValueRef: TextHolder;
  textInputRef: RefObject<TextInput | null>;
  attachButtonRef: RefObject<View | null>;

  isInputDisabled: boolean;
  isEditingMessage: boolean;
  editingMessageOriginalText: string;
  editingMessageSubmitting: boolean;
  showStopButton: boolean;
  stopButtonEnabled: boolean;
  isAuthenticated: boolean;

  /** Whom the forms of skills are about at first. */
  activeFocusProfileId?: string;
  activeFocusProfileName?: string;
  defaultBaziProfileId?: string;
  defaultBaziProfileName?: string;
  threadTitleProfileName?: string;

  /** True when the task runs or waits. */
  onInstructionGenerate: (request: InstructionWish) => Promise<boolean>;
  instructionQueueItems: readonly InstructionQueueItem[];
  onRemoveQueuedInstructionTask: (taskId: string) => void;

  handleSend: (text: string, options: { analyticsSkillId?: string }) => unknown;
  onStop: () => unknown;
  onRequestLogin: () => void;
  onSubmitMessageEdit: (text: string) => unknown;
  onCancelMessageEdit: () => void;
  /** Draws the report of a match that goes along with the next message. */
  renderMatchAttachment?: (match: MatchAttachment) => ReactNode;
  onRemoveRelationshipMatch?: (assetId: string) => void;
  setFocused: (isFocused: boolean) => void;
  onShortcutSkillConsumed?: () => void;

  maxHeight?: number;
  onLayoutMetricsChange: (metrics: ComposerMetrics) => void;
}
