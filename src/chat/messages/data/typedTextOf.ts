import { textForFiles } from '@/turns/data/harnessRequest';
import type { ChatMessage } from './chatMessage';
import { userMessageText } from './userMessageText';

/** Returns what the user wrote, which may be nothing: a message that has only files is sent with a standard text. */
export function typedTextOf({ content, attachments = [] }: Pick<ChatMessage, 'content' | 'attachments'>) {
  const text = userMessageText(content);
  return attachments.length > 0 && text === textForFiles() ? '' : text;
}
