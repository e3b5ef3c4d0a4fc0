/*
 * Shows a short time on one line, with the full form as its label for screen readers, or nothing
 * without a timestamp.
 */
import type { MessageTimestamp } from '@/chat/messages/data/messageTimestamp';
import { Text } from '@/ui/controls/Text';

export function MessageTime({ timestamp }: { timestamp?: MessageTimestamp | null }) {
  if (!timestamp) return null;
  return (
    <Text numberOfLines={1} aria-label={timestamp.full} color="disabledForeground" style={typography.time}>
      {timestamp.short}
    </Text>
  );
}

/**
 * Tabular digits are equally wide, so times line up. Without shrinking, the time stays whole in a
 * tight row.
 */
const typography = { time: { flexShrink: 0, fontSize: 12, fontVariant: ['tabular-nums' as const] } };
