import { ScrollView, StyleSheet, type ViewStyle } from 'react-native';
import type { YieldingScrollViewProps } from './YieldingScrollView.types';

/** Without the gesture, which would set `touch-action` back to "auto". */
export const YieldingScrollView = ({
  gesture: _,
  isAtTop,
  style,
  ...scrollView
}: YieldingScrollViewProps) => <ScrollView {...scrollView} style={[style, isAtTop && styles.atTop]} />;

// A browser takes over the touches in the direction named here, and leaves the others to the page.
const atTop = { touchAction: 'pan-down' };
const styles = StyleSheet.create<{ atTop: ViewStyle }>({ atTop });
