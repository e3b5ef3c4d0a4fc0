import { View } from 'react-native';
import type { TextColumnProps } from './TextColumn.types';

/** Contains the blocks of a text, one below the other. */
export const TextColumn = ({ role, children }: TextColumnProps) => <View role={role}>{children}</View>;
