import { useWindowDimensions } from 'react-native';
import { useIsCompact } from '../hooks/useLargeText';

/** From here on a window has room for more than a phone's two columns. */
const WIDE_WINDOW = 700;

/** How many cards of a grid stand side by side. */
export function useGridColumns() {
  const { width } = useWindowDimensions();
  if (useIsCompact()) return 1;
  return width < WIDE_WINDOW ? 2 : 3;
}
