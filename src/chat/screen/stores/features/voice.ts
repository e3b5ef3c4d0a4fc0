import { stopDictation } from '@/chat/composer/dictation/data/dictation';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useCopy } from '@/i18n/useCopy';
import { getModelCategory } from '@/models/data/catalogue';
import { noteSentRecipe, type PendingRecipe } from '@/recipes/stores/pendingRecipe';
import { useStore } from '@/services/createStore';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import type { UserProfile } from '@/services/user/profile';
import { isFeatureAllowed } from '@/services/user/userInit';
import type { UserInitPayload } from '@/services/user/userInitPayload';
import { patch } from '@/services/watchStores';
import { isSameConversation } from '@/voice/engine/liveConversation';
import {
  buildRecipeLiveConnectOverrides,
  buildRecipeLiveSystemInstruction,
} from '@/voice/engine/liveInstructions';
import { isCallActive } from '@/voice/engine/liveVoice';
import { voicePersonasQuery } from '@/voice/personas/data/voicePersonas';
import { type VoiceWork, voiceJobLooksLikeImage, voiceWorkStatusText } from '@/voice/tasks/voiceWork';
import type { ChatSession } from '../chatSession';
import { addToScope } from '../choices/scope';
import { selectedModelOf, setAgentMode } from '../choices/selection';
import { chatIdOf, visitOf } from '../conversation/conversation';
import { closeSheet, closeTransientSheets, openSheet } from '../sheets';

/** What the conversation shows of the call. `connectLiveVoice` keeps this up to date. */
export type Voice = {
  /** The call's turns as messages. Stays the same list while nothing changes. */
  captions: ChatMessage[];
  work: VoiceWork | null;
};

export const NO_VOICE: Voice = { captions: [], work: null };

export const changeVoice = (chat: ChatSession, changes: Partial<Voice>) => patch(chat.voice, changes);

export const useIsVoiceActive = (chat: ChatSession) => useStore(chat.call, isCallActive);

export function startLiveVoice(chat: ChatSession) {
  closeTransientSheets(chat);
  setAgentMode(chat, false);
  openSheet(chat, 'liveVoice', true);
  void stopDictation();
  // The overlay shows the error.
  connectAsPersona(chat).catch(() => {});
}

async function connectAsPersona({ call, callPersona, sheets }: ChatSession) {
  if (call.snapshot().connectionState === 'error') call.clearError();
  if (isCallActive(call.snapshot())) return;
  const loadPersonas = () =>
    queryClient.prefetchQuery({ ...voicePersonasQuery, retry: false, networkMode: 'always' });
  if (queryClient.getQueryData<UserProfile>(queryKeys.profile)?.has_seen_voice_picker === false) {
    await loadPersonas();
    // A user without any persona first chooses a voice in the overlay, which then connects the call.
    if (queryClient.getQueryData(voicePersonasQuery.queryKey)?.personas.length === 0) return;
    // If the user has closed the overlay meanwhile, don't open the microphone.
    if (isCallActive(call.snapshot()) || !sheets.snapshot().liveVoice) return;
  }
  // Pass empty options, as `connect` would otherwise use those of a failed call again.
  await call.connect({}, async () => {
    await loadPersonas();
    callPersona.apply();
  });
}

export function closeLiveVoice(chat: ChatSession) {
  closeSheet(chat, 'liveVoice');
  // Usually the call has ended before. If not, the code of its screen couldn't be loaded, and the user can't see that
  // the microphone is open.
  if (isCallActive(chat.call.snapshot())) void chat.call.disconnect();
  chat.call.clearLastSession();
}

/** Leaves the call's screen. An active call goes on, and its chat is shown. */
export const leaveCallsWindow = (chat: ChatSession) =>
  isCallActive(chat.call.snapshot()) ? chat.call.goToChat() : closeLiveVoice(chat);

/** Starts a call with a recipe. Returns false if another call is active, or if the organisation forbids calls. */
export function launchRecipeInLiveVoice(chat: ChatSession, recipe: PendingRecipe): boolean {
  if (isCallActive(chat.call.snapshot())) return false;
  const init = queryClient.getQueryData<UserInitPayload>(queryKeys.userInit);
  if (init && !isFeatureAllowed(init, 'voice_mode')) return false;
  addToScope(chat, { contexts: recipe.selectedProjects });
  openSheet(chat, 'liveVoice', true);
  void stopDictation();
  connectForRecipe(chat, recipe).catch(() => {});
  return true;
}

async function connectForRecipe({ call }: ChatSession, { metadata, launchOptions, prompt }: PendingRecipe) {
  const recipe = { title: metadata.name, description: metadata.description };
  const systemInstruction = buildRecipeLiveSystemInstruction({ recipe });
  // Pass the recipe for this call only. In the settings, it would apply to all later calls too.
  const overrides = buildRecipeLiveConnectOverrides({ recipeOptions: launchOptions, systemInstruction });
  // The recipe's form keeps what the user has entered until the call is open.
  const onOpen = () => noteSentRecipe(metadata.id);
  await call.connect({ ...overrides, firstWords: prompt, onOpen });
}

/** Whether the latest call belongs to the conversation on screen. Pass `chatId` if the call's chat has just changed. */
export function isCallInConversation(chat: ChatSession, chatId = chat.call.snapshot().sessionChatId) {
  const visit = chat.call.snapshot().sessionVisit ?? -1;
  return isSameConversation({ visit, chatId }, { visit: visitOf(chat).key, chatId: chatIdOf(chat) });
}

/** Whether text from the composer goes to the voice call. */
export function isWrittenForCall(chat: ChatSession) {
  const model = selectedModelOf(chat);
  if (chat.call.snapshot().connectionState !== 'connected') return false;
  if (!isCallInConversation(chat)) return false;
  return !chat.selection.snapshot().isAgentMode && (!model || getModelCategory(model) === 'chat');
}

export function useVoiceWorkLabel(chat: ChatSession) {
  const { text } = useCopy(getChatScreenCopy);
  const chrome = useCopy(getIosChatChromeCopy);
  const work = useStore(chat.voice, (voice) => voice.work);
  const task = useStore(chat.call, ({ voiceActiveTask }) => voiceActiveTask);
  const isImage = [work?.title, task?.title, task?.request].some(voiceJobLooksLikeImage);
  return work && (isImage ? text('media.generatingImage') : voiceWorkStatusText(work, chrome));
}
