import type { ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';

/** Texts of many looks, of which any stretch can be selected. */
export type SelectableFieldProps = { label: string; style: StyleProp<TextStyle>; children: ReactNode };
