import { formatElapsed, resolveTurnElapsedMs } from '@/chat/activity/data/steps/elapsed';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { Text } from '@/ui/controls/Text';
import { useNow } from '@/ui/hooks/useNow';

/** The time since the turn began. Its own timer keeps other components from re-rendering every second. */
export function ElapsedTime({ startedAtMs }: { startedAtMs?: number }) {
  const { inOwnDigits } = useLocalization();
  const nowMs = useNow(1000);
  const elapsed = inOwnDigits(formatElapsed(resolveTurnElapsedMs(nowMs, startedAtMs)));
  return elapsed ? (
    <Text size={13} color="mutedForeground" style={{ fontVariant: ['tabular-nums'] }}>
      {elapsed}
    </Text>
  ) : null;
}
