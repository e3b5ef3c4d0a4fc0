import { currentIosUiText } from '@/i18n/uiText';
import type { ChatLiveSources } from './liveEngines';
import type { LiveConnectOptions, LiveVoiceProvider } from './liveVoice';
import { liveVoiceTexts } from './liveVoiceTexts.copy';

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
