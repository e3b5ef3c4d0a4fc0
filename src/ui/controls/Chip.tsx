import { useTheme } from '@/theme/ThemeProvider';
import { Button, type ButtonProps } from './Button';

/** A small pill for a filter or a choice, with the props of a `Button`. `selected` highlights it. */
export function Chip({ style, ...button }: Omit<ButtonProps, 'variant'>) {
  const { colors } = useTheme();
  const { selected } = button;
  return (
    <Button
      variant="outline"
      size="small"
      pill
      numberOfLines={1}
      fill={selected ? 'accentSoft' : 'card'}
      weight={selected ? 'semiBold' : 'medium'}
      usesTypedText={false}
      {...button}
      style={[selected && { borderColor: colors.primary }, style]}
    />
  );
}
