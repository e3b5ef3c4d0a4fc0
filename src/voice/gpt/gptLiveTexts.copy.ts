/*
 * Registers the texts that a GPT-Live call shows to the user. The engine and the monitor pass
 * these same sentences to `gptText`, so a wording changed here has to change there too.
 */
import { defineUiTexts } from '@/i18n/uiText';

export const gptLiveTexts = defineUiTexts('gptLiveTexts', [
  'A voice command was rejected. Check the chat before relying on the answer.',
  'Camera input is available with Gemini Live.',
  'Could not establish an audio connection.',
  'Could not negotiate the voice connection.',
  'Could not send text to voice.',
  'Could not send the voice update.',
  'Could not start GPT-Live.',
  'Could not update voice sources.',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.',
  'Lookup sources',
  'Screen sharing is available with Gemini Live.',
  'The call has ended. Start a new one to continue.',
  'Voice connection lost. Start a new call to continue.',
  'Voice failed.',
]);
