import { newMessage } from '@/onboarding/data/conversation';
import { sendOnboardingChat } from '@/onboarding/data/onboardingApi';
import { transcriptOf } from '@/onboarding/data/transcript';
import { readTypedReply } from '@/onboarding/data/typedReply';
import { patch } from '@/services/watchStores';
import type { Connections } from '../connections';
import { log, type Stage } from '../stage';
import { generateWorkspace } from './generating';

export function createTypingPhase(
  stage: Stage,
  { registerConnection }: Connections,
  skipOnboarding: () => Promise<void>,
) {
  const { conversation, state } = stage;

  /** Requests a reply. If that fails, the conversation stays as it is, and the user can request the reply again. */
  async function askForReply() {
    const signal = stage.stay();
    patch(state, { hasReplyFailed: false });
    try {
      const asked = conversation.snapshot();
      const { firstName, languageCode } = asked;
      const request = { firstName, languageCode, messages: transcriptOf(asked) };
      const body = await stage.inSession((sessionId) =>
        sendOnboardingChat({ ...request, sessionId }, signal),
      );
      if (signal.aborted) return;
      const reply = readTypedReply(body, (app, redirectUrl) =>
        registerConnection({ app, status: 'suggested', redirectUrl }),
      );
      if (reply.next === 'skip') return await skipOnboarding();
      const answer = reply.text ? [newMessage('assistant', reply.text)] : [];
      patch(conversation, { messages: [...asked.messages, ...answer], due: { is: 'words' } });
      if (reply.next === 'generate') generateWorkspace(stage);
    } catch (error) {
      // The user has left this phase. It requests the reply again when it next opens.
      if (signal.aborted) return;
      log('Could not send onboarding message', error);
      patch(state, { hasReplyFailed: true });
    }
  }

  return {
    open() {
      if (conversation.snapshot().due.is === 'reply') void askForReply();
    },

    askForReply,
    write: (draft: string) => patch(conversation, { draft }),

    async sendTypedMessage() {
      const { draft, messages, due } = conversation.snapshot();
      if (!draft.trim() || (due.is === 'reply' && !state.snapshot().hasReplyFailed)) return;
      const message = newMessage('user', draft.trim());
      patch(conversation, { draft: '', messages: [...messages, message], due: { is: 'reply' } });
      await askForReply();
    },
  };
}
