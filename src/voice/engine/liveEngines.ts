/*
 * Picks the provider of a call and keeps the engines that have been created. chooseProvider
 * decides on a name, loadEngine gives the factory for it, and switchTo makes that engine the
 * current one, creating it only at its first use. The latest conversation and settings are kept
 * beside the engines, so that one created later starts with the same state as the others.
 */
import { currentIosUiText } from '@/i18n/uiText';
import { lazyModule } from '@/services/lazyModule';
import { isGptLiveSupported } from '@/voice/gpt/isGptLiveSupported';
import { type LiveConversation, NO_CONVERSATION } from './liveConversation';
import type {
  LiveConnectOptions,
  LiveMeters,
  LiveSessionSettings,
  LiveVoiceEngine,
  LiveVoiceProvider,
} from './liveVoice';
import { fetchLiveVoiceConfig, type LiveVoiceConfig } from './liveVoiceConfig';
import { liveVoiceTexts } from './liveVoiceTexts.copy';

const gemini = lazyModule(() => import('@/voice/gemini/createGeminiLive'));
const gptLive = lazyModule(() => import('@/voice/gpt/createGptLive'));

/** Tests replace this. */
export type ChatLiveSources = {
  fetchConfig: () => Promise<LiveVoiceConfig>;
  isGptLiveSupported: () => Promise<boolean>;
  /**
   * Gives a factory, not an engine: switchTo doesn't call it if it already has an engine of that
   * name.
   */
  loadEngine: (provider: LiveVoiceProvider) => Promise<(meters: LiveMeters) => LiveVoiceEngine>;
};

export const REAL_SOURCES: ChatLiveSources = {
  fetchConfig: fetchLiveVoiceConfig,
  // Being async, it also turns an exception into a rejected promise, which chooseProvider catches.
  isGptLiveSupported: async () => isGptLiveSupported(),
  loadEngine: async (provider) =>
    provider === 'gemini' ? (await gemini.load()).createGeminiLive : (await gptLive.load()).createGptLive,
};

/** Chooses GPT-Live if the user prefers it and it works, or else Gemini Live. */
export async function chooseProvider(
  { fetchConfig, isGptLiveSupported }: ChatLiveSources,
  options: LiveConnectOptions,
): Promise<{ name: LiveVoiceProvider; notice?: string }> {
  // GPT-Live doesn't support these options.
  if (options.customFunctionDeclarations || options.suppressRetrievalTools) return { name: 'gemini' };
  // A failed request counts as no preference: the call goes to Gemini Live, without a notice.
  const config = await fetchConfig().catch(() => null);
  if (config?.preference !== 'gpt-live' || !config.available) return { name: 'gemini' };
  if (await isGptLiveSupported().catch(() => false)) return { name: 'gpt-live' };
  // The notice is only for users who prefer GPT-Live and could have it, but whose app can't run
  // it.
  const notice = currentIosUiText(
    liveVoiceTexts,
    'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.',
  );
  return { name: 'gemini', notice };
}

/** All loaded engines receive changes, but only one runs calls. */
export function createLoadedEngines(meters: LiveMeters, onChange: () => void) {
  const engines = new Map<LiveVoiceProvider, LiveVoiceEngine>();
  // Set before any engine exists, so currentEngine() gives undefined until the first switchTo.
  let provider: LiveVoiceProvider = 'gemini';
  let conversation = NO_CONVERSATION;
  let settings: Partial<LiveSessionSettings> = {};

  // Subscribes after passing on the state, so that what the engine reports meanwhile doesn't reach
  // onChange.
  function add(name: LiveVoiceProvider, engine: LiveVoiceEngine) {
    engine.setConversation(conversation);
    engine.updateSettings(settings);
    engine.subscribe(onChange);
    engines.set(name, engine);
    return engine;
  }

  return {
    provider: () => provider,
    conversation: () => conversation,
    currentEngine: () => engines.get(provider),

    switchTo(name: LiveVoiceProvider, create: (meters: LiveMeters) => LiveVoiceEngine) {
      // Has to be read before `provider` changes below. It is undefined at the first switch, and
      // the same engine if the provider stays.
      const previous = engines.get(provider);
      const engine = engines.get(name) ?? add(name, create(meters));
      // The end of a call only removes its files from the engine that ran it.
      if (previous) engine.updateSettings({ attachments: previous.snapshot().settings.attachments });
      // Otherwise, the chat screen would think that the engine's last call was saved just now.
      engine.clearLastSession();
      provider = name;
      return engine;
    },

    setConversation(newConversation: LiveConversation) {
      conversation = newConversation;
      engines.forEach((engine) => void engine.setConversation(newConversation));
    },
    updateSettings(changes: Partial<LiveSessionSettings>) {
      // The merged settings are for engines added later. Existing ones get only the changes, and
      // so keep their own attachments unless these are among them.
      settings = { ...settings, ...changes };
      engines.forEach((engine) => void engine.updateSettings(changes));
    },
    dispose() {
      engines.forEach((engine) => void engine.dispose());
      engines.clear();
    },
  };
}
