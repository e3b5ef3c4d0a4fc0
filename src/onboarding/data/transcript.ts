import { buildLocalizedTextOpener } from '../copy/openers';
import type { Conversation, OnboardingChatMessage, TranscriptLine } from './conversation';

/** The assistant speaks first: a typed conversation has its opener, in the language that is chosen by now. */
export const withOpener = ({ messages, languageCode, firstName }: Conversation): OnboardingChatMessage[] =>
  messages[0]?.call
    ? messages
    : [
        { id: 'opener', role: 'assistant', content: buildLocalizedTextOpener(languageCode, firstName) },
        ...messages,
      ];

/** As the service reads it. */
export const transcriptOf = (conversation: Conversation): TranscriptLine[] =>
  withOpener(conversation).map(({ role, content }) => ({ role, content }));
