import { createContext, use, useEffectEvent, useLayoutEffect } from 'react';

/** The line of a document's source up to which it has been read; its fraction leads into a long one. */
export type ReadingPlace = { line: number };

export const ReadingPlaceContext = createContext<ReadingPlace | null>(null);

type View = {
  /** Undefined where it can't tell, or nobody has moved. */
  findLine: () => number | undefined;
  showLine: (line: number) => void;
};

/** Has a view of a document begin where the one before it was left. */
export function useReadingPlace({ findLine, showLine }: View) {
  const place = use(ReadingPlaceContext);
  const begin = useEffectEvent(() => {
    if (place?.line) showLine(place.line);
  });
  const leave = useEffectEvent(() => {
    if (place) Object.assign(place, { line: findLine() ?? place.line });
  });
  // Before the next view begins, and while this one can still be measured.
  useLayoutEffect(() => {
    begin();
    return () => leave();
  }, []);
}
