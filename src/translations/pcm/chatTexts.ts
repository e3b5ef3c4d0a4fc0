/*
 * Translates general chat texts into Nigerian Pidgin, keyed by the English text: source labels,
 * message states, errors and progress lines for generated media.
 */
import type { chatTexts } from '@/chat/chatTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * 'Please review the attached files.' is worded in the first person, as the user speaking to the
 * assistant, and should stay so. Progress keys end in the single ellipsis character; three
 * separate dots would be a different key.
 */
export default {
  Attachment: 'Attachment',
  'Please review the attached files.': 'Abeg check the files wey I attach.',
  "I'll choose": 'I go pick',
  'The turn could not finish.': 'This turn no fit finish.',
  "That didn't go through. Please try again.": 'E no go through. Abeg try again.',
  "Couldn't reach the server.": 'We no fit reach the server.',
  'New Chat': 'New chat',
  'Failed to create chat': 'We no fit create the chat',
  Unknown: 'We no know',
  'Something went wrong. Please try again or switch to a different model.':
    'Something no go well. Abeg try again or change to another model.',
  'Generated image — open fullscreen': 'Picture wey AI make — open am full screen',
  'Copy message': 'Copy message',
  Queued: 'E dey queue',
  'In context': 'E dey context',
  Source: 'Source',
  Document: 'Document',
  Meeting: 'Meeting',
  'Your Documents': 'Your documents',
  'Generating image…': 'We dey make the picture…',
  'Generating video…': 'We dey make the video…',
  'Generating music…': 'We dey make the music…',
} satisfies Translation<typeof chatTexts>;
