import { joinStreamAndMedia } from '@/chat/activity/data/harnessMedia';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import type { ChatMessageStore } from '@/chat/messages/stores/messageStore';

/** Updating the text 20 times a second looks as smooth as with each frame, and costs half as much. */
const DRAW_INTERVAL_MS = 50;

export type ReplyWriter = ReturnType<typeof createReplyWriter>;

/** Writes the text that streams in into the reply's message. */
export function createReplyWriter(messages: ChatMessageStore, replyId: string) {
  const received = { text: '', reasoning: '' };
  const shown = { text: '', reasoning: '' };
  // The markers and links of generated media. The streamed text may lack them.
  let mediaText = '';
  let timer: ReturnType<typeof setTimeout> | undefined;

  const withMedia = (text: string) => joinStreamAndMedia(text, mediaText);

  function mergeReceived() {
    clearTimeout(timer);
    timer = undefined;
    // A run that is joined again repeats its text. Show the old text until the new one is as long.
    if (received.text.length >= shown.text.length) shown.text = received.text;
    if (received.reasoning.length >= shown.reasoning.length) shown.reasoning = received.reasoning;
    return { content: withMedia(shown.text), reasoningContent: shown.reasoning || undefined };
  }

  const draw = () => messages.updateStreaming(replyId, mergeReceived());

  function add(part: keyof typeof received, piece: string) {
    received[part] += piece;
    timer ??= setTimeout(draw, DRAW_INTERVAL_MS);
  }

  function startOver() {
    received.text = '';
    received.reasoning = '';
  }

  return {
    withMedia,
    startOver,
    /** Shows the text received so far at once. */
    draw,
    addText: (piece: string) => add('text', piece),
    addReasoning: (piece: string) => add('reasoning', piece),

    /** For a reply that doesn't arrive as a stream. */
    setText(text: string) {
      received.text = text;
      shown.text = text;
      draw();
    },

    /** The next `draw` or `change` shows this. */
    changeMedia(change: (mediaText: string) => string) {
      mediaText = change(mediaText);
    },

    /** Unlike new text, this also notifies the message list. */
    change(changes: (reply: ChatMessage) => Partial<ChatMessage>) {
      const latest = mergeReceived();
      messages.change(replyId, (reply) => ({ ...latest, ...changes({ ...reply, ...latest }) }));
    },
  };
}
