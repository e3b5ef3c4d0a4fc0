import type { ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';

/** Shows text in several styles, of which any part can be selected. */
export type SelectableFieldProps = { label: string; style: StyleProp<TextStyle>; children: ReactNode };
