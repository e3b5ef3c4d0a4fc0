import { type RefObject, useEffect, useEffectEvent, useLayoutEffect } from 'react';
import type { ScrollView } from 'react-native';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import type { createListEnd } from '@/chat/screen/stores/list/listEnd';
import type { QuestionViewportControl } from '@/chat/screen/stores/list/questionViewport';
import { distanceToScroll } from '@/chat/screen/stores/list/replyEnd';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { isMouseDown } from './pressProps';

type Options = {
  listEnd: ReturnType<typeof createListEnd>;
  questions: QuestionViewportControl;
  messages: ChatMessage[];
  /** Whether questions are open. The list then keeps them in view, and doesn't scroll to its end. */
  hasQuestion: boolean;
  scroller: RefObject<ScrollView | null>;
};

/**
 * When a reply has ended and its buttons and sources have appeared (`settled`), scrolls towards the end of the list.
 */
export function useScrollAfterReply({ listEnd, questions, messages, hasQuestion, scroller }: Options) {
  const { reply } = listEnd;
  const animated = !useReduceMotion();
  const isWriting = messages.some(({ isStreaming }) => isStreaming);
  useLayoutEffect(
    () => reply.messagesChanged(messages.length, isWriting),
    [reply, messages.length, isWriting],
  );

  const showEnd = useEffectEvent(() => {
    if (hasQuestion || !listEnd.isFollowing()) return;
    // The user may be selecting text with the mouse. Don't scroll now, but try again soon.
    if (isMouseDown(scroller.current)) return reply.waitUntilSettled();
    const scrollToEnd = (roomAboveReply = Infinity) => {
      const { toStart: offset, toEnd } = listEnd.getView();
      const distance = distanceToScroll(toEnd, roomAboveReply);
      if (distance > 1) scroller.current?.scrollTo({ y: offset + distance, animated });
      else listEnd.updateScrollButton();
    };
    // The reply's first line has to stay on the screen, so scroll no further than the room above it.
    const firstLine = reply.firstLine.current;
    if (firstLine) questions.measureRoomAbove(firstLine, scrollToEnd);
    else scrollToEnd();
  });
  useEffect(() => reply.settled.on(() => showEnd()), [reply]);
}
