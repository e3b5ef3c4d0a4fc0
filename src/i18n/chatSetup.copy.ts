/*
 * Defines two messages for unavailable chat data, read as plain properties rather than through
 * dotted keys.
 */
import { defineCopy } from './copy';

export const getChatSetupCopy = defineCopy('chatSetup', {
  historyUnavailable: 'This chat’s history is unavailable right now. Please try again in a moment.',
  attachmentScopeUnavailable:
    'Files attached to this chat are unavailable right now. Please try again in a moment.',
});
