import { lazyModule } from '@/services/lazyModule';
import { isGptLiveSupported } from '@/voice/gpt/isGptLiveSupported';
import type { LiveMeters, LiveVoiceEngine, LiveVoiceProvider } from './liveVoice';
import { fetchLiveVoiceConfig, type LiveVoiceConfig } from './liveVoiceConfig';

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
