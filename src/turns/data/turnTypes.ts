import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { RecipeMessageMetadata } from '@/recipes/data/recipeMessageMetadata';
import type { ContextId, LibraryProjectId } from '@/services/ids';

/*
 * A turn is a message of the user and the reply to it. The part of the service that answers turns is called the
 * harness, and its work on one turn is a run. Turns of agents have a stream of their own.
 */

export type ChatSendRequest = {
  /** The service knows the earlier messages. So only the user's last message is sent, except to agents. */
  messages: WireMessage[];
  chatId?: string;
  /** Whether the chat's id was created on this device, and the service may not have stored the chat yet. */
  chatMinted?: boolean;
  clientUserMessageId?: string;
  clientAssistantMessageId?: string;
  questionnaireAnswer?: QuestionnaireReply;
  selectedProjectIds?: ContextId[];
  communityContextIds?: ContextId[];
  selectedMeetingIds?: string[];
  selectedMeetingPeople?: { id: string; displayName: string }[];
  /** Null means no brand kit. If the field is missing, the service chooses one. */
  brandKitId?: string | null;
  presetId?: string;
  skillIds?: string[];
};

export type WireMessage = {
  role: 'user' | 'assistant' | 'system';
  content: string;
  attachments?: MessageAttachment[];
  recipeMetadata?: RecipeMessageMetadata;
};

export type StreamHandle = {
  /** Stops reading the stream. The run itself continues. */
  abort: () => void;
  getRunId: () => string | null;
  setCallbacks: (callbacks: StreamCallbacks) => void;
};

/** After `onComplete` or `onError`, no other callback is called. */
export type StreamCallbacks = {
  onToken: (text: string) => void;
  onComplete: (text: string) => void;
  onError: (error: TurnError) => void;
  onReasoningToken?: (text: string) => void;
} & HarnessCallbacks &
  AgentCallbacks;

/** `httpStatus` is set if the service refused the turn. */
export type TurnError = Error & { httpStatus?: number };

type HarnessCallbacks = {
  /**
   * Receives the next event's number. Returns false if the event was reported before a reconnect. Only its text is then
   * used, because the reply is built anew.
   */
  acceptEvent?: (id: number) => boolean;
  onKeepalive?: () => void;
  onServerStatus?: (text: string) => void;
  onServerIds?: (ids: ServerIds) => void;
  /** Receives frames of all types, each before the callback for its type. */
  onHarnessFrame?: (frame: HarnessFrame) => void;
  onToolCall?: (call: HarnessToolCall) => void;
  onDeliverable?: (deliverable: HarnessDeliverable) => void;
  onRoute?: (route: HarnessRoute) => void;
  /** `final` marks the model that has finished the turn. */
  onModelUsed?: (model: string, info?: { final: true }) => void;
  onApproval?: (approval: HarnessApproval) => void;
  onApprovalResolved?: (callId: string) => void;
  onQuestion?: (questionnaire: Questionnaire) => void;
  onQuestionResolved?: (requestId: string, outcome: string) => void;
  onHarnessPlan?: (todos: HarnessTodo[]) => void;
  /** Whether the user has paused the run. */
  onHarnessPlanHold?: (isHeld: boolean) => void;
};

type AgentCallbacks = {
  onStatusChange?: (status: string, message?: string) => void;
  onToolStart?: (tool: AgentToolStart) => void;
  onToolEnd?: (tool: AgentToolEnd) => void;
  onAuthRequired?: (connection: AppConnectionRequest) => void;
  onContextSummary?: (summary: { text: string; summarizedAt: string }) => void;
};

export type AgentToolStart = {
  name: string;
  input: Record<string, unknown>;
  /** Empty if the service sent none. */
  executionId: string;
  description?: string;
  toolkitSlug?: string;
  displayName?: string;
  highlights?: unknown;
};

export type AgentToolEnd = {
  name: string;
  executionId: string;
  success: boolean;
  output?: unknown;
  error?: string;
  outputSummary?: unknown;
};

