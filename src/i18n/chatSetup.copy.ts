import { defineCopy } from './copy';

const english = {
  historyUnavailable: 'This chat’s history is unavailable right now. Please try again in a moment.',
  attachmentScopeUnavailable:
    'Files attached to this chat are unavailable right now. Please try again in a moment.',
};

export type ChatSetupCopy = typeof english;
export const getChatSetupCopy = defineCopy('chatSetup', english);
