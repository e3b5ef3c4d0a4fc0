import { StyleSheet } from 'react-native';
import { useColorsAnywhere } from '@/theme/ThemeProvider';
import { ActivityIndicator } from './ActivityIndicator';
import { Icon, type IconSource } from './Icon';
import { Pressable, type PressableProps } from './Pressable';
import { TOUCH_SIZE } from './platformPress.types';
import { type Color, resolveColor } from './typography';

export type IconButtonProps = Omit<PressableProps, 'children' | 'accessibilityLabel'> & {
  icon: IconSource;
  /** The button's name for screen readers. */
  label: string;
  /** The diameter of the visible circle. By default, the touch area is at least 44 points wide and high. */
  size?: number;
  iconSize?: number;
  color?: Color;
  fill?: Color;
};

/** While the button is `busy`, a spinner replaces the icon. */
export function IconButton(props: IconButtonProps) {
  const { icon, label, size = TOUCH_SIZE, iconSize = 20, color = 'foreground', fill, style, ...rest } = props;
  const colors = useColorsAnywhere();
  const box = { width: size, height: size, borderRadius: size / 2 };

  return (
    <Pressable
      {...rest}
      accessibilityLabel={label}
      style={[styles.button, box, fill ? { backgroundColor: resolveColor(colors, fill) } : null, style]}
    >
      {props.busy ? (
        <ActivityIndicator color={resolveColor(colors, color)} />
      ) : (
        <Icon source={icon} size={iconSize} color={color} />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({ button: { alignItems: 'center', justifyContent: 'center' } });
