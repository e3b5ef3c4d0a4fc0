import { buildLocalizedTextOpener } from '../copy/openers';
import type { Conversation, OnboardingChatMessage, TranscriptLine } from './conversation';

/**
 * Adds the assistant's opener to a typed conversation, in the language that is chosen now. In a call, the model says
 * its own.
 */
export const withOpener = ({ messages, languageCode, firstName }: Conversation): OnboardingChatMessage[] =>
  messages[0]?.call
    ? messages
    : [
        { id: 'opener', role: 'assistant', content: buildLocalizedTextOpener(languageCode, firstName) },
        ...messages,
      ];

/** Returns the conversation as the service expects it. */
export const transcriptOf = (conversation: Conversation): TranscriptLine[] =>
  withOpener(conversation).map(({ role, content }) => ({ role, content }));
