import { joinStreamAndMedia } from '@/chat/activity/data/harnessMedia';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import type { ChatMessageStore } from '@/chat/messages/stores/messageStore';

/** Text that grows 20 times a second reads as well as one that grows with each frame, for half the work. */
const DRAW_INTERVAL_MS = 50;

export type ReplyWriter = ReturnType<typeof createReplyWriter>;

/** Gathers what streams in, and writes it into the reply's message. */
export function createReplyWriter(messages: ChatMessageStore, replyId: string) {
  const heard = { text: '', reasoning: '' };
  const shown = { text: '', reasoning: '' };
  let mediaText = '';
  let timer: ReturnType<typeof setTimeout> | undefined;

  const withMedia = (text: string) => joinStreamAndMedia(text, mediaText);

  function takeNews() {
    clearTimeout(timer);
    timer = undefined;
    // A run that is joined again starts over: what was read stays until it has caught up.
    if (heard.text.length >= shown.text.length) shown.text = heard.text;
    if (heard.reasoning.length >= shown.reasoning.length) shown.reasoning = heard.reasoning;
    return { content: withMedia(shown.text), reasoningContent: shown.reasoning || undefined };
  }

  const draw = () => messages.updateStreaming(replyId, takeNews());

  function add(part: keyof typeof heard, piece: string) {
    heard[part] += piece;
    timer ??= setTimeout(draw, DRAW_INTERVAL_MS);
  }

  function startOver() {
    heard.text = '';
    heard.reasoning = '';
  }

  return {
    withMedia,
    startOver,
    /** Shows what has been heard without waiting. */
    draw,
    addText: (piece: string) => add('text', piece),
    addReasoning: (piece: string) => add('reasoning', piece),

    /** All of the text so far, from somewhere else than a stream. */
    setText(text: string) {
      heard.text = text;
      shown.text = text;
      draw();
    },

    changeMedia(change: (mediaText: string) => string) {
      mediaText = change(mediaText);
    },

    /** Changes more than the text, at once. The list hears of this too. */
    change(changes: (reply: ChatMessage) => Partial<ChatMessage>) {
      const news = takeNews();
      messages.change(replyId, (reply) => ({ ...news, ...changes({ ...reply, ...news }) }));
    },
  };
}
