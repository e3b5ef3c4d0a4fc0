import { Text } from '@/ui/controls/Text';
import { useCyclingLine } from './useCyclingLine';

type StatusLineProps = { lines: string[]; intervalMs: number };

/** Shows one text after the other. A component of its own, so that the card isn't rendered with each text. */
export function StatusLine({ lines, intervalMs }: StatusLineProps) {
  const { line, fading } = useCyclingLine(lines, intervalMs);
  const text = `${line}…`;
  return (
    <Text size={17} weight="serifItalic" align="center" style={{ opacity: fading ? 0 : 1 }}>
      {text}
    </Text>
  );
}
