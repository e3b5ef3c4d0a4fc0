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
import { useScrollAnchor } from '@/services/device/screen/scrollAnchor';
import { scrollDragProps } from '@/services/device/screen/scrollDrag';
import { beforeWholePage } from '@/services/device/screen/wholePage';
import { centredColumn } from '@/ui/centredColumn';
import { KeepRow } from '@/ui/list/keepRowRendered';
import { isMouseDown, pressProps, screensToKeep } from './pressProps';
import { QuestionViewport } from './QuestionViewport';
import { ScrollToBottomFAB } from './ScrollToBottomFAB';
import { useScrollAfterReply } from './useScrollAfterReply';

type ChatMessageListProps = {
  messages: ChatMessage[];
  /** `textStart`: a ref for the view with which the last reply's text begins. */
  renderMessageRow: (message: ChatMessage, textStart: RefObject<View | null>) => ReactNode;
  header?: ReactNode;
  footer?: ReactNode;
  /** How much of the list the screen's header covers. */
  topInset: number;
  /** Set while questions are open. The list then keeps them in view instead of its end. */
  questionRequestId?: string;
  /** The message that the user has sent, while it is being answered. When it changes, the list follows its end again. */
  sentId?: string;
  /** Whether the user has asked for older messages. The list then stops following its end. */
  readsOlder: boolean;
};

/**
 * The list opens at its end and follows it until the user scrolls up. Only rows near the screen are rendered. When a
 * row is added above, phones keep the content in place with `maintainVisibleContentPosition`, browsers with
 * `useScrollAnchor`.
 */
export function ChatMessageList(props: ChatMessageListProps) {
  const { messages, renderMessageRow, header, footer, topInset } = props;
  const { questionRequestId, sentId, readsOlder } = props;
  const scroller = useRef<ScrollView>(null);
  // `rows` decides which rows are rendered, and `listEnd` whether the list follows its end.
  const [rows] = useState(createRowWindow);
  const [listEnd] = useState(createListEnd);
  const [questions] = useState(createQuestionViewport);
  const rendered = useStore(rows.rendered);

  const ids = messages.map(({ id }) => id);
  const { first, end, below } = findRange(ids, rendered);
  const scrollToEnd = (animated = false) => scroller.current?.scrollToEnd({ animated });
  const renderRows = () => rows.update(ids, listEnd.getView(), screensToKeep(scroller.current));

  useLayoutEffect(() => scroller.current?.scrollToEnd({ animated: false }), []);
  const renderAll = useEffectEvent(() => {
    rows.renderAll();
    renderRows();
  });
  // Browsers search and select only rendered rows, so render all of them first.
  useEffect(() => beforeWholePage(() => renderAll()), []);
  useLayoutEffect(() => {
    if (readsOlder) listEnd.stopFollowing();
  }, [listEnd, readsOlder]);
  useLayoutEffect(() => {
    if (!sentId) return;
    // After `renderAll`, there may be hundreds of rows, and the reply wouldn't appear smoothly.
    rows.stopRenderingAll();
    listEnd.follow();
    // Far from the end, the new rows aren't rendered, so nothing calls `stayAtEnd`.
    scroller.current?.scrollToEnd({ animated: false });
  }, [rows, listEnd, sentId]);
  // After the answers, follow the rest of the reply. The presses in the card counted as expanding something.
  useLayoutEffect(() => (questionRequestId ? listEnd.followIfNear : undefined), [listEnd, questionRequestId]);
  useScrollAnchor(scroller, listEnd);
  useScrollAfterReply({ listEnd, questions, messages, hasQuestion: Boolean(questionRequestId), scroller });
  // Loading older messages causes no scroll event that would render their rows.
  const renderOlderRows = useEffectEvent(
    (_oldestId?: string) => listEnd.getView().height > 0 && renderRows(),
  );
  const oldestId = ids[0];
  useEffect(() => void renderOlderRows(oldestId), [oldestId]);

  function followScroll({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent) {
    const { height } = layoutMeasurement;
    listEnd.handleScroll({ toStart: contentOffset.y, height, contentHeight: contentSize.height });
    renderRows();
  }

  function stayAtEnd(layout: { height?: number; contentHeight?: number }) {
    // While the user selects text with the mouse, new content mustn't move the list (`isHeld`). Long content also stops
    // it from following its end, as after a press that expands something.
    const isSelecting = isMouseDown(scroller.current);
    if (isSelecting) listEnd.expectExpansion();
    const isHeld = Boolean(questionRequestId) || isSelecting;
    if (listEnd.handleLayout({ ...layout, isHeld })) {
      const { toStart, toEnd } = listEnd.getView();
      if (toEnd > 1) scroller.current?.scrollTo({ y: toStart, animated: false });
      else scrollToEnd();
    }
    // If there is nothing to scroll, no scroll event renders more rows.
    if (listEnd.fitsOnScreen()) renderRows();
  }

  function followContent(contentHeight: number) {
    questions.layoutChanged();
    stayAtEnd({ contentHeight });
  }

  function returnToEnd() {
    listEnd.follow();
    const { toEnd, height } = listEnd.getView();
    // Far from the end, jump there: an animation would render every row on the way.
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
        // The first child is the header, or the space for the rows above.
        maintainVisibleContentPosition={{ minIndexForVisible: 1 }}
        keyboardShouldPersistTaps="handled"
        // On Android, a touched reply gets the focus, and the list would scroll to it. `QuestionTextInput` scrolls
        // fields into view itself.
        scrollsChildToFocus={false}
        {...scrollDragProps(questions.release)}
        {...pressProps(listEnd.expectExpansion)}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={1}
        onScroll={({ nativeEvent }) => followScroll(nativeEvent)}
        onContentSizeChange={(_, height) => followContent(height)}
        onLayout={({ nativeEvent }) => stayAtEnd({ height: nativeEvent.layout.height })}
      >
        <View>{first === 0 ? header : <View style={{ height: rendered.above }} />}</View>
        {messages.slice(first, end).map((message) => (
          <MessageRow key={message.id} id={message.id} rows={rows}>
            {renderMessageRow(message, listEnd.anchorView)}
          </MessageRow>
        ))}
        <View style={{ minHeight: below }}>{footer}</View>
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
  content: { ...centredColumn, paddingHorizontal: 20, paddingBottom: 8 },
  row: { paddingBottom: 32 },
});
