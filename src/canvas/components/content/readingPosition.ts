import { createContext, use, useEffectEvent, useLayoutEffect } from 'react';
import type { CanvasArtifact } from '@/canvas/data/workspace/canvasTabs';
import { onUserChange } from '@/services/session/userChange';

/** The line of a document's source at the top of the view. 12.5 is half-way through line 12. */
export type ReadingPosition = { line: number };

export const ReadingPositionContext = createContext<ReadingPosition | null>(null);

/** By document, so that each opens again where the user stopped reading. A whole new text opens at its beginning. */
const positions = new Map<string, ReadingPosition>();
onUserChange(() => positions.clear());

export function readingPositionIn({ id, given }: CanvasArtifact) {
  const key = `${id} ${given}`;
  const position = positions.get(key) ?? { line: 0 };
  positions.set(key, position);
  return position;
}

type View = {
  /**
   * Returns the line at the top, or in a phone's text field that of the cursor. Undefined if that isn't known yet.
   */
  findLine: () => number | undefined;
  showLine: (line: number) => void;
};

/** Keeps the reading position when the canvas closes, or switches to another view or document. */
export function useReadingPosition({ findLine, showLine }: View) {
  const position = use(ReadingPositionContext);
  const restore = useEffectEvent(() => {
    if (position?.line) showLine(position.line);
  });
  const save = useEffectEvent(() => {
    if (position) Object.assign(position, { line: findLine() ?? position.line });
  });
  // The cleanup of a layout effect runs while this view can still be measured, and before the next one begins.
  useLayoutEffect(() => {
    restore();
    return () => save();
  }, []);
}
