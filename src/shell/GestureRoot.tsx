import type { PropsWithChildren } from 'react';
import type { ViewStyle } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { noteTouch } from '@/services/device/screen/systemWindows';

/** Gestures are recognised only inside such a view. React also passes it the touches in the app's modals. */
export const GestureRoot = (props: PropsWithChildren<{ style: ViewStyle }>) => (
  <GestureHandlerRootView {...props} onTouchStart={noteTouch} />
);
