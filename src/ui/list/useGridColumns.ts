import { useWindowDimensions } from 'react-native';
import { useIsCompact } from '../hooks/useLargeText';

/** Windows of this width have space for more than a phone's two columns. */
const WIDE_WINDOW = 700;

export function useGridColumns() {
  const { width } = useWindowDimensions();
  if (useIsCompact()) return 1;
  return width < WIDE_WINDOW ? 2 : 3;
}
