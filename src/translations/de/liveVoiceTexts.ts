/*
 * Maps English messages shown around a live voice call to German. The English sentence itself is
 * the key, so rewording a source text changes the key here and not just its value. Both imports
 * are types and vanish at runtime.
 */
import type { Translation } from '@/i18n/copy';
import type { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';

export default {
  'End the active voice call first.': 'Beende zuerst das laufende Gespräch.',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.':
    'GPT-Live braucht eine neue Version der App – dieses Gespräch nutzt Gemini Live. Aktualisiere über TestFlight oder wähle in den Einstellungen Gemini Live, um diesen Hinweis auszublenden.',
  'Responding…': 'Antwortet…',
  'Session lost': 'Sitzung verloren',
  'The live session dropped. Tap to reconnect.':
    'Die Live-Sitzung ist abgebrochen. Tippe, um dich neu zu verbinden.',
  'Voice Conversation': 'Sprachunterhaltung',
} satisfies Translation<typeof liveVoiceTexts>;
