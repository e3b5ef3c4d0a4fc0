import { ScrollView, StyleSheet, type ViewStyle } from 'react-native';
import type { YieldingScrollViewProps } from './YieldingScrollView.types';

/** Doesn't use the gesture, which would reset `touch-action` to "auto". */
export const YieldingScrollView = ({
  gesture: _,
  isAtTop,
  style,
  ...scrollView
}: YieldingScrollViewProps) => <ScrollView {...scrollView} style={[style, isAtTop && styles.atTop]} />;

// The browser handles touches in the direction given here, and leaves the others to the page.
const atTop = { touchAction: 'pan-down' };
const styles = StyleSheet.create<{ atTop: ViewStyle }>({ atTop });
