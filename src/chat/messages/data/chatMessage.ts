import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { type ClosingNote, storedClosingNote } from '@/chat/activity/data/closingNote';
import {
  appendHarnessMediaToContent,
  mergeHarnessDeliverableAttachments,
} from '@/chat/activity/data/storedDeliverables';
import {
  answeredQuestionFromMetadata,
  pendingQuestionFromMetadata,
} from '@/chat/activity/data/storedQuestions';
import type { ToolExecution } from '@/chat/activity/data/toolExecution';
import type { Belongings } from '@/chat/composer/data/nextMessage';
import type { MessageRow } from '@/chat/data/chatDetail';
import {
  normalizeRecipeMessageMetadata,
  type RecipeMessageMetadata,
} from '@/recipes/data/recipeMessageMetadata';
import type { AppConnectionRequest, HarnessRoute, Questionnaire } from '@/turns/data/turnTypes';
import type { CitationRecord } from './citations';

/** Never mutated: a changed message is a new object. */
export type ChatMessage = StoredPart & TurnPart & { liveMetadata?: LiveMetadata };

/** Updated from the stored row each time the chat is loaded. */
type StoredPart = {
  id: string;
  role: 'user' | 'assistant' | 'system';
  /** The text, including the service's markers such as "[STATUS:x]". */
  content: string;
  /** Milliseconds since the epoch. */
  createdAt?: number;
  model_used?: string | null;
  attachments?: MessageAttachment[];
  recipeMetadata?: RecipeMessageMetadata;
  /** If the message was spoken in live voice, its `kind` is "speech". */
  voiceMetadata?: Record<string, unknown> | null;
  /** The questions with which the run ended. The user can still answer them. */
  harnessPendingQuestion?: Questionnaire | null;
  /** The id of the questions that this message answers. */
  harnessAnsweredQuestion?: string | null;
  harnessClosingNote?: ClosingNote | null;
  /**
   * Whether this is the reply of a turn that works in the user's connected apps. A stored reply only counts if it has a
   * `NARRATION_END`.
   */
  isAgentMessage?: boolean;
};

/** Missing in messages that were loaded from the service. */
type TurnPart = {
  /** What the user selected for the message, in case it is sent again. */
  chosen?: Partial<Belongings>;
  isStreaming?: boolean;
  /** Whether the reply may contain a plan, or questions before one. */
  makesPlan?: boolean;
  reasoningContent?: string;
  toolExecutions?: ToolExecution[];
  authRequests?: AuthRequest[];
  /** The models that were used for the turn, in order. */
  harnessRoutes?: HarnessRoute[];
  turnStartedAtMs?: number;
  /** Why the reply was interrupted. If it had no text yet, its `content` says this instead. */
  failure?: string;
  /** The sources in the text of a reply, set when its turn ends. */
  citations?: CitationRecord[];
  agentStatus?: string | null;
  agentStatusMessage?: string;
  /** Set if the message was typed while a turn ran, or is waiting in the outbox. "delivered": the run has it. */
  harnessSteer?: 'queued' | 'delivered';
  /**
   * Set if the message is shown from the outbox, as the service doesn't have it. "unsent": the user has to try again.
   */
  outgoing?: 'sending' | 'unsent';
  /** For a spoken turn that was saved: the key of the caption that it replaces. */
  liveTurnKey?: string;
};

/** An external app that a turn asks the user to connect. */
export type AuthRequest = AppConnectionRequest & {
  id: string;
  status: 'pending';
  /** Set if the link is from the reply's text. It may lead to a stranger's account. */
  isFromText?: true;
};

/** For a caption, which shows what is said or typed in a voice call before that is stored. */
export type LiveMetadata = {
  turnKey: string;
  /** The turns of the call that the caption shows. */
  sourceTurnIds: string[];
  audioChunks: unknown[];
  sampleRate: number;
  isActive: boolean;
  isProvisional: boolean;
  personaAvatarUrl?: string | null;
  personaAccent?: string | null;
};

export const mapStoredMessages = (rows: MessageRow[]): ChatMessage[] => rows.map(mapMessageRow);

export function mapMessageRow(row: MessageRow): ChatMessage {
  const metadata = row.harness_metadata;
  return {
    id: row.id,
    role: row.role,
    content: appendHarnessMediaToContent(row.content, metadata),
    createdAt: readTime(row.created_at),
    model_used: row.model_used,
    attachments: mergeHarnessDeliverableAttachments(row.attachments, metadata),
    recipeMetadata: normalizeRecipeMessageMetadata(row.recipe_metadata) ?? undefined,
    voiceMetadata: row.voice_metadata,
    harnessPendingQuestion: pendingQuestionFromMetadata(metadata),
    harnessAnsweredQuestion: answeredQuestionFromMetadata(metadata),
    harnessClosingNote: storedClosingNote(metadata?.closingNote),
    isAgentMessage: row.role === 'assistant' && row.content.includes(NARRATION_END),
  };
}

/** Separates what an agent writes about its work from its answer. */
export const NARRATION_END = '[AGENT_NARRATION_END]';

/** The database returns microseconds, which some JavaScript engines can't parse. */
function readTime(time: string): number | undefined {
  const milliseconds = Date.parse(time.replace(/(\.\d{3})\d+/, '$1'));
  return Number.isNaN(milliseconds) ? undefined : milliseconds;
}

/** Returns the current time, or that of the newest message if the phone's clock is behind. */
export const timeForNextMessage = (messages: ChatMessage[]) =>
  messages.reduce((time, { createdAt = 0 }) => Math.max(time, createdAt), Date.now());
