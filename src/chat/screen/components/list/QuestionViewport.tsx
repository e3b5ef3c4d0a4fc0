import { createContext, type PropsWithChildren, useContext, useEffect, useLayoutEffect, useRef } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import type { QuestionViewportControl, ScrollArea } from '@/chat/screen/stores/list/questionViewport';

const ViewportContext = createContext<QuestionViewportControl | null>(null);

/** For question cards and their fields. Null outside the conversation's list. */
export const useQuestionViewport = () => useContext(ViewportContext);

type Props = PropsWithChildren<
  Omit<ScrollArea, 'frame'> & { viewport: QuestionViewportControl; requestId?: string }
>;

/** The frame of the list, in which an open question is kept in view. */
export function QuestionViewport({ viewport, requestId, children, ...area }: Props) {
  const frame = useRef<View>(null);

  useLayoutEffect(() => {
    viewport.setArea({ ...area, frame: frame.current });
    return () => viewport.setArea(null);
  });
  useEffect(() => viewport.revealQuestion(requestId), [viewport, requestId]);
  useEffect(() => {
    const shown = Keyboard.addListener('keyboardDidShow', viewport.layoutChanged);
    const hidden = Keyboard.addListener('keyboardDidHide', viewport.layoutChanged);
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, [viewport]);

  // In a low window, the composer below would otherwise move up under the top bar.
  const style = [styles.frame, { minHeight: area.topInset }];
  return (
    <View ref={frame} collapsable={false} style={style} onLayout={viewport.layoutChanged}>
      <ViewportContext value={viewport}>{children}</ViewportContext>
    </View>
  );
}

const styles = StyleSheet.create({ frame: { flex: 1 } });
