import type { PropsWithChildren } from 'react';
import { View, type ViewStyle } from 'react-native';

/** Browsers need no root for gestures, so the app starts without loading the gesture code. */
export const GestureRoot = (props: PropsWithChildren<{ style: ViewStyle }>) => <View {...props} />;
