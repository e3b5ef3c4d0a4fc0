/*
 * Holds the message for a chat's share link that couldn't be created.
 */
import { defineCopy } from '@/i18n/copy';

export const getChatShareCopy = defineCopy('chatShare', {
  createFailed: 'Failed to create share link',
});
