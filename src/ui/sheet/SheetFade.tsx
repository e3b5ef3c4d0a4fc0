import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { defineMotion, MotionView } from '../motion/MotionView';
import { SHEET_ENTER_BACKDROP_MS } from './motion';

const fadeIn = defineMotion({
  frames: { from: { opacity: 0 }, to: { opacity: 1 } },
  animationDuration: `${SHEET_ENTER_BACKDROP_MS}ms`,
});

/** A layer over its parent that fades in once, when it is first shown. */
export const SheetFade = ({ children }: PropsWithChildren) => (
  <MotionView motion={fadeIn} style={StyleSheet.absoluteFill}>
    {children}
  </MotionView>
);
