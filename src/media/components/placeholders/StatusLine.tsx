import { Text } from '@/ui/controls/Text';
import { useCyclingLine } from './useCyclingLine';

type StatusLineProps = { lines: string[]; intervalMs: number };

/** What the work might be about at the moment. Of the card, only this is drawn again. */
export function StatusLine({ lines, intervalMs }: StatusLineProps) {
  const { line, fading } = useCyclingLine(lines, intervalMs);
  const text = `${line}…`;
  return (
    <Text size={17} weight="serifItalic" align="center" style={{ opacity: fading ? 0 : 1 }}>
      {text}
    </Text>
  );
}
