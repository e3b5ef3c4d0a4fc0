import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { timeForNextMessage } from '@/chat/messages/data/chatMessage';
import type { ChatMessageStore } from '@/chat/messages/stores/messageStore';
import {
  findOutgoing,
  forgetOutgoing,
  isFresh,
  noteOutgoing,
  type OutgoingMessage,
  outbox,
} from '@/chat/messages/stores/outbox';
import { randomUuid } from '@/services/device/system/randomUuid';
import { cancelHarnessTurn, steerRun } from '@/turns/data/harnessControls';
import type { HarnessFrame } from '@/turns/data/turnTypes';

type Options = {
  draft: ChatDraftStore;
  messages: ChatMessageStore;
  /** Sends the text as a new turn, and tells whether one began. */
  sendNext: (text: string) => Promise<boolean>;
  onError: () => void;
};

const join = (texts: string[]) => texts.filter(Boolean).join('\n\n');

const waitingFor = (runId: string) => outbox.snapshot().filter((one) => one.runId === runId);

/**
 * What the user writes while a run works. Each text is taken in by the run, or sent as the next turn when
 * the run ended before, or given back to the composer.
 */
export function createHarnessFollowUps({ draft, messages, sendNext, onError }: Options) {
  /** Those that wait in the conversation on screen. Its being left changes nothing for the texts themselves. */
  let here = new Set<string>();
  /** Of them, those whose run has ended without them. */
  let forNextTurn = new Set<string>();

  /** Takes them out of the outbox and the conversation, and tells what they said. */
  function withdraw(isMeant: (followUp: OutgoingMessage) => boolean) {
    const taken = outbox.snapshot().filter((one) => here.has(one.id) && isMeant(one));
    if (taken.length === 0) return '';
    messages.remove(taken.map(({ id }) => id));
    for (const { id } of taken) {
      forgetOutgoing(id);
      here.delete(id);
    }
    return join(taken.map(({ text }) => text));
  }

  function finish(runId: string, mode: 'resend' | 'restore') {
    if (mode === 'restore') draft.prepend(withdraw((one) => one.runId === runId));
    else for (const { id } of waitingFor(runId)) forNextTurn.add(id);
  }

  /** The service has it: it is in the conversation, and never goes out again. */
  function noteTaken(id: string) {
    if (!here.has(id)) return;
    messages.change(id, () => ({ harnessSteer: 'delivered', outgoing: undefined }));
    forgetOutgoing(id);
  }

  return {
    finish,
    noteTaken,

    async send(run: { chatId: string; runId: string }, typed: string) {
      const text = typed.trim();
      const id = randomUuid();
      const createdAt = timeForNextMessage(messages.getMessages());
      noteOutgoing({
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
      here.add(id);
      messages.insertBeforeReply({ id, role: 'user', content: text, createdAt, harnessSteer: 'queued' });

      const { ok, gone, isInDoubt } = await steerRun({ ...run, content: text, messageId: id });
      // A run that takes nothing more is about to end, and its end decides. After a lost answer, too, the
      // run itself tells whether it has the text. In a chat that was left, the text goes out after the run.
      if (ok || gone || isInDoubt || !findOutgoing(id) || !here.has(id)) return;
      draft.prepend(withdraw((one) => one.id === id));
      onError();
    },

    frame({ type, id }: HarnessFrame, runId: string) {
      // Some may have been sent before the chat was left and opened again.
      for (const waiting of waitingFor(runId)) here.add(waiting.id);
      if (type === 'done') finish(runId, 'resend');
      if (type === 'error' || type === 'timeout') finish(runId, 'restore');
      // The stored chat may have told of it first, and then it waits no more.
      const takenBy = findOutgoing(String(id))?.runId ?? runId;
      if (type === 'steer' && takenBy === runId) noteTaken(String(id));
    },

    /** No turn runs or is being prepared: nothing may go on waiting. */
    async settle() {
      draft.prepend(withdraw((one) => !forNextTurn.has(one.id) || !isFresh(one)));
      const text = withdraw(() => true);
      if (!text) return;
      const sentFrom = here;
      const isSent = await sendNext(text).catch(() => false);
      if (!isSent && sentFrom === here) draft.prepend(text);
    },

    /** Whoever stops a turn wants no other to begin by itself, be it one that the voice has accepted. */
    stop(chatId: string | null) {
      for (const { id, order, chatId: place } of outbox.snapshot()) {
        if (!order || place !== chatId) continue;
        here.add(id);
        // The order may just be on its way.
        void cancelHarnessTurn({ clientUserMessageId: id });
      }
      draft.prepend(withdraw(() => true));
    },

    /** The conversation is left. */
    drop() {
      here = new Set();
      forNextTurn = new Set();
    },
  };
}