export type AppConnectionRequest = { appName: string; authUrl: string; toolkitSlug?: string };

/** An event of a turn ("frame"), as the service sent it. Only its type is checked. */
export type HarnessFrame = { type: string; [field: string]: unknown };

export type ServerIds = { chatId: string | null; assistantMessageId: string | null; runId: string | null };

export type HarnessToolCall = {
  id: string;
  name: string;
  status: 'running' | 'complete' | 'error';
  displayName?: string;
  input?: object;
};

/** A document, page, image or file that the turn has created. */
export type HarnessDeliverable = {
  kind: 'doc' | 'canvas' | 'image' | 'file';
  /** Can be empty if the document was sent as code. */
  url: string;
  name: string;
  code?: string;
  language?: string;
  artifactType?: string;
  title?: string;
  previewUrl?: string;
  workspaceProjectId?: string;
  docId?: string;
  projectId?: LibraryProjectId;
  projectSlug?: string;
  sitePages?: string[];
  mimeType?: string;
  size?: number;
  canvasTabId?: string;
  /** The text on which this version is based. */
  documentBaseCode?: string;
};

/** A tool call for which the run needs the user's permission. */
export type HarnessApproval = {
  callId: string;
  tool: string;
  summary: string;
  /** With a scope, the permission covers a kind of action for the rest of the run. `scope.label` names that kind. */
  scope?: Record<string, unknown>;
};

/** The model for the next step of the turn. */
export type HarnessRoute = { step: number; model: string; role?: string; reason?: string };

export type HarnessTodo = { content: string; status: 'pending' | 'in_progress' | 'completed' };

export type HarnessRunSummary = {
  runId: string;
  /** "running", or how the run ended. */
  status: string;
  title: string | null;
  /** The reply so far. */
  text: string;
  /** The assistant message that the run writes. */
  messageId: string | null;
  startedAt: string | null;
};

export type Questionnaire = {
  /** Empty if there is none. */
  requestId: string;
  questions: HarnessQuestion[];
  askedAt?: string;
  windowMs?: number;
  /** Whether the run ended before the user answered. The answers then start a new turn. */
  parked?: boolean;
};

export type HarnessQuestion = {
  id: string;
  question: string;
  kind: HarnessQuestionKind;
  /** What the service assumes if the user doesn't answer. */
  defaultAssumption: string;
  options?: string[];
  why?: string;
  /** The files that a "file" or "asset" question accepts: "image" or "document". If this is missing, both. */
  accept?: string;
  multiple?: boolean;
  /** The user's answer from the last time. */
  remembered?: string | string[];
  recommended?: string;
  /** Whether the question is only shown on request. */
  advanced?: boolean;
  /** The render setting that the question chooses, with the value to store for each option. */
  setting?: { key: string; values: Record<string, string> };
  optionDescriptions?: Record<string, string>;
  optionSwatches?: Record<string, string[]>;
  /** The question is only asked if an earlier one was answered with one of these options. */
  showWhen?: { questionId: string; options: string[] };
  quiz?: { correctOption?: string; hint?: string; explanation?: string };
  /** How to present the whole questionnaire. Only that of the first question counts. */
  presentation?: QuestionnairePresentation;
};

export type HarnessQuestionKind =
  'single_select' | 'multi_select' | 'text' | 'number' | 'date' | 'file' | 'asset';

export type QuestionnairePresentation = {
  mode?: 'quiz' | 'next_steps' | 'settings';
  quizMode?: 'test' | 'practice';
  title?: string;
  description?: string;
  submitLabel?: string;
};

/**
 * The answers by the ids of their questions. "*" is the user's free note. Keys that begin with "__" are actions of the
 * card itself.
 */
export type QuestionnaireAnswers = Record<string, string | string[]>;

/** If the run has ended, the answers are sent with a new turn. */
export type QuestionnaireReply = { requestId: string; answers: QuestionnaireAnswers };
