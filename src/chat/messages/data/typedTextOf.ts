import type { ChatMessage } from './chatMessage';
import { userMessageText } from './userMessageText';

/**
 * The standard text of `textForFiles` in each language. The message may have been sent in another one than the app
 * shows now. If a text changes, add the new one: stored messages keep the old one.
 */
const TEXTS_FOR_FILES = [
  'Please review the attached files.',
  'कृपया अटैच की गई फ़ाइलें देखें।',
  'कृपया संलग्न फाइलहरू हेर्नुहोस्।',
  'অনুগ্রহ করে সংযুক্ত ফাইলগুলো দেখুন।',
];

/** Returns what the user wrote, which may be nothing: a message that has only files is sent with a standard text. */
export function typedTextOf({ content, attachments = [] }: Pick<ChatMessage, 'content' | 'attachments'>) {
  const text = userMessageText(content);
  return attachments.length > 0 && TEXTS_FOR_FILES.includes(text) ? '' : text;
}
