import { clearQuestionnaireMemory } from '@/chat/activity/stores/questionnaireMemory';
import { messageIn } from '@/chat/composer/data/draft';
import { armPreset, takeArmedPreset } from '@/chat/composer/stores/armedPreset';
import { armSkill, takeArmedSkills } from '@/chat/composer/stores/armedSkills';
import type { MessageAttachment } from '@/chat/data/attachments/messageAttachment';
import { getUploadErrorAlert } from '@/chat/data/attachments/uploadErrorAlert';
import { ALL_MEETINGS_SENTINEL } from '@/chat/data/chatScope';
import { markListsStale } from '@/chat/data/chats';
import { type ChatMessage, timeForNextMessage } from '@/chat/messages/data/chatMessage';
import {
  forgetOutgoing,
  markUnsent,
  noteOutgoing,
  type OutgoingMessage,
} from '@/chat/messages/stores/outbox';
import { hasTypedMeetingMention } from '@/chat/screen/data/turnRequest';
import { shownLocale } from '@/i18n/shownLocale';
import type { AIMode } from '@/models/data/chatModes';
import { wirePresetId } from '@/models/data/harnessPresets';
import { expectedTurnModel } from '@/models/effort/data/harnessBench';
import { showAlert } from '@/services/alerts';
import { randomUuid } from '@/services/device/system/randomUuid';
import { untilUserChange } from '@/services/session/userChange';
import { wait } from '@/services/timing';
import { chatText, showChatError } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { replaceMeetings } from '../choices/scope';
import { changeComposer, EMPTY_COMPOSER, refillComposer, setAttachments } from '../composer';
import { changeConversation, chatIdOf, folderForNewChat, visitOf } from '../conversation/conversation';
import { endTurn } from '../turn/endTurn';
import { runOf } from '../turn/followUps';
import { resetInteraction } from '../turn/interaction';
import { createStreamCallbacks } from '../turn/streamCallbacks';
import { type AnswerInTurn, beginTurn, isRunning, moveTurn, type Turn } from '../turn/turn';
import { deliverUnseen } from '../turn/unseenDelivery';
import {
  createChatFor,
  loadHistory,
  mintChat,
  mintsChat,
  openStream,
  type Sending,
  uploadFiles,
} from './sendSteps';

export type SendOptions = {
  aiMode?: AIMode;
  /** The reply whose questions before a plan the text answers. */
  interviewMessageId?: string;
  /** What the user wrote during the last turn, whose run didn't take it in. */
  queuedFollowUp?: boolean;
  /** Uploaded already: those of a message that is sent again. */
  files?: MessageAttachment[];
  /** Another try for a message that the service never got. */
  unsent?: OutgoingMessage;
  /** The answers to a parked questionnaire. */
  questionnaire?: AnswerInTurn & { files: MessageAttachment[]; userId: string; assistantId: string };
};

/** What the user is told when a step fails. */
const FAILURES = {
  upload(error: unknown) {
    const { title, message } = getUploadErrorAlert(error, undefined, shownLocale.snapshot());
    showAlert(title, message);
  },
  conversation(error: unknown) {
    console.warn('[Chat] Failed to create chat:', error);
    showChatError('error.createChat');
  },
  other(error: unknown) {
    console.warn('[Chat] Failed to send:', error);
    showChatError('error.generic');
  },
};

/**
 * The one way to start a turn: with the given text, else with what the composer holds. True when its stream
 * has opened. Until then a stop or a failure puts everything back as it was; when the conversation is left,
 * the message goes on to the service all the same.
 */
