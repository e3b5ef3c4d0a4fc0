import { ScrollView, StyleSheet, type ViewStyle } from 'react-native';
import type { YieldingScrollViewProps } from './YieldingScrollView.types';

/** `gesture` would reset `touch-action` to "auto". */
export const YieldingScrollView = ({
  gesture: _,
  isAtTop,
  style,
  ...scrollView
}: YieldingScrollViewProps) => <ScrollView {...scrollView} style={[style, isAtTop && styles.atTop]} />;

// The browser scrolls only in this direction, and leaves other touches to the sheet.
const atTop = { touchAction: 'pan-down' };
const styles = StyleSheet.create<{ atTop: ViewStyle }>({ atTop });
