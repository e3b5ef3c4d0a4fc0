import { loadGivenAnswers } from '@/chat/activity/stores/givenAnswers';
import { createHarnessFollowUps } from '@/chat/activity/stores/harnessFollowUps';
import { createHarnessPlanPublisher } from '@/chat/activity/stores/harnessPlan';
import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { keepNextMessage } from '@/chat/composer/stores/keepNextMessage';
import { createNextMessage, type NextMessageStore } from '@/chat/composer/stores/nextMessage';
import type { Scope } from '@/chat/data/chatScope';
import { type ChatMessageStore, createChatMessageStore } from '@/chat/messages/stores/messageStore';
import type { UserModels } from '@/models/data/modelsFromInit';
import { createStore, type Store } from '@/services/createStore';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import { createChatLive } from '@/voice/engine/createChatLive';
import type { LiveVoiceController } from '@/voice/engine/liveVoice';
import { type CallPersona, createCallPersona } from '@/voice/personas/stores/callPersona';
import { showChatError } from './chatAlerts';
import { createScope, startScope } from './choices/scope';
import {
  applySettingsOfRecipe,
  FIRST_SELECTION,
  type Selection,
  startSelection,
  type TurnSettings,
} from './choices/selection';
import { startFetchingFiles } from './conversation/arrivals';
import {
  type Conversation,
  chatIdOf,
  messageList,
  NOT_LOADED,
  newConversation,
  type StoredChat,
  visitOf,
} from './conversation/conversation';
import { startDeletedChat } from './conversation/deletedChat';
import { startSync } from './conversation/sync';
import { startTitles } from './conversation/titles';
import { NO_VOICE, type Voice } from './features/voice';
import { fromFollowUps } from './send/parcel';
import { createSendPreparation, type SendPreparationOwner } from './send/sendPreparation';
import { sendTurn } from './send/sendTurn';
import { startUndeliveredMessages } from './send/undeliveredMessages';
import { startUnsentMessages } from './send/unsentMessages';
import { type Explorer, NO_EXPLORER, type Sheets } from './sheets';
import { startFollowUps } from './turn/followUps';
import { type Interaction, NO_INTERACTION, startQuestionnaireRecovery } from './turn/interaction';
import { startLateAnswers } from './turn/lateAnswers';
import { startRecovery } from './turn/recovery';
import { startReplyActivity } from './turn/replyActivity';
import { abandonTurn } from './turn/stopTurn';
import { IDLE, isRunning, type TurnState } from './turn/turn';

/**
 * The state of one chat screen. Any code may read its stores, but only one file may call `set` or `patch` on each of
 * them (`scripts/lint/each-chat-store-has-one-writer.grit`).
 */
export type ChatSession = {
  conversation: Store<Conversation>;
  /** The open chat as it was last loaded from the service. */
  stored: Store<StoredChat>;
  messages: ChatMessageStore;
  /** The message that the user is about to send. */
  next: NextMessageStore;
  /** The text of that message. */
  draft: ChatDraftStore;
  /** The contexts, meetings and people that the assistant may draw on. */
  scope: Store<Scope>;
  /** The model, the mode and the search settings for the next message. */
  selection: Store<Selection>;
  /** Whether an agent answers in the chats that the user has left, and with which model. */
  agentModes: Map<string, Pick<TurnSettings, 'isAgentMode' | 'agentModel'>>;
  /** Undefined until the start-up data has arrived. */
  catalogue: Store<UserModels | undefined>;
  /** The steps before a message's stream opens, such as uploading its files. */
  preparation: SendPreparationOwner;
  /** The message that is being answered, with its reply. */
  turn: Store<TurnState>;
  /** The last reply's approvals and questions. */
  interaction: Store<Interaction>;
  /** What the user writes while a run is working. */
  followUps: ReturnType<typeof createHarnessFollowUps>;
  /** The run's to-do list. */
  plan: ReturnType<typeof createHarnessPlanPublisher>;
  sheets: Store<Sheets>;
  /** The list of chats or folders in place of an empty conversation. */
  explorer: Store<Explorer>;
  call: LiveVoiceController;
  callPersona: CallPersona;
  voice: Store<Voice>;
  /** The ids of the chats whose title was requested. */
  titled: Set<string>;
};

export function createChatSession(call: LiveVoiceController = createChatLive()): ChatSession {
  const messages = createChatMessageStore();
  const conversation = createStore(newConversation(null));
  const { next, draft } = createNextMessage();

  const chat: ChatSession = {
    conversation,
    stored: createStore(NOT_LOADED),
    messages,
    next,
    draft,
    scope: createScope(conversation, next),
    selection: createStore(FIRST_SELECTION),
    agentModes: new Map(),
    catalogue: createStore<UserModels | undefined>(undefined),
    preparation: createSendPreparation(),
    turn: createStore(IDLE),
    interaction: createStore(NO_INTERACTION),
    followUps: createHarnessFollowUps({
      draft,
      messages,
      sendNext: (text) => sendTurn(chat, fromFollowUps(text)),
      onError: () => showChatError('error.generic', { isUnexpected: true }),
    }),
    plan: createHarnessPlanPublisher(),
    sheets: createStore<Sheets>({}),
    explorer: createStore(NO_EXPLORER),
    call,
    callPersona: createCallPersona(call),
    voice: createStore(NO_VOICE),
    titled: new Set(),
  };
  return chat;
}

/** Starts the background work of a chat screen. When that is stopped, a run goes on at the service. */
export const startChatSession = (chat: ChatSession): Stop =>
  stopAll([
    // A restored draft's recipe has settings of its own.
    keepNextMessage(chat, () => applySettingsOfRecipe(chat)),
    // `watchValue` calls the returned `endRewrite` when the user opens another conversation.
    watchValue(
      [chat.conversation],
      () => visitOf(chat),
      () => chat.draft.endRewrite,
    ),
    watchValue(
      [chat.conversation, chat.turn, messageList(chat)],
      // Answers that were given in another browser tab aren't in the chat's messages, but on the device. They are there
      // when the reply arrives, so read them after each new message.
      () => !isRunning(chat) && [chatIdOf(chat), chat.messages.getMessages().length].join(),
      () => {
        const chatId = chatIdOf(chat);
        if (chatId) void loadGivenAnswers(chatId);
      },
    ),
    startSync(chat),
    startDeletedChat(chat),
    startScope(chat),
    startSelection(chat),
    startTitles(chat),
    startQuestionnaireRecovery(chat),
    startLateAnswers(chat),
    startFollowUps(chat),
    startRecovery(chat),
    startReplyActivity(chat),
    startUnsentMessages(chat),
    startUndeliveredMessages(chat),
    startFetchingFiles(chat),
    () => abandonTurn(chat),
  ]);
