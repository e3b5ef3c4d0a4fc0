import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';

export function PlaceholderEyebrow({ text }: { text: string }) {
  const { colors, fontFamily, fontScale } = useTheme();
  return (
    <DynamicText
      style={{
        color: colors.mutedForeground,
        fontFamily: fontFamily.semiBold,
        fontSize: 11 * fontScale,
        letterSpacing: 1.4,
        textAlign: 'center',
        textTransform: 'uppercase',
      }}
    >
      {text}
    </DynamicText>
  );
}
