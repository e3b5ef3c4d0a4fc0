import { useRef } from 'react';
import type { ScrollView, ScrollViewProps } from 'react-native';
import { interpolate } from '@/services/interpolate';
import { useReadingPosition } from './readingPosition';

/** Of the monospaced font in which the code is shown. */
const LETTER_WIDTH = 8.4;

/** Keeps the reading position of read-only code. Returns props for its scroll view. */
export function useCodePosition(code: string) {
  const ref = useRef<ScrollView>(null);
  const scrollTop = useRef(0);
  const size = useRef({ width: 0, height: 0 });
  /** The line to show as soon as the size of the code is known. */
  const firstLine = useRef<number>(undefined);

  useReadingPosition({
    findLine() {
      // The code may be closed before it was laid out. The position then stays as it was.
      if (size.current.height === 0) return undefined;
      const tops = lineTops(code, size.current);
      return interpolate(tops, [...tops.keys()], scrollTop.current);
    },
    showLine(line) {
      firstLine.current = line;
    },
  });

  const scrollProps: ScrollViewProps = {
    scrollEventThrottle: 16,
    onScroll({ nativeEvent }) {
      scrollTop.current = nativeEvent.contentOffset.y;
    },
    onContentSizeChange(width, height) {
      size.current = { width, height };
      if (firstLine.current === undefined) return;
      const tops = lineTops(code, size.current);
      scrollTop.current = interpolate([...tops.keys()], tops, firstLine.current);
      firstLine.current = undefined;
      ref.current?.scrollTo({ y: scrollTop.current, animated: false });
    },
  };
  return { ref, ...scrollProps };
}

/** Estimates how far down each line begins, and the end of the last one. Long lines are wrapped, so they are higher. */
function lineTops(code: string, { width, height }: { width: number; height: number }) {
  let rows = 0;
  const rowsAbove = [0];
  for (const line of code.split('\n')) {
    rows += Math.max(1, Math.ceil((line.length * LETTER_WIDTH) / Math.max(width, 1)));
    rowsAbove.push(rows);
  }
  return rowsAbove.map((above) => (above / rows) * height);
}
