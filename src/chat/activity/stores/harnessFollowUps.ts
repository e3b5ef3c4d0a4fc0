import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { steerRun } from '@/chat/data/turns/harnessControls';
import type { HarnessFrame } from '@/chat/data/turns/turnTypes';
import { timeForNextMessage } from '@/chat/messages/data/chatMessage';
import type { ChatMessageStore } from '@/chat/messages/stores/messageStore';
import { randomUuid } from '@/services/device/system/randomUuid';

type Options = {
  draft: ChatDraftStore;
  messages: ChatMessageStore;
  /** Sends the text as a new turn, and tells whether one began. */
  sendNext: (text: string) => Promise<boolean>;
  onError: () => void;
};

type FollowUp = { id: string; runId: string; content: string };

const join = (texts: string[]) => texts.filter(Boolean).join('\n\n');

/**
 * What the user writes while a run works. Each text is taken in by the run, or sent as the next turn when
 * the run ended before, or given back to the composer.
 */
export function createHarnessFollowUps({ draft, messages, sendNext, onError }: Options) {
  let undelivered: FollowUp[] = [];
  let carryOver = '';
  let conversation = 0;

  const putBack = (text: string) => draft.set(join([text, draft.getSnapshot()]));

  /** Takes them out of the queue and the conversation, and tells what they said. */
  function withdraw(isMeant: (followUp: FollowUp) => boolean = () => true) {
    const taken = undelivered.filter(isMeant);
    if (taken.length === 0) return '';
    undelivered = undelivered.filter((one) => !taken.includes(one));
    messages.setMessages((all) => all.filter(({ id }) => !taken.some((one) => one.id === id)));
    return join(taken.map(({ content }) => content));
  }

  function takeCarryOver() {
    const text = carryOver;
    carryOver = '';
    return text;
  }

  function finish(runId: string, mode: 'resend' | 'restore') {
    const text = withdraw((one) => one.runId === runId);
    if (mode === 'restore') putBack(text);
    else carryOver = join([carryOver, text]);
  }

  return {
    finish,

    async send(target: { chatId: string; runId: string }, text: string) {
      const followUp = { id: randomUuid(), runId: target.runId, content: text.trim() };
      const { id, content } = followUp;
      undelivered.push(followUp);
      messages.setMessages((all) => {
        const reply = all.findIndex(({ isStreaming }) => isStreaming);
        const place = reply < 0 ? all.length : reply;
        const createdAt = timeForNextMessage(all);
        const queued = { id, role: 'user', content, createdAt, harnessSteer: 'queued' } as const;
        return [...all.slice(0, place), queued, ...all.slice(place)];
      });
      draft.set('');

      const { ok, gone } = await steerRun({ ...target, content, messageId: id });
      // A run that takes nothing more is about to end, and its end decides.
      if (ok || gone || !undelivered.includes(followUp)) return;
      putBack(withdraw((one) => one === followUp));
      onError();
    },

    frame({ type, id }: HarnessFrame, runId: string) {
      if (type === 'done') finish(runId, 'resend');
      if (type === 'error' || type === 'timeout') finish(runId, 'restore');
      if (type !== 'steer' || !undelivered.some((one) => one.id === id && one.runId === runId)) return;
      undelivered = undelivered.filter((one) => one.id !== id);
      messages.setMessages((all) =>
        all.map((message) => (message.id === id ? { ...message, harnessSteer: 'delivered' } : message)),
      );
    },

    /** No turn runs or is being prepared: nothing may go on waiting. */
    async settle() {
      putBack(withdraw());
      const text = takeCarryOver();
      if (!text) return;
      const sentIn = conversation;
      const isSent = await sendNext(text).catch(() => false);
      if (!isSent && sentIn === conversation) putBack(text);
    },

    stop: () => putBack(join([takeCarryOver(), withdraw()])),

    /** The conversation is left. */
    drop() {
      conversation += 1;
      undelivered = [];
      carryOver = '';
    },
  };
}
