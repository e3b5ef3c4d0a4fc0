import { Text, type TextProps } from './Text';

/** A quiet text beside or below another. */
export const Small = (text: TextProps) => (
  <Text size={12} lineHeight={17} color="mutedForeground" {...text} />
);
