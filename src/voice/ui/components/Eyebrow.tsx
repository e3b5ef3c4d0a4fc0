import { Text, type TextProps } from '@/ui/controls/Text';

/** The small spaced capitals above a group. */
export const Eyebrow = ({ children, style, ...text }: TextProps & { children: string }) => (
  <Text
    size={11}
    weight="semiBold"
    color="mutedForeground"
    align="start"
    {...text}
    style={[{ letterSpacing: 1.1 }, style]}
  >
    {children.toUpperCase()}
  </Text>
);
