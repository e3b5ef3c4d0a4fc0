/*
 * Wraps a message in an animated view that plays an entrance unless the id is already in the store
 * of seen messages.
 */
import { type PropsWithChildren, useEffect, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { hasSeen, markSeen } from '@/chat/messages/stores/seenMessages';
import { messageEntering } from '@/ui/motion/entrances';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';

type MessageEntryAnimatorProps = PropsWithChildren<{ messageId: string; style?: StyleProp<ViewStyle> }>;

/** Animates a message when it is shown for the first time. */
export function MessageEntryAnimator({ messageId, style, children }: MessageEntryAnimatorProps) {
  const isMotionReduced = useReduceMotion();
  // The initialiser runs before the effect below marks the id, and its result is kept. Asking
  // again on each render would drop the entrance on the first re-render.
  const [isNew] = useState(() => !hasSeen(messageId));
  useEffect(() => markSeen(messageId), [messageId]);
  return (
    <Animated.View style={style} entering={isNew ? messageEntering(isMotionReduced) : undefined}>
      {children}
    </Animated.View>
  );
}
