import {
  type PropsWithChildren,
  type ReactNode,
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { type NativeScrollEvent, ScrollView, StyleSheet, View } from 'react-native';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { createListEnd } from '@/chat/screen/stores/list/listEnd';
import { createQuestionViewport } from '@/chat/screen/stores/list/questionViewport';
import { createRowWindow, findRange } from '@/chat/screen/stores/list/rowWindow';
import { useStore } from '@/services/createStore';
import { useHeldPlace } from '@/services/device/screen/heldPlace';
import { scrollDragProps } from '@/services/device/screen/scrollDrag';
import { beforeWholePage } from '@/services/device/screen/wholePage';
import { column } from '@/ui/column';
import { KeepRow } from '@/ui/list/keptRow';
import { isMouseDown, pressProps } from './pressProps';
import { QuestionViewport } from './QuestionViewport';
import { ScrollToBottomFAB } from './ScrollToBottomFAB';
import { useReplyEnd } from './useReplyEnd';

type ChatMessageListProps = {
  messages: ChatMessage[];
  /** `textStart` is for the last reply: where its words begin. */
  renderMessageRow: (message: ChatMessage, textStart: RefObject<View | null>) => ReactNode;
  /** Stands above the oldest message. */
  header?: ReactNode;
  footer?: ReactNode;
  /** How much of the list's top lies under the screen's header. */
  topInset: number;
  /** While questions are open the list keeps them in view, and not its end. */
  questionRequestId?: string;
  /** The message that the user has sent here last: from then on the list follows its end again. */
  sentId?: string;
  /** The user has asked for older messages: the list no longer follows its end. */
  readsOlder: boolean;
};

/**
 * The messages of a conversation, of which only those near the screen are drawn. It opens at its end and
 * stays there while that grows, until the user scrolls up.
 *
 * Rows stand in the page one after the other, so that a browser finds, selects and reads them in order.
 * What is drawn above the screen for the first time would push its content down: phones hold that in
 * place by `maintainVisibleContentPosition`, browsers by `useHeldPlace`.
 */
export function ChatMessageList(props: ChatMessageListProps) {
  const { messages, renderMessageRow, header, footer, topInset } = props;
  const { questionRequestId, sentId, readsOlder } = props;
  const scroller = useRef<ScrollView>(null);
  const [rows] = useState(createRowWindow);
  const [listEnd] = useState(createListEnd);
  const [questions] = useState(createQuestionViewport);
  const drawn = useStore(rows.drawn);

  const ids = messages.map(({ id }) => id);
  const { first, end } = findRange(ids, drawn);
  const scrollToEnd = (animated = false) => scroller.current?.scrollToEnd({ animated });
  const drawRows = () => rows.update(ids, listEnd.getView());

  useLayoutEffect(() => scroller.current?.scrollToEnd({ animated: false }), []);
  const drawAll = useEffectEvent(() => {
    rows.drawAll();
    drawRows();
  });
  // A browser searches and selects only what is in the page.
  useEffect(() => beforeWholePage(() => drawAll()), []);
  useLayoutEffect(() => {
    if (readsOlder) listEnd.letGo();
  }, [listEnd, readsOlder]);
  useLayoutEffect(() => {
    if (!sentId) return;
    // With all rows of a long chat in the page, the reply would not come in smoothly.
    rows.dropFar();
    listEnd.follow();
    // Far from the end, its new rows aren't drawn, and nothing grows.
    scroller.current?.scrollToEnd({ animated: false });
  }, [rows, listEnd, sentId]);
  useHeldPlace(scroller, listEnd);
  useReplyEnd({ listEnd, questions, messages, isAsked: Boolean(questionRequestId), scroller });
  // Older messages have come, and no scroll event asks for their rows.
  const drawNear = useEffectEvent((_oldestId?: string) => listEnd.getView().height > 0 && drawRows());
  const oldestId = ids[0];
  useEffect(() => void drawNear(oldestId), [oldestId]);

  function followScroll({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent) {
    const { height } = layoutMeasurement;
    listEnd.scrolled({ toStart: contentOffset.y, height, contentHeight: contentSize.height });
    drawRows();
  }

  function stayAtEnd(layout: { height?: number; contentHeight?: number }) {
    // Text that is being selected stays under the mouse, and in view when that lets go, as what is unfolded does.
    const isSelecting = isMouseDown(scroller.current);
    if (isSelecting) listEnd.pressed();
    // An open question is kept in view, and not the end.
    const isHeld = Boolean(questionRequestId) || isSelecting;
    if (listEnd.laidOut({ ...layout, isHeld })) scrollToEnd();
    // Without anything to scroll, no scroll event asks for more rows.
    if (listEnd.hasRoom()) drawRows();
  }

  function followContent(contentHeight: number) {
    questions.layoutChanged();
    stayAtEnd({ contentHeight });
  }

  function returnToEnd() {
    listEnd.follow();
    const { toEnd, height } = listEnd.getView();
    // From far away, every row on the way would be drawn for a moment.
    scrollToEnd(toEnd < 3 * height);
  }

  return (
    <QuestionViewport
      viewport={questions}
      requestId={questionRequestId}
      topInset={topInset}
      readOffset={() => listEnd.getView().toStart}
      scrollToOffset={(y) => scroller.current?.scrollTo({ y, animated: false })}
      scrollToEnd={() => scrollToEnd()}
    >
      <ScrollView
        ref={scroller}
        testID="conversation"
        style={styles.list}
        contentContainerStyle={[styles.content, { paddingTop: topInset + 12 }]}
        maintainVisibleContentPosition={{ minIndexForVisible: 1 }}
        keyboardShouldPersistTaps="handled"
        // A touched reply takes Android's focus, and would be moved. Fields come into view by `QuestionTextInput`.
        scrollsChildToFocus={false}
        {...scrollDragProps(questions.release)}
        {...pressProps(listEnd.pressed)}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={1}
        onScroll={({ nativeEvent }) => followScroll(nativeEvent)}
        onContentSizeChange={(_, height) => followContent(height)}
        onLayout={({ nativeEvent }) => stayAtEnd({ height: nativeEvent.layout.height })}
      >
        <View>{first === 0 ? header : <View style={{ height: drawn.above }} />}</View>
        {messages.slice(first, end).map((message) => (
          <MessageRow key={message.id} id={message.id} rows={rows}>
            {renderMessageRow(message, listEnd.place)}
          </MessageRow>
        ))}
        <View style={{ minHeight: drawn.below }}>{footer}</View>
      </ScrollView>
      <ScrollToBottomFAB visible={useStore(listEnd.showsButton)} onPress={returnToEnd} />
    </QuestionViewport>
  );
}

type MessageRowProps = PropsWithChildren<{ id: string; rows: ReturnType<typeof createRowWindow> }>;

function MessageRow({ id, rows, children }: MessageRowProps) {
  return (
    <KeepRow value={() => rows.keep(id)}>
      <View style={styles.row} onLayout={({ nativeEvent }) => rows.measure(id, nativeEvent.layout.height)}>
        {children}
      </View>
    </KeepRow>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { ...column, paddingHorizontal: 20, paddingBottom: 8 },
  row: { paddingBottom: 32 },
});
