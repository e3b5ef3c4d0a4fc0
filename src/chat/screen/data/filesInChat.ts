import { distinctFiles, type MessageAttachment } from '@/attachments/data/messageAttachment';
import { isImageUploadType, resolveMimeType } from '@/attachments/data/uploadTypes';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { extractMedia, type FoundMedia, listMedia } from '@/chat/messages/data/media';

/** Returns the files from which the user can choose an answer: all attachments, and the pictures in replies. */
export const filesInChat = (messages: ChatMessage[]): MessageAttachment[] =>
  distinctFiles(
    messages.flatMap((message) => [...picturesIn(message), ...(message.attachments ?? [])]),
  ).filter(({ url }) => url);

/** Generated pictures are only links in the reply's text. */
function picturesIn({ role, content }: ChatMessage): MessageAttachment[] {
  if (role !== 'assistant') return [];
  const found: FoundMedia[] = [];
  extractMedia(content, (media) => found.push(media));
  const { inlineImages, generatedImages } = listMedia(found);
  return [...inlineImages, ...generatedImages].map(({ url }) => {
    const mimeType = resolveMimeType({ name: url.replace(/[?#].*/s, '') });
    return { type: 'image', url, name: '', mimeType: isImageUploadType(mimeType) ? mimeType : 'image/png' };
  });
}
