import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';
import { useCyclingLine } from './useCyclingLine';

type StatusLineProps = { lines: string[]; intervalMs: number };

/** What the work might be about at the moment. Of the card, only this is drawn again. */
export function StatusLine({ lines, intervalMs }: StatusLineProps) {
  const { line, fading } = useCyclingLine(lines, intervalMs);
  const { colors, fontFamily, fontScale } = useTheme();
  const text = `${line}…`;
  return (
    <DynamicText
      style={{
        color: colors.foreground,
        fontFamily: fontFamily.serifItalic,
        fontSize: 17 * fontScale,
        textAlign: 'center',
        opacity: fading ? 0 : 1,
      }}
    >
      {text}
    </DynamicText>
  );
}
