import { useWindowDimensions } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';

/** Whether text is so large that a row should become a column. */
export function useLargeText(largerThan = 1.3) {
  const { fontScale, systemFontScale } = useTheme();
  return fontScale * systemFontScale > largerThan;
}

/** Whether the text is large, or the window is too narrow for rows with several parts. */
export function useIsCompact(largerThan?: number) {
  const { width } = useWindowDimensions();
  return useLargeText(largerThan) || width < 360;
}
