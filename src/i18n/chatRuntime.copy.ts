/*
 * Defines the English texts for voice input, from the microphone permission to the end of
 * dictation, and one agent label, under flat keys whose dots are part of the name.
 */
import { defineKeyedCopy } from './keyedCopy';

export const getIosChatRuntimeCopy = defineKeyedCopy('chatRuntime', {
  'agent.service': 'Service',
  'voice.permissionTitle': 'Microphone permission',
  'voice.permissionBody': 'Allow microphone access to use voice input.',
  'voice.openSettings': 'Open Settings',
  'voice.missingTitle': 'No microphone found',
  'voice.missingBody': 'Connect a microphone, then try again.',
  'voice.record': 'Record voice message',
  'voice.endedTitle': 'Dictation has stopped',
  'voice.endedBody': 'What you have said so far is being written down. Tap the microphone to go on.',
});
