import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { RecipeMessageMetadata } from '@/recipes/data/recipeMessageMetadata';
import type { ContextId, LibraryProjectId } from '@/services/ids';

/** One turn as the chat screen hands it over. */
export type ChatSendRequest = {
  /** Only the last message of the user is sent; the service knows the others. */
  messages: WireMessage[];
  chatId?: string;
  /** The chat's id was made on this device, and the service hasn't stored the chat yet. */
  chatMinted?: boolean;
  clientUserMessageId?: string;
  clientAssistantMessageId?: string;
  questionnaireAnswer?: QuestionnaireReply;
  selectedProjectIds?: ContextId[];
  communityContextIds?: ContextId[];
  selectedMeetingIds?: string[];
  selectedMeetingPeople?: { id: string; displayName: string }[];
  /** Null asks for no brand kit; without this field the service chooses. */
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
  /** Lets go of the stream: nothing is reported afterwards. The run itself goes on. */
  abort: () => void;
  getRunId: () => string | null;
  /** From now on these hear of the stream, in place of those that it was opened with. */
  handOver: (callbacks: StreamCallbacks) => void;
};

/** What a turn's stream reports: at most one of `onComplete` and `onError`, and nothing after it. */
export type StreamCallbacks = {
  onToken: (text: string) => void;
  /** Gets the whole reply. */
  onComplete: (text: string) => void;
  onError: (error: TurnError) => void;
  onReasoningToken?: (text: string) => void;
} & HarnessCallbacks &
  AgentCallbacks;

/** `httpStatus` is there when the service refused the turn. */
export type TurnError = Error & { httpStatus?: number };

type HarnessCallbacks = {
  /** Gets the number of the next event. False when an earlier connection has told it: then only its text counts. */
  takesEvent?: (id: number) => boolean;
  onKeepalive?: () => void;
  onServerStatus?: (text: string) => void;
  onServerIds?: (ids: ServerIds) => void;
  /** Gets every frame as it came, before the callback of its kind. */
  onHarnessFrame?: (frame: HarnessFrame) => void;
  onToolCall?: (call: HarnessToolCall) => void;
  onDeliverable?: (deliverable: HarnessDeliverable) => void;
  onRoute?: (route: HarnessRoute) => void;
  /** Final is the model that finished the turn. */
  onModelUsed?: (model: string, info?: { final: true }) => void;
  onApproval?: (approval: HarnessApproval) => void;
  onApprovalResolved?: (callId: string) => void;
  onQuestion?: (questionnaire: Questionnaire) => void;
  onQuestionResolved?: (requestId: string, outcome: string) => void;
  onHarnessPlan?: (todos: HarnessTodo[]) => void;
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
  /** Empty when the service gave none. */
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

/** One event of a harness turn as the service wrote it: nothing in it is checked but its type. */
export type HarnessFrame = { type: string; [field: string]: unknown };

export type ServerIds = { chatId: string | null; assistantMessageId: string | null; runId: string | null };

export type HarnessToolCall = {
  id: string;
  name: string;
  status: 'running' | 'complete' | 'error';
  displayName?: string;
  input?: object;
};

/** A document, page, picture or file that the turn made. */
export type HarnessDeliverable = {
  kind: 'doc' | 'canvas' | 'image' | 'file';
  /** Empty for a document that came as code. */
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
  /** The text from which this version of a document was made. */
  documentBaseCode?: string;
};

/** The run waits until the user allows or denies a tool call. */
export type HarnessApproval = {
  callId: string;
  tool: string;
  summary: string;
  /** Covers a kind of action for the rest of the run, named by `label`. */
  scope?: Record<string, unknown>;
};

/** The model that takes the next step of the turn. */
export type HarnessRoute = { step: number; model: string; role?: string; reason?: string };

export type HarnessTodo = { content: string; status: 'pending' | 'in_progress' | 'completed' };

export type HarnessRunSummary = {
  runId: string;
  /** "running" while the run is live; anything else is the way it ended. */
  status: string;
  title: string | null;
  /** The reply so far. */
  text: string;
  /** The assistant message that the run writes. */
  messageId: string | null;
  startedAt: string | null;
};

/** The questions with which a run turns to the user. */
export type Questionnaire = {
  /** Empty when the source gave none. */
  requestId: string;
  questions: HarnessQuestion[];
  askedAt?: string;
  windowMs?: number;
  /** The run ended without the answers: they go out with a new turn. */
  parked?: boolean;
};

export type HarnessQuestion = {
  id: string;
  question: string;
  kind: HarnessQuestionKind;
  /** What the service assumes when the user leaves the question open. */
  defaultAssumption: string;
  options?: string[];
  why?: string;
  /** The files that a file or asset question takes: "image", "document", else any but audio. */
  accept?: string;
  multiple?: boolean;
  /** The answer of the last time. */
  remembered?: string | string[];
  recommended?: string;
  /** Shown on request only. */
  advanced?: boolean;
  /** The question chooses a render setting: the value to keep for each option. */
  setting?: { key: string; values: Record<string, string> };
  optionDescriptions?: Record<string, string>;
  optionSwatches?: Record<string, string[]>;
  /** The question counts only when an earlier one was answered with one of the options. */
  showWhen?: { questionId: string; options: string[] };
  quiz?: { correctOption?: string; hint?: string; explanation?: string };
  /** How to present the whole questionnaire; the first question carries it. */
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

/** By question id. "*" is the free note, and keys that begin with "__" carry the card's own actions. */
export type QuestionnaireAnswers = Record<string, string | string[]>;

/** The answers to a parked questionnaire, which go out with a new turn. */
export type QuestionnaireReply = { requestId: string; answers: QuestionnaireAnswers };
