import { ScrollView, StyleSheet, type ViewStyle } from 'react-native';
import type { YieldingScrollViewProps } from './YieldingScrollView.types';

/** Doesn't use `gesture`, because that would reset `touch-action` to "auto". */
export const YieldingScrollView = ({
  gesture: _,
  isAtTop,
  style,
  ...scrollView
}: YieldingScrollViewProps) => <ScrollView {...scrollView} style={[style, isAtTop && styles.atTop]} />;

// The browser scrolls only in the given direction, and leaves all other touches to the page, which drags the sheet.
const atTop = { touchAction: 'pan-down' };
const styles = StyleSheet.create<{ atTop: ViewStyle }>({ atTop });
