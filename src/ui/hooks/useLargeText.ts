import { useWindowDimensions } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';

/** The device's text size and the app's together are so large that what stands side by side should stack. */
export function useLargeText() {
  const { fontScale, systemFontScale } = useTheme();
  return fontScale * systemFontScale > 1.3;
}

/** Large text, or a window too narrow for rows of several parts. */
export function useIsCompact() {
  const { width } = useWindowDimensions();
  return useLargeText() || width < 360;
}
