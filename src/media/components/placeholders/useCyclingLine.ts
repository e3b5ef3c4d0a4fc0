import { useEffect, useState } from 'react';

const BLANK_MS = 260;

/** Shows the texts one after the other, in an endless loop, with a short blank between them. */
export function useCyclingLine(lines: string[], intervalMs: number) {
  const [index, setIndex] = useState(0);
  const [fading, setFading] = useState(false);

  useEffect(() => {
    if (lines.length === 0) return;
    let next: ReturnType<typeof setTimeout> | undefined;
    const timer = setInterval(() => {
      setFading(true);
      next = setTimeout(() => {
        setIndex((current) => (current + 1) % lines.length);
        setFading(false);
      }, BLANK_MS);
    }, intervalMs);
    return () => {
      clearInterval(timer);
      clearTimeout(next);
    };
  }, [lines, intervalMs]);

  return { line: lines[index] ?? '', fading };
}
