import type { Ref } from 'react';
import { View, type ViewProps, type ViewStyle } from 'react-native';
import { useReadingDirection } from './hooks/useReadingDirection';

type RowProps = ViewProps & {
  ref?: Ref<View>;
  gap?: number;
  align?: ViewStyle['alignItems'];
  /** One under the other instead, as for large text. */
  stacked?: boolean;
};

/** Its children side by side, in the direction of the interface's language. */
export function Row({ gap, align = 'center', stacked = false, style, ...view }: RowProps) {
  const reading = useReadingDirection();
  return <View {...view} style={[{ gap }, !stacked && [reading.row, { alignItems: align }], style]} />;
}
