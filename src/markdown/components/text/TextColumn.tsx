import { View } from 'react-native';
import type { TextColumnProps } from './TextColumn.types';

/** Phones that were started in Arabic mirror what has no direction of its own, even tables that are already reversed. */
const direction = { direction: 'ltr' } as const;

export const TextColumn = ({ role, children }: TextColumnProps) => (
  <View role={role} style={direction}>
    {children}
  </View>
);
