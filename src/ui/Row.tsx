import type { Ref } from 'react';
import { View, type ViewProps, type ViewStyle } from 'react-native';
import { useReadingDirection } from './hooks/useReadingDirection';

type RowProps = ViewProps & {
  ref?: Ref<View>;
  gap?: number;
  align?: ViewStyle['alignItems'];
  /** Places the children below each other instead, for large text. */
  stacked?: boolean;
};

/** Places its children side by side, in the direction of the interface's language. */
export function Row({ gap, align = 'center', stacked = false, style, ...view }: RowProps) {
  const reading = useReadingDirection();
  return <View {...view} style={[{ gap }, !stacked && [reading.row, { alignItems: align }], style]} />;
}
