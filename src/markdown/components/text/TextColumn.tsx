import { View } from 'react-native';
import type { TextColumnProps } from './TextColumn.types';

export const TextColumn = ({ role, children }: TextColumnProps) => <View role={role}>{children}</View>;
