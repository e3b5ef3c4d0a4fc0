import { type ComponentType, isValidElement, type ReactElement } from 'react';
import { useColorsAnywhere } from '@/theme/ThemeProvider';
import { type Color, resolveColor } from './typography';

export type IconComponent = ComponentType<{ size?: number; color?: string }>;

/** A component that the control sizes and colours (`icon={Plus}`), or an element that is shown as it is. */
export type IconSource = IconComponent | ReactElement;

export function Icon({ source, size, color }: { source: IconSource; size: number; color: Color }) {
  const colors = useColorsAnywhere();
  if (isValidElement(source)) return source;
  const Drawing = source as IconComponent;
  return <Drawing size={size} color={resolveColor(colors, color)} />;
}
