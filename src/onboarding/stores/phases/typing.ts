/*
 * Sends what the user writes to the assistant and acts on the reply. Sending moves the draft into
 * the messages and marks a reply as due; the request then adds the answer, and skips the
 * onboarding or starts the workspace if the reply says so. After a failure the reply stays due, so
 * it can be requested again.
 */
import { newMessage } from '@/onboarding/data/conversation';
import { sendOnboardingChat } from '@/onboarding/data/onboardingApi';
import { transcriptOf } from '@/onboarding/data/transcript';
import { readTypedReply } from '@/onboarding/data/typedReply';
import { patch } from '@/services/watchStores';
import type { Connections } from '../connections';
import { log, type OnboardingFlow } from '../flow';
import { generateWorkspace } from './generating';

/** The phase in which the user writes to the assistant. `due` is "reply" while their last message has no reply. */
export function createTypingPhase(
  flow: OnboardingFlow,
  { registerConnection }: Connections,
  skipOnboarding: () => Promise<void>,
) {
  const { conversation, state } = flow;

  async function requestReply() {
    const signal = flow.phaseSignal();
    patch(state, { hasReplyFailed: false });
    try {
      const current = conversation.snapshot();
      const { firstName, languageCode } = current;
      const request = { firstName, languageCode, messages: transcriptOf(current) };
      const body = await flow.inSession((sessionId) => sendOnboardingChat({ ...request, sessionId }, signal));
      if (signal.aborted) return;
      const reply = readTypedReply(body, (app, redirectUrl) =>
        registerConnection({ app, status: 'suggested', redirectUrl }),
      );
      if (reply.next === 'skip') return await skipOnboarding();
      const newMessages = reply.text ? [newMessage('assistant', reply.text)] : [];
      // `current` predates the request, but `sendTypedMessage` adds nothing while a reply is
      // awaited. The draft may have changed since, so it isn't touched.
      patch(conversation, { messages: [...current.messages, ...newMessages], due: { is: 'words' } });
      // Must follow the patch, which would otherwise overwrite the "workspace" that
      // `generateWorkspace` puts in `due`.
      if (reply.next === 'generate') generateWorkspace(flow);
    } catch (error) {
      // The user has left this phase. When it opens again, it requests the reply again.
      if (signal.aborted) return;
      log('Could not send onboarding message', error);
      patch(state, { hasReplyFailed: true });
    }
  }

  return {
    open() {
      if (conversation.snapshot().due.is === 'reply') void requestReply();
    },

    requestReply,
    write: (draft: string) => patch(conversation, { draft }),

    async sendTypedMessage() {
      const { draft, messages, due } = conversation.snapshot();
      // A draft of spaces isn't sent. After a failure the user may write on: if "A" got no reply
      // and "B" is sent, `messages` holds both for the next request.
      if (!draft.trim() || (due.is === 'reply' && !state.snapshot().hasReplyFailed)) return;
      const message = newMessage('user', draft.trim());
      patch(conversation, { draft: '', messages: [...messages, message], due: { is: 'reply' } });
      await requestReply();
    },
  };
}
