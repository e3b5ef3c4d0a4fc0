import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { timeForNextMessage } from '@/chat/messages/data/chatMessage';
import type { ChatMessageStore } from '@/chat/messages/stores/messageStore';
import {
  addOutgoing,
  findOutgoing,
  forgetOutgoing,
  isRecentEnoughToSend,
  type OutgoingMessage,
  outbox,
} from '@/chat/messages/stores/outbox';
import { randomUuid } from '@/services/device/system/randomUuid';
import { cancelHarnessTurn, steerRun } from '@/turns/data/harnessControls';
import type { HarnessFrame } from '@/turns/data/turnTypes';

type Options = {
  draft: ChatDraftStore;
  messages: ChatMessageStore;
  /** Returns whether a turn began. */
  sendNext: (text: string) => Promise<boolean>;
  onError: () => void;
};

const joinTexts = (texts: string[]) => texts.filter(Boolean).join('\n\n');

const waitingMessagesOf = (runId: string) => outbox.snapshot().filter((one) => one.runId === runId);

/**
 * Handles messages that the user writes during a run (the service's work on a turn). The run accepts them ("steer"), or
 * they are sent as the next turn, or they return to the composer.
 */
export function createHarnessFollowUps({ draft, messages, sendNext, onError }: Options) {
  /** The messages that wait in the open conversation. They stay in the outbox when the user leaves it. */
  let waitingHere = new Set<string>();
  /** Waiting messages whose run has ended without accepting them. */
  let forNextTurn = new Set<string>();

  /** Takes messages out of the outbox and the conversation, and returns their text. */
  function withdraw(matches: (followUp: OutgoingMessage) => boolean) {
    const removed = outbox.snapshot().filter((one) => waitingHere.has(one.id) && matches(one));
    if (removed.length === 0) return '';
    messages.remove(removed.map(({ id }) => id));
    for (const { id } of removed) {
      forgetOutgoing(id);
      waitingHere.delete(id);
    }
    return joinTexts(removed.map(({ text }) => text));
  }

  /** Call this when a run has ended. Its messages return to the composer, or `resolveWaiting` sends them ("resend"). */
  function finishRun(runId: string, mode: 'resend' | 'restore') {
    if (mode === 'restore') draft.prepend(withdraw((one) => one.runId === runId));
    else for (const { id } of waitingMessagesOf(runId)) forNextTurn.add(id);
  }

  /** The service has the message, so it must not be sent again. */
  function markDelivered(id: string) {
    if (!waitingHere.has(id)) return;
    messages.change(id, () => ({ harnessSteer: 'delivered', outgoing: undefined }));
    forgetOutgoing(id);
  }

  return {
    finishRun,
    markDelivered,

    async send(run: { chatId: string; runId: string }, typed: string) {
      const text = typed.trim();
      const id = randomUuid();
      const createdAt = timeForNextMessage(messages.getMessages());
      addOutgoing({
        id,
        replyId: randomUuid(),
        kind: 'harness',
        createdAt,
        ...run,
        isNewChat: false,
        text,
        typed: text,
        recipe: null,
        attachments: [],
        copies: [],
        files: [],
        isUploaded: false,
        skills: [],
        status: 'sending',
      });
      waitingHere.add(id);
      messages.insertBeforeReply({ id, role: 'user', content: text, createdAt, harnessSteer: 'queued' });

      const { ok, gone, isUncertain } = await steerRun({ ...run, content: text, messageId: id });
      // Only a refused text returns to the composer now. `gone`: the run is ending, and `finishRun` decides.
      // `isUncertain`: the response was lost, but the run's stream will report the text. If the user has left the chat,
      // the text waits until the run ends.
      if (ok || gone || isUncertain || !findOutgoing(id) || !waitingHere.has(id)) return;
      draft.prepend(withdraw((one) => one.id === id));
      onError();
    },

    /** Handles an event of the run's stream. With "steer", the run reports that it has accepted a message. */
    handleFrame({ type, id }: HarnessFrame, runId: string) {
      // Includes messages that the user sent before leaving this chat and coming back.
      for (const waiting of waitingMessagesOf(runId)) waitingHere.add(waiting.id);
      if (type === 'done') finishRun(runId, 'resend');
      if (type === 'error' || type === 'timeout') finishRun(runId, 'restore');
      // A message that the stored chat has already reported is no longer in the outbox. Then this run counts.
      const intendedRunId = findOutgoing(String(id))?.runId ?? runId;
      if (type === 'steer' && intendedRunId === runId) markDelivered(String(id));
    },

    /** Call this when no turn is running or being prepared, so that no message is left waiting. */
    async resolveWaiting() {
      // Old messages, and those that aren't for the next turn, return to the composer.
      draft.prepend(withdraw((one) => !forNextTurn.has(one.id) || !isRecentEnoughToSend(one)));
      const nextText = withdraw(() => true);
      if (!nextText) return;
      const waitingBefore = waitingHere;
      const isSent = await sendNext(nextText).catch(() => false);
      // `handleLeave` replaces the set.
      const isSameConversation = waitingBefore === waitingHere;
      if (!isSent && isSameConversation) draft.prepend(nextText);
    },

    /**
     * Returns all waiting messages to the composer, even tasks ordered by voice, so that no other turn begins by itself
     * after the user has stopped one.
     */
    stop(chatId: string | null) {
      for (const { id, order, chatId: orderChatId } of outbox.snapshot()) {
        if (!order || orderChatId !== chatId) continue;
        waitingHere.add(id);
        // The order may be on its way to the service.
        void cancelHarnessTurn({ clientUserMessageId: id });
      }
      draft.prepend(withdraw(() => true));
    },

    handleLeave() {
      waitingHere = new Set();
      forNextTurn = new Set();
    },
  };
}
