import { lazyModule } from '@/services/lazyModule';
import type { LiveMeters, LiveVoiceEngine, LiveVoiceProvider } from './liveVoice';
import { fetchLiveVoiceConfig, type LiveVoiceConfig } from './liveVoiceConfig';

const gemini = lazyModule(() => import('./gemini/createGeminiLive'));

/** What the controller chooses by, and from. */
export type ChatLiveSources = {
  fetchConfig: () => Promise<LiveVoiceConfig>;
  isGptLiveSupported: () => Promise<boolean>;
  loadEngine: (provider: LiveVoiceProvider) => Promise<(meters: LiveMeters) => LiveVoiceEngine>;
};

export const REAL_SOURCES: ChatLiveSources = {
  fetchConfig: fetchLiveVoiceConfig,
  // This build has no GPT-Live engine yet.
  isGptLiveSupported: async () => false,
  loadEngine: async () => (await gemini.load()).createGeminiLive,
};
