/*
 * Gives a voice the name and the style text that the user sees, both according to the app's
 * language settings.
 */
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { lookUp } from '@/services/parse';
import { getSettingsCopy } from '@/settings/settings.copy';
import { GEMINI_LIVE_VOICE_DESCRIPTIONS } from '@/voice/engine/voiceCatalogue';
import { getGeminiLiveVoiceDisplayName } from '@/voice/ui/data/voiceNames';

export function useVoiceDescription(voice: string) {
  const { locale } = useLocalization();
  const { voiceDescription } = useCopy(getSettingsCopy);
  // The name doesn't depend on the catalogue's descriptions. A voice without one passes an empty
  // text on, so callers should be ready for an empty `style`.
  return {
    name: getGeminiLiveVoiceDisplayName(locale, voice),
    style: voiceDescription(lookUp<string>(GEMINI_LIVE_VOICE_DESCRIPTIONS, voice) ?? ''),
  };
}
