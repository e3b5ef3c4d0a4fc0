/*
 * Shows three dots that rise and brighten in turn. Their frames are computed once, when the module
 * loads, and then played in a loop; if the user prefers reduced motion, the dots keep their pose
 * at phase 0.
 */
import { useTheme } from '@/theme/ThemeProvider';
import { Dot } from '@/ui/Dot';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { Row } from '@/ui/Row';

const FRAMES = 20;
const easeInOut = (time: number) => (1 - Math.cos(time * Math.PI)) / 2;

/** The dots rise a third of a cycle apart. */
function pose(phase: number, index: number) {
  // Half a sine wave: 0 at both ends of a cycle, 1 in the middle. At phase 0, dot 1 has a wave of
  // about 0.87, so an opacity of 0.91 and a rise of 2.17.
  const wave = Math.sin(((phase + index / 3) % 1) * Math.PI);
  return { opacity: 0.3 + 0.7 * wave, translateY: -Math.round(250 * wave) / 100 };
}

const DOTS = [0, 1, 2].map((index) => {
  // The 21 frames go from 0% to 100% in steps of 5%. The first and last poses match, so the loop
  // doesn't jump. The easing is already in the frames, which is why the timing is linear.
  const frames = Array.from({ length: FRAMES + 1 }, (_, frame) => {
    const { opacity, translateY } = pose(easeInOut(frame / FRAMES), index);
    return [`${(100 * frame) / FRAMES}%`, { opacity, transform: `translateY(${translateY}px)` }];
  });
  const { opacity, translateY } = pose(0, index);
  return {
    index,
    atRest: { opacity, transform: [{ translateY }] },
    motion: defineMotion({
      frames: Object.fromEntries(frames),
      animationDuration: '1000ms',
      animationTimingFunction: 'linear',
      animationIterationCount: 'infinite',
    }),
  };
});

/** A sign that the assistant is replying. */
export function TypingDots() {
  const { colors } = useTheme();
  const reduceMotion = useReduceMotion();
  return (
    <Row aria-hidden gap={4}>
      {DOTS.map(({ index, atRest, motion }) => (
        <MotionView key={index} motion={reduceMotion ? null : motion} style={atRest}>
          <Dot color={colors.primary} />
        </MotionView>
      ))}
    </Row>
  );
}
