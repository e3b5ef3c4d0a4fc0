import { useEffect, useState } from 'react';

const HINT_PERIOD_MS = 10_000;

/** The placeholder to show: the next of the lines every ten seconds, while active. A new list starts at its first. */
export function useComposerHint(lines: string[], isActive: boolean) {
  const series = `${lines.length} ${lines[0]}`;
  const [shown, setShown] = useState({ series, steps: 0 });
  if (shown.series !== series) setShown({ series, steps: 0 });

  const count = lines.length;
  useEffect(() => {
    if (!isActive || count < 2) return;
    const timer = setInterval(() => setShown((now) => ({ ...now, steps: now.steps + 1 })), HINT_PERIOD_MS);
    return () => clearInterval(timer);
  }, [isActive, count]);

  return lines[shown.steps % count] ?? '';
}
