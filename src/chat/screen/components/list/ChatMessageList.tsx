import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { type NativeScrollEvent, ScrollView, StyleSheet, View } from 'react-native';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { createQuestionViewport } from '@/chat/screen/stores/list/questionViewport';
import { createRowWindow, findRange } from '@/chat/screen/stores/list/rowWindow';
import { useStore } from '@/services/createStore';
import { scrollDragProps } from '@/services/device/screen/scrollDrag';
import { noAnchor } from './noAnchor';
import { QuestionViewport } from './QuestionViewport';
import { ScrollToBottomFAB } from './ScrollToBottomFAB';

type ChatMessageListProps = {
  messages: ChatMessage[];
  renderMessage: (message: ChatMessage) => ReactNode;
  /** Stands above the oldest message. */
  header?: ReactNode;
  footer?: ReactNode;
  /** How much of the list's top lies under the screen's header. */
  topInset: number;
  /** While questions are open the list keeps them in view, and not its end. */
  questionRequestId?: string;
  /** The user reads older messages: nothing but their own scrolling moves the list. */
  preserveHistoryPosition: boolean;
};

/** In points from the end: who scrolls down so near gets to see what comes; the button shows and hides. */
const NEAR_END = 150;
const BUTTON_BEYOND = 300;
const BUTTON_UNTIL = 100;

/**
 * The messages of a conversation, of which only those near the screen are drawn. It opens at its end and
 * stays there while that grows, until the user scrolls up.
 *
 * Rows stand in the page one after the other, so that a browser finds, selects and reads them in order.
 * What is drawn above the screen for the first time would push its content down: phones hold that in
 * place by `maintainVisibleContentPosition`, browsers do it by themselves.
 */
export function ChatMessageList(props: ChatMessageListProps) {
  const { messages, renderMessage, header, footer, topInset, questionRequestId, preserveHistoryPosition } =
    props;
  const scroller = useRef<ScrollView>(null);
  const view = useRef({ toStart: 0, toEnd: 0, height: 0 });
  const contentHeight = useRef(0);
  const isFollowing = useRef(true);
  const isUnfolding = useRef(false);
  const [showsButton, setShowsButton] = useState(false);
  const [rows] = useState(createRowWindow);
  const [questions] = useState(createQuestionViewport);
  const drawn = useStore(rows.drawn);

  const ids = messages.map(({ id }) => id);
  const { first, end } = findRange(ids, drawn);

  useLayoutEffect(() => scroller.current?.scrollToEnd({ animated: false }), []);
  // Older messages have come, and no scroll event asks for their rows.
  const drawNear = useEffectEvent(
    (_oldestId?: string) => view.current.height > 0 && rows.update(ids, view.current),
  );
  const oldestId = ids[0];
  useEffect(() => void drawNear(oldestId), [oldestId]);

  function measureView(toStart: number, height: number) {
    const toEnd = contentHeight.current - height - toStart;
    view.current = { toStart, toEnd, height };
    if (toEnd < BUTTON_UNTIL) setShowsButton(false);
    else if (toEnd > BUTTON_BEYOND && !isFollowing.current) setShowsButton(true);
  }

  function followScroll({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent) {
    const { height } = layoutMeasurement;
    const toStart = contentOffset.y;
    const toEnd = contentSize.height - height - toStart;
    if (toStart < view.current.toStart && toEnd > 1) isFollowing.current = false;
    else if (toEnd < NEAR_END) isFollowing.current = true;
    contentHeight.current = contentSize.height;
    measureView(toStart, height);
    // At the very top a browser holds nothing in place.
    if (toStart === 0 && toEnd > 1) scroller.current?.scrollTo({ y: 1, animated: false });
    rows.update(ids, view.current);
  }

  function followContent(height: number) {
    contentHeight.current = height;
    questions.layoutChanged();
    stayAtEnd(view.current.height);
    isUnfolding.current = false;
    // Without anything to scroll, no scroll event asks for more rows.
    if (height <= view.current.height) rows.update(ids, view.current);
  }

  function stayAtEnd(height: number) {
    const follows =
      isFollowing.current && !isUnfolding.current && !questionRequestId && !preserveHistoryPosition;
    if (follows) scroller.current?.scrollToEnd({ animated: false });
    // The event that tells of it may come after the user has scrolled up.
    measureView(follows ? Math.max(0, contentHeight.current - height) : view.current.toStart, height);
  }

  function returnToEnd() {
    isFollowing.current = true;
    setShowsButton(false);
    // From far away, every row on the way would be drawn for a moment.
    scroller.current?.scrollToEnd({ animated: view.current.toEnd < 3 * view.current.height });
  }

  return (
    <QuestionViewport
      viewport={questions}
      requestId={questionRequestId}
      topInset={topInset}
      holdStill={() => {
        isUnfolding.current = true;
      }}
      readOffset={() => view.current.toStart}
      scrollToOffset={(y) => scroller.current?.scrollTo({ y, animated: false })}
      scrollToEnd={() => scroller.current?.scrollToEnd({ animated: false })}
    >
      <ScrollView
        ref={scroller}
        testID="conversation"
        style={styles.list}
        contentContainerStyle={[styles.content, { paddingTop: topInset + 12 }]}
        maintainVisibleContentPosition={{ minIndexForVisible: 1 }}
        keyboardShouldPersistTaps="handled"
        {...scrollDragProps(questions.release)}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={1}
        onScroll={({ nativeEvent }) => followScroll(nativeEvent)}
        onContentSizeChange={(_, height) => followContent(height)}
        onLayout={({ nativeEvent }) => stayAtEnd(nativeEvent.layout.height)}
      >
        <View style={noAnchor}>{first === 0 ? header : <View style={{ height: drawn.above }} />}</View>
        {messages.slice(first, end).map((message) => (
          <View
            key={message.id}
            style={styles.row}
            onLayout={({ nativeEvent }) => rows.measure(message.id, nativeEvent.layout.height)}
          >
            {renderMessage(message)}
          </View>
        ))}
        <View style={{ minHeight: drawn.below }}>{footer}</View>
      </ScrollView>
      <ScrollToBottomFAB visible={showsButton} onPress={returnToEnd} />
    </QuestionViewport>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { width: '100%', maxWidth: 760, alignSelf: 'center', paddingHorizontal: 20, paddingBottom: 8 },
  row: { paddingBottom: 32 },
});
