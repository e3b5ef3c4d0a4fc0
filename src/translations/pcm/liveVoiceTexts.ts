/*
 * Maps English live-voice messages to Nigerian Pidgin, covering call conflicts, a dropped session
 * and the reply indicator.
 */
import type { Translation } from '@/i18n/copy';
import type { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';

/**
 * Each key is the complete English sentence, so its em dash, … character and full stop are part of
 * the property name; retyping one creates a different key.
 */
export default {
  'End the active voice call first.': 'First end the voice call wey dey on.',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.':
    'GPT-Live need new build of the app — na Gemini Live this call dey use. Update from TestFlight, or pick Gemini Live for Settings make this message no show again.',
  'Responding…': 'E dey answer…',
  'Session lost': 'Session don cut',
  'The live session dropped. Tap to reconnect.': 'The live session don cut. Tap make you connect again.',
  'Voice Conversation': 'Voice conversation',
} satisfies Translation<typeof liveVoiceTexts>;
