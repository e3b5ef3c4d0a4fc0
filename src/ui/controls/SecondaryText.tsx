import { Text, type TextProps } from './Text';

/** A small, muted text next to or below another one. */
export const SecondaryText = (text: TextProps) => (
  <Text size={12} lineHeight={17} color="mutedForeground" {...text} />
);
