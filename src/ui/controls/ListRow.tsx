import Check from 'lucide-react-native/icons/check';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useColorsAnywhere } from '@/theme/ThemeProvider';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { ActivityIndicator } from './ActivityIndicator';
import { Chevron } from './Chevron';
import { Icon, type IconSource } from './Icon';
import { Pressable, type PressableProps } from './Pressable';
import { SwitchTrack } from './Switch';
import { Text, type TextProps } from './Text';

export type ListRowProps = Omit<PressableProps, 'children'> & {
  label: string;
  description?: string | null;
  below?: ReactNode;
  /** Shown at the start: an icon, or an element such as an `Avatar`. */
  icon?: IconSource | null;
  /** Shown at the end, in this order. If the row can be pressed, `trailing` must not contain another control. */
  value?: string | null;
  trailing?: ReactNode;
  chevron?: boolean;
  /** Shown instead of the check mark, and also if the row isn't selected, for example a `TickBox`. */
  mark?: ReactNode;
  /** Makes the whole row a switch. */
  toggle?: { value: boolean; onValueChange: (value: boolean) => void };
  destructive?: boolean;
  /** Places everything below each other, for large text. */
  stacked?: boolean;
  /** Sizes, colours and line limits for the texts. */
  labelProps?: TextProps;
  descriptionProps?: TextProps;
};

/**
 * A row in a list, a menu or the settings. If `selected` is given, even as false, the row is one of several choices:
 * the selected one has a check mark, or a spinner while it is `busy`.
 */
export function ListRow(props: ListRowProps) {
  const { label, description, icon, value, trailing, chevron, toggle, destructive, ...rest } = props;
  const { labelProps, descriptionProps, below, mark, stacked, style, ...pressable } = rest;
  const colors = useColorsAnywhere();
  const reading = useReadingDirection();
  const color = destructive ? 'destructive' : 'foreground';
  const rowStyle = [
    styles.row,
    stacked ? ({ alignItems: reading.isRtl ? 'flex-end' : 'flex-start' } as const) : reading.row,
    style,
  ];

  const content = (
    <>
      {icon ? (
        <View style={styles.icon}>
          <Icon source={icon} size={20} color={color} />
        </View>
      ) : null}
      <View style={[styles.texts, !stacked && styles.grow]}>
        <Text weight={props.selected ? 'semiBold' : 'medium'} color={color} align="start" {...labelProps}>
          {label}
        </Text>
        {description ? (
          <Text size={12} color="mutedForeground" align="start" {...descriptionProps}>
            {description}
          </Text>
        ) : null}
        {below}
      </View>
      {value ? (
        <Text size={14} color="mutedForeground" numberOfLines={1} style={styles.value}>
          {value}
        </Text>
      ) : null}
      {trailing}
      {props.busy && props.selected ? <ActivityIndicator color={colors.primary} /> : null}
      {mark ?? (props.selected && !props.busy ? <Icon source={Check} size={18} color="primary" /> : null)}
      {toggle ? <SwitchTrack value={toggle.value} /> : null}
      {chevron ? <Chevron size={18} /> : null}
    </>
  );

  if (!toggle && !props.onPress && !props.onLongPress) {
    return (
      <View testID={props.testID} style={rowStyle}>
        {content}
      </View>
    );
  }

  return (
    <Pressable
      role={props.selected === undefined ? 'button' : 'radio'}
      accessibilityLabel={[label, description, value].filter(Boolean).join('. ')}
      feedback="highlight"
      {...(toggle && {
        role: 'switch',
        selected: toggle.value,
        onPress: () => toggle.onValueChange(!toggle.value),
      })}
      {...pressable}
      style={rowStyle}
    >
      {content}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 14,
  },
  icon: { minWidth: 24, alignItems: 'center' },
  texts: { gap: 2 },
  grow: { flex: 1 },
  value: { maxWidth: '45%' },
});
