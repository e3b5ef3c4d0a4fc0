import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import type { PendingRecipe } from '@/recipes/stores/pendingRecipe';
import type { Stop } from '@/services/watchStores';
import type {
  LiveBootstrapContext,
  LiveConnectionState,
  LiveSavedMessage,
  VoiceActiveTask,
} from '@/voice/engine/liveVoice';

/** Live voice as the chat screen needs it. `connectLiveVoice` couples the two. */
export type LiveVoiceLink = {
  snapshot: () => LiveVoiceState;
  subscribe: (listener: () => void) => Stop;
  /** A task of the call has handed its work to a chat. */
  onWorkHandOff: (listener: (event: { chatId?: string | null }) => void) => Stop;
  /** `announcement` is what the voice would say of the event, `update` what it would only be told. */
  onPlanProgress: (listener: (event: PlanProgress) => void) => Stop;

  /** Where a call takes place and what it may draw on; told all the time, also between calls. */
  setPlace: (place: CallPlace) => void;
  /** Tells a connected call of a change of its scope. */
  addContext: (added: { projectIds: string[]; meetingIds: string[]; needsScopeSync: boolean }) => void;
  /** Clears an old error and takes the default persona. Connects, unless the user has yet to choose a voice. */
  start: () => void;
  /** Takes the recipe's instruction and options, and connects. */
  startRecipe: (recipe: PendingRecipe) => Promise<void>;
  disconnect: () => void;
  sendText: (text: string) => void;
  announceOperationalEvent: (text: string) => void;
  addOperationalContext: (text: string) => void;
  clearLastSession: () => void;
};

export type LiveVoiceState = {
  connectionState: LiveConnectionState;
  sessionChatId: string | null;
  task: VoiceActiveTask | null;
  captionsMode: 'off' | 'minimal' | 'full';
  /** The merged turns of the call, as messages with their `liveMetadata`. The same list while nothing changed. */
  captions: ChatMessage[];
  /** A new object each time that a call has found or made its chat. */
  lastBootstrappedChat: { chatId: string; initialTranscript?: string } | null;
  /** A new object for each call that was saved. */
  lastSavedChat: { chatId: string; messages: LiveSavedMessage[]; isLate?: boolean } | null;
};

export type CallPlace = LiveBootstrapContext & { chatId: string | null };

export type PlanProgress = {
  chatId?: string | null;
  messageId?: string | null;
  status?: string;
  stepProgress?: {
    completed?: number;
    currentStepTitle?: string | null;
    needsInputStepTitle?: string | null;
    failedStepTitle?: string | null;
  };
  announcement: string;
  update: string;
};
