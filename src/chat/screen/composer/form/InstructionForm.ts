import { createStore } from 'zustand/vanilla';
import { logFailure } from '@/core/logs/logFailure';
import { mapSupportedLangsToLocale, type LanguageEnum } from '@/i18n/languages';
import type { InstructionWish } from '../../../engine/flow/InstructionQueue';
import type { Skill } from '../../../engine/types';
import { skillText } from '../sending';
import { buildInstructionData, hasMissingRequiredInstructionFields, profileNamesOf } from './instructionData';
import {
  getInstructionRenderCount,
  initialSlotValues,
  slotKeysOf,
  type SlotProfile,
  type SlotValue,
  type SlotValues,
} from './slots';

export interface InstructionFormState {
  /** Counts the forms. What began for an earlier one must not end in this. */
  instructionFormCounter: number;
  isOpen: boolean;
  /** Stays until the sheet has gone. */
  skill: Skill | null;
  values: SlotValues;
  /** By slot. */
  uploading: Readonly<Partial<Record<string, boolean>>>;
  /** The field whose people are being picked. */
  profileTarget: { component: string; count: number } | null;
  isGenerating: boolean;
  /** The viewers keep their address while they close. */
  imagePreview: Preview;
  filePreview: Preview;
}

export interface Preview {
  isVisible: boolean;
  url: string;
}

/** What the composer knows when the form is handed in. */
export interface GenerateContext {
  /** Nothing may be sent now. */
  isDisabled: boolean;
  defaultProfile: SlotProfile | undefined;
  threadTitleProfileName?: string;
  language: LanguageEnum;
  translate: (key: string) => string;
  toast: (text: string) => void;
  /** True when the task runs or waits. Whatever keeps it from that has been told to the user. */
  generateInstruction: (request: InstructionWish) => Promise<boolean>;
}

const NO_PREVIEW: Preview = { isVisible: false, url: '' };

const emptyForm = () => ({
  values: {},
  uploading: {},
  profileTarget: null,
  imagePreview: NO_PREVIEW,
  filePreview: NO_PREVIEW,
});

/** The form that an INSTRUCTION skill asks with. The composer has one; it is filled anew for each skill. */
export class InstructionForm {
  readonly store = createStore<InstructionFormState>()(() => ({
    instructionFormCounter: 0,
    isOpen: false,
    skill: null,
    isGenerating: false,
    ...emptyForm(),
  }));

  openInstructionForm(skill: Skill, defaultProfile: SlotProfile | undefined): void {
    const values = initialSlotValues(skill.components ?? [], defaultProfile);
    this.startAnew({ values, skill, isOpen: true });
  }

  /** The values are seen until the sheet has gone. */
  closeInstructionForm(): void {
    this.store.setState({ isOpen: false, profileTarget: null });
  }

  /** The user wants the sheet away. */
  dismiss(): void {
    if (!this.store.getState().isGenerating) this.closeInstructionForm();
  }

  /** The sheet has gone. Another skill may have brought it back before that. */
  finishClosing(): void {
    if (!this.store.getState().isOpen) this.startAnew({ skill: null });
  }

  private startAnew(changes: Partial<InstructionFormState>): void {
    this.store.setState(({ instructionFormCounter }) => ({
      ...emptyForm(),
      ...changes,
      instructionFormCounter: instructionFormCounter + 1,
    }));
  }

  /** Answers whether the form that is open now is still there, whenever it is asked. */
  watch(): () => boolean {
    const { instructionFormCounter } = this.store.getState();
    return () => {
      const now = this.store.getState();
      return now.isOpen && now.instructionFormCounter === instructionFormCounter;
    };
  }

  getSlotValue(slotKey: string): SlotValue | undefined {
    return this.store.getState().values[slotKey];
  }

  setSlotValue(slotKey: string, value: SlotValue): void {
    this.store.setState(({ values }) => ({ values: { ...values, [slotKey]: value } }));
  }

  setUploading(slotKey: string, isUploading: boolean): void {
    this.store.setState(({ uploading }) => ({ uploading: { ...uploading, [slotKey]: isUploading } }));
  }

  pickProfilesFor(component: string, count: number): void {
    this.store.setState({ profileTarget: { component, count } });
  }

  /** The people take the slots from the first on; slots beyond them become empty. Without a list nothing changes. */
  finishPicking(profiles?: readonly SlotProfile[]): void {
    const { profileTarget, values } = this.store.getState();
    if (!profileTarget) return;
    const slots = slotKeysOf(profileTarget.component, profileTarget.count);
    const picked = profiles && Object.fromEntries(slots.map((key, slot) => [key, profiles[slot] ?? null]));
    this.store.setState({ profileTarget: null, values: { ...values, ...picked } });
  }

  showPreview(kind: 'imagePreview' | 'filePreview', url: string): void {
    this.store.setState({ [kind]: { isVisible: true, url } });
  }

  hidePreview(kind: 'imagePreview' | 'filePreview'): void {
    this.store.setState((state) => ({ [kind]: { ...state[kind], isVisible: false } }));
  }

  /** Checks the form and hands it in. It stays with its values unless the task was taken. */
  async generateInstructionNow(context: GenerateContext): Promise<void> {
    const { translate, toast, defaultProfile } = context;
    const { skill, values, isGenerating } = this.store.getState();
    if (context.isDisabled) return;
    if (!skill?.id) return void toast(translate('agent:agentchat.instructionMissing'));

    const components = skill.components ?? [];
    const instructionData = buildInstructionData(components, values, defaultProfile);
    const getRenderCount = getInstructionRenderCount;
    if (
      hasMissingRequiredInstructionFields({ components, componentValues: instructionData, getRenderCount })
    ) {
      return void toast(translate('agent:agentchat.instructionIncompleteParameters'));
    }
    if (isGenerating) return;

    const isCurrent = this.watch();
    const locale = mapSupportedLangsToLocale[context.language];
    const isAboutPeople = components.some(({ type }) => type === 'PROFILE_SELECTOR');
    this.store.setState({ isGenerating: true });
    try {
      const isTaken = await context.generateInstruction({
        resourceId: skill.instruction ?? '',
        skillId: skill.id,
        instructionData,
        profileName: isAboutPeople
          ? profileNamesOf(components, values, defaultProfile)
          : (context.threadTitleProfileName?.trim() ?? ''),
        displayName:
          skillText(skill.title, locale) ||
          skillText(skill.label, locale) ||
          translate('agent:agentchat.instructionTaskDefaultName'),
      });
      if (isTaken && isCurrent()) this.closeInstructionForm();
    } catch (error) {
      logFailure('[Instruction][GENERATE_NOW] failed:', error);
      toast(translate('agent:agentchat.generateFailedPleaseRetry'));
    } finally {
      this.store.setState({ isGenerating: false });
    }
  }
}
