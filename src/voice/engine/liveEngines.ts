import { currentIosUiText } from '@/i18n/uiText';
import { lazyModule } from '@/services/lazyModule';
import { isGptLiveSupported } from '@/voice/gpt/isGptLiveSupported';
import { type LivePlace, NO_PLACE } from './livePlace';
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

/** What the controller chooses by, and from. */
export type ChatLiveSources = {
  fetchConfig: () => Promise<LiveVoiceConfig>;
  isGptLiveSupported: () => Promise<boolean>;
  loadEngine: (provider: LiveVoiceProvider) => Promise<(meters: LiveMeters) => LiveVoiceEngine>;
};

export const REAL_SOURCES: ChatLiveSources = {
  fetchConfig: fetchLiveVoiceConfig,
  isGptLiveSupported: async () => isGptLiveSupported(),
  loadEngine: async (provider) =>
    provider === 'gemini' ? (await gemini.load()).createGeminiLive : (await gptLive.load()).createGptLive,
};

/** GPT-Live where it is wanted and works, else Gemini. The notice says why it isn't what the user has chosen. */
export async function chooseProvider(
  { fetchConfig, isGptLiveSupported }: ChatLiveSources,
  options: LiveConnectOptions,
): Promise<{ name: LiveVoiceProvider; notice?: string }> {
  if (options.customFunctionDeclarations || options.suppressRetrievalTools) return { name: 'gemini' };
  const config = await fetchConfig().catch(() => null);
  if (config?.preference !== 'gpt-live' || !config.available) return { name: 'gemini' };
  if (await isGptLiveSupported().catch(() => false)) return { name: 'gpt-live' };
  const notice = currentIosUiText(
    liveVoiceTexts,
    'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.',
  );
  return { name: 'gemini', notice };
}

/** The engines of one controller, each told the same. One of them serves: none before the first call. */
export function createLoadedEngines(meters: LiveMeters, onChange: () => void) {
  const engines = new Map<LiveVoiceProvider, LiveVoiceEngine>();
  let provider: LiveVoiceProvider = 'gemini';
  let place = NO_PLACE;
  let settings: Partial<LiveSessionSettings> = {};

  function add(name: LiveVoiceProvider, engine: LiveVoiceEngine) {
    engine.setPlace(place);
    engine.updateSettings(settings);
    engine.subscribe(onChange);
    engines.set(name, engine);
    return engine;
  }

  return {
    provider: () => provider,
    place: () => place,
    serving: () => engines.get(provider),

    /** From now on this one serves. */
    change(name: LiveVoiceProvider, create: (meters: LiveMeters) => LiveVoiceEngine) {
      const engine = engines.get(name) ?? add(name, create(meters));
      // What is left of its last call must not pass for news.
      engine.clearLastSession();
      provider = name;
      return engine;
    },

    setPlace(now: LivePlace) {
      place = now;
      engines.forEach((engine) => void engine.setPlace(now));
    },
    updateSettings(changes: Partial<LiveSessionSettings>) {
      settings = { ...settings, ...changes };
      engines.forEach((engine) => void engine.updateSettings(changes));
    },
    dispose() {
      engines.forEach((engine) => void engine.dispose());
      engines.clear();
    },
  };
}
