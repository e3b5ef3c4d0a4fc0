/*
 * German wording for voice calls: connection failures, rejected commands and features tied to a
 * particular voice service. Entries are keyed by the English message, so an error raised in
 * English can be shown in German by looking up its exact text.
 */
import type { Translation } from '@/i18n/copy';
import type { gptLiveTexts } from '@/voice/gpt/gptLiveTexts.copy';

/**
 * Product names stay as they are, because the user has to find the same names in the settings.
 * "Voice" has no single German equivalent here: it becomes "Sprachverbindung" when the technical
 * connection is meant and "Gespräch" when the call is meant. The first message asks the user to
 * check the chat before relying on an answer; keep that warning when shortening it.
 */
export default {
  'A voice command was rejected. Check the chat before relying on the answer.':
    'Ein Sprachbefehl wurde abgelehnt. Prüfe den Chat, bevor du dich auf die Antwort verlässt.',
  'Camera input is available with Gemini Live.': 'Die Kamera ist mit Gemini Live verfügbar.',
  'Could not establish an audio connection.': 'Es konnte keine Audioverbindung hergestellt werden.',
  'Could not negotiate the voice connection.': 'Die Sprachverbindung konnte nicht ausgehandelt werden.',
  'Could not send text to voice.': 'Der Text konnte nicht ins Gespräch gesendet werden.',
  'Could not send the voice update.': 'Die Aktualisierung konnte nicht ins Gespräch gesendet werden.',
  'Could not start GPT-Live.': 'GPT-Live konnte nicht gestartet werden.',
  'Could not update voice sources.': 'Die Quellen des Gesprächs konnten nicht aktualisiert werden.',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.':
    'GPT-Live braucht eine neuere Version der App. Aktualisiere über TestFlight oder wechsle in den Einstellungen zu Gemini Live.',
  'Lookup sources': 'Nachgeschlagene Quellen',
  'Screen sharing is available with Gemini Live.': 'Die Bildschirmfreigabe ist mit Gemini Live verfügbar.',
  'Voice connection lost. Start a new call to continue.':
    'Die Sprachverbindung ist abgebrochen. Starte ein neues Gespräch, um fortzufahren.',
  'Voice failed.': 'Das Gespräch ist fehlgeschlagen.',
} satisfies Translation<typeof gptLiveTexts>;
