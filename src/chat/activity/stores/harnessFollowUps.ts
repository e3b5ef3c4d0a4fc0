import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { timeForNextMessage } from '@/chat/messages/data/chatMessage';
import { containsPasted, namesSite } from '@/chat/messages/data/othersTexts';
import type { ChatMessageStore } from '@/chat/messages/stores/messageStore';
import {
  addOutgoing,
  findOutgoing,
  forgetOutgoing,
  isRecentEnoughToSend,
  type OutgoingMessage,
  outbox,
} from '@/chat/messages/stores/outbox';
import { noteSentText } from '@/chat/messages/stores/sentTexts';
import { randomUuid } from '@/services/device/system/randomUuid';
import { untilUserChange } from '@/services/session/userChange';
import { wait } from '@/services/timing';
import { untilOnline } from '@/services/useNetworkStatus';
import { cancelHarnessTurn, steerRun } from '@/turns/data/harnessControls';
import type { HarnessFrame } from '@/turns/data/turnTypes';

type Options = {
  draft: ChatDraftStore;
  messages: ChatMessageStore;
  /** Returns whether a turn began. */
  sendNext: (text: string) => Promise<boolean>;
  onError: () => void;
};

/** Leaves time for the run's stream to be joined again. */
const RETRY_MS = 2000;

const joinTexts = (texts: string[]) => texts.filter(Boolean).join('\n\n');

const messagesForRun = (runId: string) => outbox.snapshot().filter((one) => one.runId === runId);

/**
 * Handles messages that the user writes while the assistant works on a reply (a run). The run may accept them
 * ("steer"): `queued → delivered`. If it ends first, they are sent as the next turn, or return to the composer.
 */
export function createHarnessFollowUps({ draft, messages, sendNext, onError }: Options) {
  /** The open conversation's waiting messages. When the user leaves it, they stay in the outbox. */
  let waitingIds = new Set<string>();
  /** Messages whose run has ended without accepting them. */
  let nextTurnIds = new Set<string>();

  /** Removes waiting messages, and returns their text. */
  function withdraw(matches: (followUp: OutgoingMessage) => boolean) {
    const removed = outbox.snapshot().filter((one) => waitingIds.has(one.id) && matches(one));
    if (removed.length === 0) return '';
    messages.remove(removed.map(({ id }) => id));
    for (const { id } of removed) {
      forgetOutgoing(id);
      waitingIds.delete(id);
    }
    return joinTexts(removed.map(({ text }) => text));
  }

  /** With "resend", `resolveWaiting` sends the run's messages. Otherwise, they return to the composer. */
  function finishRun(runId: string, mode: 'resend' | 'restore') {
    if (mode === 'restore') draft.prepend(withdraw((one) => one.runId === runId));
    else for (const { id } of messagesForRun(runId)) nextTurnIds.add(id);
  }

  function markDelivered(id: string) {
    if (!waitingIds.has(id)) return;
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
      const isTyped = !containsPasted(text);
      if (isTyped || namesSite(text)) void noteSentText(run.chatId, text, !isTyped);
      waitingIds.add(id);
      messages.insertBeforeReply({ id, role: 'user', content: text, createdAt, harnessSteer: 'queued' });

      const isWaitingHere = () => findOutgoing(id) !== undefined && waitingIds.has(id);
      const steer = () => steerRun({ ...run, content: text, messageId: id });
      let answer = await steer();
      // The device is offline, or only the response was lost. If the text has arrived, the run's stream reports it.
      // Otherwise, send it again with the same id, as it may be a correction that can't wait for the run's end.
      while (answer.isUncertain) {
        await untilOnline(untilUserChange());
        await wait(RETRY_MS);
        if (!isWaitingHere()) return;
        answer = await steer();
      }
      // Only a refused text returns to the composer now. If the run is ending (`gone`), `finishRun` decides.
      if (answer.ok || answer.gone || !isWaitingHere()) return;
      draft.prepend(withdraw((one) => one.id === id));
      onError();
    },

    /** The event "steer" reports that the run has accepted the message `id`. */
    handleFrame({ type, id }: HarnessFrame, runId: string) {
      // Includes messages that the user sent before leaving this chat and coming back.
      for (const waiting of messagesForRun(runId)) waitingIds.add(waiting.id);
      if (type === 'done') finishRun(runId, 'resend');
      if (type === 'error' || type === 'timeout') finishRun(runId, 'restore');
      // Ignore messages for other runs. If a message is no longer in the outbox, the stored chat already has it.
      const messageRunId = findOutgoing(String(id))?.runId ?? runId;
      if (type === 'steer' && messageRunId === runId) markDelivered(String(id));
    },

    /** Call this when no turn is running or being prepared. */
    async resolveWaiting() {
      // Old messages, and those that aren't for the next turn, return to the composer.
      draft.prepend(withdraw((one) => !nextTurnIds.has(one.id) || !isRecentEnoughToSend(one)));
      const nextText = withdraw(() => true);
      if (!nextText) return;
      const waitingBefore = waitingIds;
      const isSent = await sendNext(nextText).catch(() => false);
      // When the user leaves, `handleLeave` replaces the set.
      const isSameConversation = waitingBefore === waitingIds;
      if (!isSent && isSameConversation) draft.prepend(nextText);
    },

    /**
     * Returns all waiting messages to the composer, even tasks ordered by voice (`order`), so that no other turn begins
     * by itself.
     */
    stop(chatId: string | null) {
      for (const { id, order, chatId: orderChatId } of outbox.snapshot()) {
        if (!order || orderChatId !== chatId) continue;
        waitingIds.add(id);
        void cancelHarnessTurn({ clientUserMessageId: id });
      }
      draft.prepend(withdraw(() => true));
    },

    handleLeave() {
      waitingIds = new Set();
      nextTurnIds = new Set();
    },
  };
}
