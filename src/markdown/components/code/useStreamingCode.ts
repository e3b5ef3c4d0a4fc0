/*
 * Splits arriving code into a part to highlight and a plain tail, which together always equal
 * `code`.
 */
import { useEffect, useRef, useState } from 'react';
import { fastStartsWith } from '@/markdown/data/fastStartsWith';

const PERIOD_MS = 100;

export type StreamingCodeSplit = {
  highlighted: string;
  /** The text after `highlighted`, which has no colours yet. */
  tail: string;
};

/** Throttles syntax highlighting while code arrives: `highlighted` is updated every 100 ms. */
export function useStreamingCode(code: string, enabled: boolean): StreamingCodeSplit {
  const [highlighted, setHighlighted] = useState(code);
  // Lets the timer take the newest code, not the code it was started with.
  const latest = useRef(code);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    latest.current = code;
    if (!enabled || code === highlighted) {
      clearTimeout(timer.current);
      timer.current = undefined;
      return;
    }
    // A running timer isn't restarted, or steadily arriving code would postpone the update until
    // it pauses.
    if (timer.current !== undefined) return;
    timer.current = setTimeout(() => {
      timer.current = undefined;
      setHighlighted(latest.current);
    }, PERIOD_MS);
  }, [code, highlighted, enabled]);
  useEffect(() => () => clearTimeout(timer.current), []);

  if (!enabled) return { highlighted: code, tail: '' };
  const isContinued = fastStartsWith(code, highlighted);
  // The code was replaced, so the old part no longer fits.
  if (!isContinued) return { highlighted: '', tail: code };
  return { highlighted, tail: code.slice(highlighted.length) };
}
