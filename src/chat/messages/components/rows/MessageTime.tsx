import type { MessageTimestamp } from '@/chat/messages/data/messageTimestamp';
import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';
import { useSurfaceTypography } from '@/theme/useSurfaceTypography';

export function MessageTime({ timestamp }: { timestamp?: MessageTimestamp | null }) {
  const { colors } = useTheme();
  const type = useSurfaceTypography(typography);
  if (!timestamp) return null;
  return (
    <DynamicText
      numberOfLines={1}
      aria-label={timestamp.full}
      style={[type.time, { color: colors.disabledForeground }]}
    >
      {timestamp.short}
    </DynamicText>
  );
}

const typography = { time: { fontSize: 12, fontVariant: ['tabular-nums' as const] } };
