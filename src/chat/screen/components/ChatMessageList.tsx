import { type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { type NativeScrollEvent, ScrollView, StyleSheet, View } from 'react-native';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { useStore } from '@/services/createStore';
import { createRowWindow, findRange } from '../stores/rowWindow';

export type ChatMessageListRef = { scrollToEnd: () => void };

type ChatMessageListProps = {
  messages: ChatMessage[];
  renderMessage: (message: ChatMessage, index: number) => ReactNode;
  /** Stands above the oldest message. */
  header?: ReactNode;
  /** Called once for each oldest message, when it comes near. */
  onStartReached?: () => void;
  ref?: Ref<ChatMessageListRef>;
};

/** In points: whoever scrolls down so near to the end gets to see what comes. */
const NEAR_END = 150;
/** In messages: when no more of them are left to draw, older ones are asked for. */
const NEAR_START = 12;

/**
 * The messages of a conversation, of which only those near the screen are drawn. It opens at its end and
 * stays there while that grows, until the user scrolls up.
 *
 * Rows stand in the page one after the other, so that a browser finds, selects and reads them in order.
 * What is drawn above the screen for the first time would push its content down: phones hold that in
 * place by `maintainVisibleContentPosition`, browsers do it by themselves.
 */
export function ChatMessageList({
  messages,
  renderMessage,
  header,
  onStartReached,
  ref,
}: ChatMessageListProps) {
  const scroller = useRef<ScrollView>(null);
  const view = useRef({ toStart: 0, toEnd: 0, height: 0 });
  const contentHeight = useRef(0);
  const isFollowing = useRef(true);
  const knownStart = useRef<string>(undefined);
  const [rows] = useState(createRowWindow);
  const drawn = useStore(rows.drawn);
  const ids = messages.map(({ id }) => id);
  const { first, end } = findRange(ids, drawn);

  useImperativeHandle(ref, () => ({
    scrollToEnd() {
      isFollowing.current = true;
      scroller.current?.scrollToEnd({ animated: true });
    },
  }));
  useLayoutEffect(() => scroller.current?.scrollToEnd({ animated: false }), []);

  function update() {
    rows.update(ids, view.current);
    if (first > NEAR_START || knownStart.current === ids[0]) return;
    knownStart.current = ids[0];
    onStartReached?.();
  }

  function followScroll({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent) {
    const { height } = layoutMeasurement;
    const toStart = contentOffset.y;
    const toEnd = contentSize.height - height - toStart;
    if (toStart < view.current.toStart && toEnd > 1) isFollowing.current = false;
    else if (toEnd < NEAR_END) isFollowing.current = true;
    view.current = { toStart, toEnd, height };
    // At the very top a browser holds nothing in place.
    if (toStart === 0 && toEnd > 1) scroller.current?.scrollTo({ y: 1, animated: false });
    update();
  }

  function followContent(height: number) {
    contentHeight.current = height;
    stayAtEnd();
    // Without anything to scroll, no scroll event asks for more rows.
    if (height <= view.current.height) update();
  }

  function stayAtEnd() {
    if (!isFollowing.current) return;
    scroller.current?.scrollToEnd({ animated: false });
    // The event that tells of it may come after the user has scrolled up.
    view.current.toStart = contentHeight.current - view.current.height;
  }

  return (
    <ScrollView
      ref={scroller}
      style={styles.list}
      contentContainerStyle={styles.content}
      maintainVisibleContentPosition={{ minIndexForVisible: 1 }}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="interactive"
      scrollEventThrottle={1}
      onScroll={({ nativeEvent }) => followScroll(nativeEvent)}
      onContentSizeChange={(_, height) => followContent(height)}
      onLayout={({ nativeEvent }) => {
        view.current.height = nativeEvent.layout.height;
        stayAtEnd();
      }}
    >
      <View>{first === 0 ? header : <View style={{ height: drawn.above }} />}</View>
      {messages.slice(first, end).map((message, index) => (
        <View
          key={message.id}
          style={styles.row}
          onLayout={({ nativeEvent }) => rows.measure(message.id, nativeEvent.layout.height)}
        >
          {renderMessage(message, first + index)}
        </View>
      ))}
      <View style={{ height: drawn.below }} />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { width: '100%', maxWidth: 760, alignSelf: 'center', paddingHorizontal: 20, paddingTop: 12 },
  row: { paddingBottom: 32 },
});
