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
  /** Whether questions are open. The list then keeps them in view instead of its end. */
  hasQuestion: boolean;
  scroller: RefObject<ScrollView | null>;
};

/** Scrolls towards the list's end when a reply has ended and its buttons and sources have appeared (`settled`). */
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
    // The user may be selecting text with the mouse, so try again soon.
    if (isMouseDown(scroller.current)) return reply.waitUntilSettled();
    const scrollToEnd = (roomAboveReply = Infinity) => {
      const { toStart: offset, toEnd } = listEnd.getView();
      const distance = distanceToScroll(toEnd, roomAboveReply);
      if (distance > 1) scroller.current?.scrollTo({ y: offset + distance, animated });
      else listEnd.updateScrollButton();
    };
    // Keep the reply's first line on the screen.
    const firstLine = reply.firstLine.current;
    if (firstLine) questions.measureRoomAbove(firstLine, scrollToEnd);
    else scrollToEnd();
  });
  useEffect(() => reply.settled.on(() => showEnd()), [reply]);
}
