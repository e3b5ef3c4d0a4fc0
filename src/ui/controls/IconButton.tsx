import { StyleSheet } from 'react-native';
import { useColorsAnywhere } from '@/theme/ThemeProvider';
import { ActivityIndicator } from './ActivityIndicator';
import { Icon, type IconSource } from './Icon';
import { Pressable, type PressableProps } from './Pressable';
import { TOUCH_SIZE } from './platformPress.types';
import { type Color, resolveColor } from './typography';

export type IconButtonProps = Omit<PressableProps, 'children' | 'accessibilityLabel'> & {
  icon: IconSource;
  /** What screen readers say. */
  label: string;
  /** The side of the round box that is drawn; the touch area is 44 points at least. */
  size?: number;
  iconSize?: number;
  color?: Color;
  fill?: Color;
};

/** While `busy`, a spinner stands in the icon's place. */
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
