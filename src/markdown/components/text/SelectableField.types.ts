import type { ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';

/** A text that can contain several styles, and of which any part can be selected. */
export type SelectableFieldProps = { label: string; style: StyleProp<TextStyle>; children: ReactNode };