export async function sendChatTurn(
  chat: ChatSession,
  given?: string,
  options: SendOptions = {},
): Promise<boolean> {
  const { questionnaire, queuedFollowUp, unsent, aiMode } = options;
  // The user didn't press send for these, so what waits in the composer stays there.
  const isQuiet = Boolean(questionnaire || queuedFollowUp || unsent);
  const { attachments, recipe } = unsent ?? (isQuiet ? EMPTY_COMPOSER : chat.composer.snapshot());
  const draft = messageIn(chat.draft.snapshot());
  const text =
    recipe && !unsent ? withAdditionalContext(recipe.prompt, draft.trim()) : (given ?? draft.trim());
  // A suggestion or a regenerate doesn't cost the user what they were writing.
  const keepsDraft = given !== undefined && !recipe;
  const files = unsent?.files ?? questionnaire?.files ?? options.files ?? [];
  const selection = chat.selection.snapshot();
  const kind = unsent?.kind ?? (selection.isAgentMode && !questionnaire ? 'agent' : 'harness');
  if (!text && attachments.length + files.length === 0) return false;

  const run = runOf(chat);
  if (run && Object.keys(options).length === 0 && kind === 'harness' && !recipe && attachments.length === 0) {
    void chat.followUps.send(run, text);
    if (!keepsDraft) chat.draft.handOver({ isKept: true }).leave();
    return false;
  }
  if (isRunning(chat) || chat.composer.snapshot().isEntryPending) return false;

  const visit = visitOf(chat);
  const isHere = () => visit === visitOf(chat);
  let isInComposer = !isQuiet;
  let turn: Turn | undefined;
  const preparation = chat.preparation.begin(attachments.length, {
    onStop: takeBack,
    onLeave: emptyComposer,
  });
  if (!preparation) return false;

  const handed = isQuiet || keepsDraft ? null : chat.draft.handOver({ isKept: true });
  const takesArmed = kind === 'harness' && !isQuiet;
  const preset = takesArmed ? takeArmedPreset() : null;
  const skills = takesArmed ? takeArmedSkills() : [];
  if (hasTypedMeetingMention(text)) replaceMeetings(chat, [ALL_MEETINGS_SENTINEL]);
  // An agent's messages get their ids from the service.
  const makeId = (role: string) => (kind === 'agent' ? `temp-${role}-${Date.now()}` : randomUuid());
  const { isMinted, chatId } = chat.conversation.snapshot();
  const onScreen = chat.messages.getMessages().filter(({ outgoing }) => !outgoing);
  const sending: Sending = {
    message: {
      id: questionnaire?.userId ?? makeId('user'),
      replyId: questionnaire?.assistantId ?? makeId('assistant'),
      kind,
      chatId,
      isNewChat: isMinted || !chatId,
      text,
      typed: !keepsDraft ? draft : draft.trim() ? '' : text,
      recipe,
      attachments,
      copies: [],
      files,
      isUploaded: false,
      presetId: wirePresetId(preset),
      skillIds: skills.map(({ id }) => id),
      ...unsent,
      createdAt: timeForNextMessage(onScreen),
      status: 'sending',
    },
    preparation,
    isHere,
    scope: chat.scope.snapshot(),
    selection: { ...selection, aiMode: aiMode ?? selection.aiMode },
    folderId: folderForNewChat(chat),
    answer: questionnaire,
  };
  const { id } = sending.message;
  const stay = untilUserChange();
  const isOver = () => preparation.signal.aborted || stay.aborted;
  // The answers to a questionnaire stay in its card until they have arrived.
  if (!questionnaire) noteOutgoing(sending.message);

  function emptyComposer() {
    if (!isInComposer) return;
    isInComposer = false;
    if (!handed) return setAttachments(chat, []);
    handed.leave();
    changeComposer(chat, { attachments: [], recipe: null });
  }

  function takeBack() {
    if (unsent) markUnsent(id, { failure: unsent.failure });
    else forgetOutgoing(id);
    if (turn) endTurn(chat, 'withdrawn');
    if (isQuiet) return;
    if (preset) armPreset(preset);
    skills.forEach(armSkill);
    if (!isInComposer) refillComposer(chat, sending.message);
    else handed?.giveBack();
  }

  let reportFailure = FAILURES.upload;
  try {
    if (attachments.length > 0 && !unsent?.isUploaded) await uploadFiles(chat, sending);
    if (isOver()) return false;
    reportFailure = FAILURES.other;

    emptyComposer();
    if (isHere()) turn = showExchange(chat, sending, options);
    if (!sending.message.chatId) {
      reportFailure = FAILURES.conversation;
      if (mintsChat(sending)) mintChat(chat, sending);
      else await createChatFor(chat, sending);
      reportFailure = FAILURES.other;
    }
    const history = kind === 'agent' && chatId ? await loadHistory(sending, onScreen) : onScreen;
    if (isOver()) return false;

    if (turn && isHere()) {
      turn.stream = openStream(sending, history, createStreamCallbacks(chat, turn, false));
      turn.lastSignAt = Date.now();
      moveTurn(chat, { status: 'streaming' });
    } else {
      const { scope } = sending;
      deliverUnseen(chat, { text, userMessageId: id, choice: sending.selection, scope }, (callbacks) =>
        openStream(sending, history, callbacks),
      );
    }
    preparation.finish();
    return true;
  } catch (error) {
    // A browser that leaves the page fails its requests first. No timer runs any more then, so the message
    // stays noted for the next start.
    await wait(0);
    if (isOver()) return false;
    if (isHere()) takeBack();
    else markUnsent(id);
    preparation.finish('error');
    if (sending.message.isNewChat) markListsStale();
    if (isHere()) reportFailure(error);
    return false;
  }
}

const withAdditionalContext = (prompt: string, typed: string) =>
  typed ? `${prompt}\n\n---\n${chatText('prompt.additionalContext')}\n${typed}` : prompt;

/** The user's message and an empty reply, before the service knows of either. */
function showExchange(
  chat: ChatSession,
  { message, selection, scope, answer }: Sending,
  { interviewMessageId }: SendOptions,
) {
  const { id, replyId, kind, createdAt, text, files, recipe } = message;
  const startedAt = Date.now();
  const asked: ChatMessage = {
    id,
    role: 'user',
    createdAt,
    content: text,
    attachments: files.length > 0 ? files : undefined,
    recipeMetadata: recipe?.metadata,
    harnessAnsweredQuestion: answer?.question.requestId,
  };
  const reply: ChatMessage = {
    id: replyId,
    role: 'assistant',
    content: '',
    createdAt,
    isStreaming: true,
    model_used: expectedTurnModel(selection.modelId),
    isAgentMessage: kind === 'agent',
    turnStartedAtMs: startedAt,
  };

  if (!answer) clearQuestionnaireMemory();
  chat.plan.reset();
  chat.plan.onIds({ chatId: chatIdOf(chat) });
  changeConversation(chat, { wantsSuggestions: false });
  const send = {
    text,
    userMessageId: id,
    startedAt,
    choice: selection,
    scope,
    answer,
    interviewMessageId,
  };
  const turn = beginTurn(chat, kind, [asked], reply, send);
  resetInteraction(chat);
  return turn;
}
