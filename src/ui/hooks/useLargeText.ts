import { useWindowDimensions } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';

/** The device's text size and the app's together are so large that what stands side by side should stack. */
export function useLargeText(largerThan = 1.3) {
  const { fontScale, systemFontScale } = useTheme();
  return fontScale * systemFontScale > largerThan;
}

/** Large text, or a window too narrow for rows of several parts. */
export function useIsCompact(largerThan?: number) {
  const { width } = useWindowDimensions();
  return useLargeText(largerThan) || width < 360;
}
