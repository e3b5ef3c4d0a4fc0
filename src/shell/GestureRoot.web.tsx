import type { PropsWithChildren } from 'react';
import { View, type ViewStyle } from 'react-native';

/** A browser needs no root for gestures, so a start doesn't load their code. */
export const GestureRoot = (props: PropsWithChildren<{ style: ViewStyle }>) => <View {...props} />;
