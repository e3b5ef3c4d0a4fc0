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
import { patch } from '@/services/watchStores';
import {
  buildRecipeLiveConnectOverrides,
  buildRecipeLiveSystemInstruction,
} from '@/voice/engine/liveInstructions';
import { isSameConversation } from '@/voice/engine/livePlace';
import { isCallActive } from '@/voice/engine/liveVoice';
import { voicePersonasQuery } from '@/voice/personas/data/voicePersonas';
import { type VoiceWork, voiceJobLooksLikeImage, voiceWorkStatusText } from '@/voice/tasks/voiceWork';
import type { ChatSession } from '../chatSession';
import { addToScope } from '../choices/scope';
import { selectedModelOf, setAgentMode } from '../choices/selection';
import { chatIdOf, visitOf } from '../conversation/conversation';
import { closeSheet, closeTransientSheets, openSheet } from '../sheets';

/** What the conversation shows of the call. `connectLiveVoice` keeps it so. */
export type Voice = {
  /** The call's turns as messages. The same list while nothing changed. */
  captions: ChatMessage[];
  /** What a task of the call is working on. */
  work: VoiceWork | null;
};

export const NO_VOICE: Voice = { captions: [], work: null };

export const showOfCall = (chat: ChatSession, changes: Partial<Voice>) => patch(chat.voice, changes);

export const useIsVoiceActive = (chat: ChatSession) => useStore(chat.call, isCallActive);

export function startLiveVoice(chat: ChatSession) {
  closeTransientSheets(chat);
  setAgentMode(chat, false);
  openSheet(chat, 'liveVoice', true);
  void stopDictation();
  // The overlay shows why a call didn't come about.
  connectAsPersona(chat).catch(() => {});
}

async function connectAsPersona({ call, callPersona, sheets }: ChatSession) {
  if (call.snapshot().connectionState === 'error') call.clearError();
  if (isCallActive(call.snapshot())) return;
  const loadPersonas = () =>
    queryClient.prefetchQuery({ ...voicePersonasQuery, retry: false, networkMode: 'always' });
  if (queryClient.getQueryData<UserProfile>(queryKeys.profile)?.has_seen_voice_picker === false) {
    await loadPersonas();
    // The overlay asks whoever has no persona either.
    if (queryClient.getQueryData(voicePersonasQuery.queryKey)?.personas.length === 0) return;
    // Whoever has closed the overlay meanwhile wants no open microphone.
    if (isCallActive(call.snapshot()) || !sheets.snapshot().liveVoice) return;
  }
  // Without options it would take those of a failed call, which may have been a recipe's.
  await call.connect({}, async () => {
    await loadPersonas();
    callPersona.apply();
  });
}

export function closeLiveVoice(chat: ChatSession) {
  closeSheet(chat, 'liveVoice');
  // Its screen couldn’t be drawn: nobody wants a microphone that they didn’t see open.
  if (isCallActive(chat.call.snapshot())) void chat.call.disconnect();
  chat.call.clearLastSession();
}

/** A call goes on in its chat. */
export const leaveCallsWindow = (chat: ChatSession) =>
  isCallActive(chat.call.snapshot()) ? chat.call.goToChat() : closeLiveVoice(chat);

/** False when no call can take the recipe. */
export function launchRecipeInLiveVoice(chat: ChatSession, recipe: PendingRecipe): boolean {
  if (isCallActive(chat.call.snapshot())) return false;
  addToScope(chat, { contexts: recipe.selectedProjects });
  openSheet(chat, 'liveVoice', true);
  void stopDictation();
  connectForRecipe(chat, recipe).catch(() => {});
  return true;
}

async function connectForRecipe({ call }: ChatSession, { metadata, launchOptions, prompt }: PendingRecipe) {
  const recipe = { title: metadata.name, description: metadata.description };
  const systemInstruction = buildRecipeLiveSystemInstruction({ recipe });
  // For this call alone: in the settings the recipe would lead all later calls too.
  const overrides = buildRecipeLiveConnectOverrides({ recipeOptions: launchOptions, systemInstruction });
  // Until then what was entered for it stays under the recipe.
  const onOpen = () => noteSentRecipe(metadata.id);
  await call.connect({ ...overrides, firstWords: prompt, onOpen });
}

/** The conversation on screen is the one in which the latest call began, or has the chat that is named. */
export function isCallsConversation(chat: ChatSession, chatId = chat.call.snapshot().sessionChatId) {
  const visit = chat.call.snapshot().sessionVisit ?? -1;
  return isSameConversation({ visit, chatId }, { visit: visitOf(chat).key, chatId: chatIdOf(chat) });
}

/** Whether what is written for the chat is said in its call. */
export function isWrittenForCall(chat: ChatSession) {
  const model = selectedModelOf(chat);
  if (chat.call.snapshot().connectionState !== 'connected') return false;
  // It would go on in another chat, and nothing here would show it.
  if (!isCallsConversation(chat)) return false;
  return !chat.selection.snapshot().isAgentMode && (!model || getModelCategory(model) === 'chat');
}

/** What a task of the call is doing, in words; null while there is none. */
export function useVoiceWorkLabel(chat: ChatSession) {
  const { text } = useCopy(getChatScreenCopy);
  const chrome = useCopy(getIosChatChromeCopy);
  const work = useStore(chat.voice, (voice) => voice.work);
  const task = useStore(chat.call, ({ voiceActiveTask }) => voiceActiveTask);
  // Making an image has a label of its own.
  const isImage = [work?.title, task?.title, task?.request].some(voiceJobLooksLikeImage);
  return work && (isImage ? text('media.generatingImage') : voiceWorkStatusText(work, chrome));
}
