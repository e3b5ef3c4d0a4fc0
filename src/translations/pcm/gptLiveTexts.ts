/*
 * Translates voice call messages into Nigerian Pidgin, keyed by the full English message. They
 * cover connections that fail or drop, updates that could not be sent, and features that need
 * another voice service or a newer app.
 */
import type { Translation } from '@/i18n/copy';
import type { gptLiveTexts } from '@/voice/gpt/gptLiveTexts.copy';

/**
 * Product names stay exactly as in the English key, since users must find the same names in the
 * app. Where a message tells the user what to do next, such as starting a new call or checking the
 * chat, the translation has to keep that step.
 */
export default {
  'A voice command was rejected. Check the chat before relying on the answer.':
    'One voice command no go through. Check the chat before you trust the answer.',
  'Camera input is available with Gemini Live.': 'Camera input dey work with Gemini Live.',
  'Could not establish an audio connection.': 'We no fit connect the audio.',
  'Could not negotiate the voice connection.': 'We no fit arrange the voice connection.',
  'Could not send text to voice.': 'We no fit send the text go voice.',
  'Could not send the voice update.': 'We no fit send the voice update.',
  'Could not start GPT-Live.': 'We no fit start GPT-Live.',
  'Could not update voice sources.': 'We no fit update the voice sources.',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.':
    'GPT-Live need newer version of the app. Update from TestFlight, or change to Gemini Live for Settings.',
  'Lookup sources': 'Sources to check',
  'Screen sharing is available with Gemini Live.': 'Screen sharing dey work with Gemini Live.',
  'Voice connection lost. Start a new call to continue.':
    'Voice connection don cut. Start new call make you continue.',
  'Voice failed.': 'Voice no work.',
} satisfies Translation<typeof gptLiveTexts>;
