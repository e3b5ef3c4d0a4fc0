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

/** A message as the conversation shows it. It is never changed in place: a changed message is a new object. */
export type ChatMessage = StoredPart & TurnPart & { liveMetadata?: LiveMetadata };

/** Read again from the stored row each time the chat loads. */
type StoredPart = {
  id: string;
  role: 'user' | 'assistant' | 'system';
  /** With its in-band markers. */
  content: string;
  /** Milliseconds since the epoch. */
  createdAt?: number;
  model_used?: string | null;
  attachments?: MessageAttachment[];
  recipeMetadata?: RecipeMessageMetadata;
  /** Its `kind` "speech" marks what was spoken in live voice. */
  voiceMetadata?: Record<string, unknown> | null;
  /** Questions with which the run ended; the user may still answer them. */
  harnessPendingQuestion?: Questionnaire | null;
  /** The request that this message of the user answers. */
  harnessAnsweredQuestion?: string | null;
  harnessClosingNote?: ClosingNote | null;
  /** The reply of a turn that works with the user's apps. */
  isAgentMessage?: boolean;
};

/** Known only of a turn that ran on this screen. */
type TurnPart = {
  /** What its user chose for it, which its next try gets, too. */
  chosen?: Partial<Belongings>;
  /** The reply of the running turn: a conversation has at most one. */
  isStreaming?: boolean;
  /** Whether its turn plans: no other reply carries a plan, or questions before one. */
  plans?: boolean;
  reasoningContent?: string;
  toolExecutions?: ToolExecution[];
  authRequests?: AuthRequest[];
  /** The models that served the turn, in their order. */
  harnessRoutes?: HarnessRoute[];
  turnStartedAtMs?: number;
  /** Why it broke off. One that had said nothing yet has that for its text. */
  failure?: string;
  /** The sources of a reply whose text has lost its source marks. */
  citations?: CitationRecord[];
  agentStatus?: string | null;
  agentStatusMessage?: string;
  /** Typed while the turn ran: it waits, or the run has taken it in. */
  harnessSteer?: 'queued' | 'delivered';
  /** The service doesn't have it: it is on its way, or waits for another try. */
  outgoing?: 'sending' | 'unsent';
  /** Of a spoken turn that was saved: the caption whose place it takes. */
  liveTurnKey?: string;
};

/** An outside app that a turn asks the user to connect. */
export type AuthRequest = AppConnectionRequest & {
  id: string;
  status: 'pending';
  /** Its link was found in the reply's text, and not sent by the service: it may lead into anybody's account. */
  isFromText?: true;
};

/** Of a caption: what is being said in a live voice session, before it is stored. */
export type LiveMetadata = {
  turnKey: string;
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

/** Stands between what an agent tells of its work and its answer. */
export const NARRATION_END = '[AGENT_NARRATION_END]';

/** The database writes microseconds, which not every engine reads. */
function readTime(time: string): number | undefined {
  const milliseconds = Date.parse(time.replace(/(\.\d{3})\d+/, '$1'));
  return Number.isNaN(milliseconds) ? undefined : milliseconds;
}

/** Now, but never before a message that is there already: the clock of a phone may be behind. */
export const timeForNextMessage = (messages: ChatMessage[]) =>
  messages.reduce((time, { createdAt = 0 }) => Math.max(time, createdAt), Date.now());
