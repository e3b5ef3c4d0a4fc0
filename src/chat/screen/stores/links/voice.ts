import { stopDictation } from '@/chat/composer/dictation/data/dictation';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useCopy } from '@/i18n/useCopy';
import { getModelCategory } from '@/models/data/catalogue';
import type { PendingRecipe } from '@/recipes/stores/pendingRecipe';
import { useStore } from '@/services/createStore';
import { patch } from '@/services/watchStores';
import { isCallActive } from '@/voice/engine/liveVoice';
import { type VoiceWork, voiceJobLooksLikeImage, voiceWorkStatusText } from '@/voice/tasks/voiceWork';
import type { ChatSession } from '../chatSession';
import { addToScope } from '../choices/scope';
import { selectedModelOf } from '../choices/selection';
import { closeSheet, closeTransientSheets, openSheet } from '../sheets';
import type { LiveVoiceState } from './liveVoiceLink';

/** What the screen shows of live voice. */
export type Voice = Pick<LiveVoiceState, 'connectionState' | 'task' | 'captionsMode' | 'captions'> & {
  /** What a task of the call is working on. */
  work: VoiceWork | null;
};

export const NO_VOICE: Voice = {
  connectionState: 'disconnected',
  task: null,
  captionsMode: 'off',
  captions: [],
  work: null,
};

export const useIsVoiceActive = (chat: ChatSession) => useStore(chat.voice, isCallActive);

/** Null only in the screen's first draw. */
export const useLiveVoiceController = (chat: ChatSession) => useStore(chat.links, ({ call }) => call ?? null);

/** Its work gets a label of its own. */
const isMakingImage = ({ work, task }: Voice) =>
  [work?.title, task?.title, task?.request].some(voiceJobLooksLikeImage);

export function startLiveVoice(chat: ChatSession) {
  const { voice } = chat.links.snapshot();
  if (!voice) return;
  closeTransientSheets(chat);
  patch(chat.selection, { isAgentMode: false });
  openSheet(chat, 'liveVoice', true);
  void stopDictation();
  voice.start();
}

export function closeLiveVoice(chat: ChatSession) {
  closeSheet(chat, 'liveVoice');
  chat.links.snapshot().voice?.clearLastSession();
}

/** False when no call can take the recipe. */
export function launchRecipeInLiveVoice(chat: ChatSession, recipe: PendingRecipe): boolean {
  const { voice } = chat.links.snapshot();
  if (!voice || isCallActive(voice.snapshot())) return false;
  addToScope(chat, { contexts: recipe.selectedProjects });
  openSheet(chat, 'liveVoice', true);
  void stopDictation();
  // The overlay shows why a call didn't come about.
  voice.startRecipe(recipe).then(
    () => voice.sendText(recipe.prompt),
    () => {},
  );
  return true;
}

/** False when the text is for the chat and not for a call. */
export function sendToLiveVoice(chat: ChatSession, text: string): boolean {
  const { voice } = chat.links.snapshot();
  const model = selectedModelOf(chat);
  if (!text || voice?.snapshot().connectionState !== 'connected') return false;
  if (chat.selection.snapshot().isAgentMode || (model && getModelCategory(model) !== 'chat')) return false;
  voice.sendText(text);
  return true;
}

/** What a task of the call is doing, in words; null while there is none. */
export function useVoiceWorkLabel(chat: ChatSession) {
  const { text } = useCopy(getChatScreenCopy);
  const chrome = useCopy(getIosChatChromeCopy);
  const work = useStore(chat.voice, (voice) => voice.work);
  const isImage = useStore(chat.voice, isMakingImage);
  return work && (isImage ? text('media.generatingImage') : voiceWorkStatusText(work, chrome));
}
