import { buildLocalizedTextOpener } from '../copy/openers';
import type { Conversation, OnboardingChatMessage, TranscriptLine } from './conversation';

/** Adds the assistant's first message, unless the conversation began with a call, where the model begins by itself. */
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
