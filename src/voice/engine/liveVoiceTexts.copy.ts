import { defineUiTexts } from '@/i18n/uiText';

/** Texts about starting, ending and saving a call, and for the lock screen. */
export const liveVoiceTexts = defineUiTexts('liveVoiceTexts', [
  'End the active voice call first.',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.',
  'Responding…',
  'Reconnecting…',
  'Session lost',
  'The live session dropped. Tap to reconnect.',
  'Voice Conversation',
  'Your conversation isn’t in its chat yet',
  'It couldn’t be saved just now. It is kept on this device, and goes into its chat as soon as the connection is back.',
  'Your voice conversation couldn’t be saved',
  'Its chat doesn’t take it. The words are kept on this device: copy them to put them elsewhere.',
  'Your voice call has ended',
  'The recording needs the microphone. What was said goes into the call’s chat.',
]);
