// What the chat exchanges with the back end and keeps on the device. Any field but an id may be missing in an answer.
// Times are ISO 8601 texts.
import type { BirthDateTime } from '@/bazi/types';
import type { LOCALETYPEEnum } from '@/core/config/apiTypes';

/** A text by the server's names of the languages. */
export type LocalizedText = Partial<Record<`${LOCALETYPEEnum}`, string>>;

export interface Agent {
  id: string;
  name?: string;
  description?: string;
  /** Markdown, like `bio` and the briefs. */
  signature?: string;
  bio?: string;
  roles?: string[];
  /** What the agent is good at; not to be confused with the skills that can be run. */
  skills?: { name?: string; image?: string; brief?: string }[];
  /** Without a picture the first letter of the name stands in. */
  avatar?: string;
  avatarLarge?: string;
  coverImage?: string;
  /** First questions that an empty chat suggests. */
  startPrompts?: string[];
  /** Quick actions above the text field, in order. */
  fastOperators?: AgentFastOperator[];
  /** Ids of the skills in the attach menu. */
  quilmarSkills?: string[];
  /** Of the agent's persona. */
  birthDate?: BirthDateTime;
  createdAt?: string;
  /** Also tells the versions of the agent's pictures apart. */
  updatedAt?: string;
}

/** A ready-made question, or a skill. */
export type AgentFastOperator =
  { type: 'TEXT'; text: string } | { type: 'QUILMAR_SKILL'; quilmarSkillId: string };

/** Something that an agent does on request. */
export interface Skill {
  id: string;
  /** CHIP prepares the text field, INSTRUCTION asks with a form and then runs, DIRECT sends its label at once. */
  type?: 'CHIP' | 'INSTRUCTION' | 'DIRECT';
  label?: LocalizedText;
  title?: LocalizedText;
  prompt?: LocalizedText;
  placeholder?: LocalizedText;
  /** A backslash with an "n" stands for a line break. */
  description?: LocalizedText;
  icon?: string;
  /** Heads the form, and stands in for a missing icon. */
  image?: string;
  /** Id of what an INSTRUCTION runs. */
  instruction?: string;
  /** The fields of its form, in order. */
  components?: InstructionComponent[];
}

export interface InstructionComponent {
  type: 'TEXTINPUT' | 'TEXTAREA' | 'OPTION' | 'PROFILE_SELECTOR' | 'IMAGE_SELECTOR' | 'FILE_SELECTOR';
  /** The key under which the value is sent; without one it is the type, "_" and the field's position. */
  field?: string;
  title?: LocalizedText;
  label?: LocalizedText;
  optional?: boolean;
  /** How many values a selector or an option takes. */
  minItems?: number;
  maxItems?: number;
  options?: { value: string; label?: LocalizedText }[];
  /** In characters. */
  maxLength?: number;
  placeholder?: LocalizedText;
  /** Some answers write it so. */
  placeHolder?: LocalizedText;
  /** Of an upload, in bytes. */
  maxSize?: number;
}

/** One conversation of the user with one agent. */
export interface AgentThread {
  id: string;
  agentId: string;
  userId?: string;
  title?: string;
  /** Without tags it is the agent's plain chat; tags say what a topic thread is about. */
  tags?: string[];
  resources?: ThreadResource[];
  /** PROCESSING while a reply is being made. Missing: IDLE. */
  status?: 'IDLE' | 'PROCESSING';
  /** Of the reply that is being made. */
  traceId?: string;
  stoppable?: boolean;
  /** What the user might ask next. */
  questions?: string[];
  createdAt?: string;
  updatedAt?: string;
}

export type ThreadResource =
  { type: 'PROFILE' | 'ASSET'; id: string } | { type: 'DAILY_GUIDANCE'; id: string; date: CalendarDay };

export interface CalendarDay {
  year: number;
  /** 1 to 12 */
  month: number;
  day: number;
}

export enum RoleEnum {
  USER = 'USER',
  AI = 'AI',
}

export interface AgentMessage {
  /** Begins with "local_" or "loading_" on rows that the server doesn't have. */
  id?: string;
  /** Holds the server's id where `id` doesn't. */
  messageId?: string;
  threadId?: string;
  agentId?: string;
  userId?: string;
  from?: `${RoleEnum}`;
  /** Missing: RESOURCE where there is a resource, else TEXT. */
  type?: 'TEXT' | 'RESOURCE';
  text?: string;
  /** Read where there is no `text`. */
  content?: string;
  resource?: MessageResource;
  /** The server's word for the language in which it was written. */
  locale?: string;
  createdAt?: string;
  updatedAt?: string;

  // From here on only rows that were made on the device.
  clientId?: string;
  /** Holds the place of a reply that hasn't begun. */
  loading?: boolean;
  loadingKind?: 'default' | 'instruction';
  localOnly?: boolean;
  /** The user stopped the reply. */
  isInterrupted?: boolean;
  /** The last row of a question that never arrived. */
  isUnsent?: boolean;
  isStreaming?: boolean;
}

export interface MessageResource {
  /** The server also writes AASET, which means ASSET. */
  type?: 'PROFILE' | 'ASSET' | 'AASET' | 'INSTRUCTION';
  id?: string;
  /** What belongs to the kind: the data of an asset, the form values of an instruction. */
  data?: Record<string, unknown>;
  /** The text of an asset's card, in markdown. */
  widget?: string;
  /** Of an asset. Missing: SUCCESS. */
  status?: 'PROCESSING' | 'SUCCESS' | 'FAILED' | 'DELETED';
  retryCount?: number;
  retryable?: boolean;
  /** The asset's content. */
  appScreen?: string;
  downloadUrl?: string;
}

/** A piece of what the user sends. Resources come before the text. */
export type MessagePart =
  | { type: 'TEXT'; text: string }
  | { type: 'RESOURCE'; resource: { type: 'PROFILE' | 'ASSET' | 'INSTRUCTION'; id: string } };

/** A post in the feed of the agents. */
export interface AgentFeedItem {
  id: string;
  /** Id of the agent that wrote it. */
  publisherId?: string;
  content?: string;
  likeCount?: number;
  /** By the user. */
  liked?: boolean;
  updatedAt?: string;
}
