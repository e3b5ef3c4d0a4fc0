import { useEffect, useState } from 'react';
import { formatElapsed, resolveTurnElapsedMs } from '@/chat/activity/data/steps/elapsed';
import { Text } from '@/ui/controls/Text';

/** Counts the seconds by itself, so that nothing else is drawn again for them. */
export function ElapsedTime({ startedAtMs }: { startedAtMs?: number }) {
  const [nowMs, setNowMs] = useState(Date.now);
  useEffect(() => {
    const clock = setInterval(() => setNowMs(Date.now()), 1000);
    return () => clearInterval(clock);
  }, []);

  const elapsed = formatElapsed(resolveTurnElapsedMs(nowMs, startedAtMs));
  return elapsed ? (
    <Text size={13} color="mutedForeground" style={{ fontVariant: ['tabular-nums'] }}>
      {elapsed}
    </Text>
  ) : null;
}
