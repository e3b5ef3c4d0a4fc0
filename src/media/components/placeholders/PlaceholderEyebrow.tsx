/*
 * Shows a centred line of small, spaced-out capitals in the muted colour, whatever the text's own
 * case.
 */
import { Text } from '@/ui/controls/Text';

export function PlaceholderEyebrow({ text }: { text: string }) {
  return (
    <Text
      size={11}
      weight="semiBold"
      color="mutedForeground"
      align="center"
      style={{ letterSpacing: 1.4, textTransform: 'uppercase' }}
    >
      {text}
    </Text>
  );
}
