import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { Icon } from './Icon';
import type { Color } from './typography';

/** Shows that a row leads to something else. It points in the direction of the interface's language. */
export function Chevron({ size = 16, color = 'mutedForeground' }: { size?: number; color?: Color }) {
  const { isRtl } = useReadingDirection();
  return <Icon source={isRtl ? ChevronLeft : ChevronRight} size={size} color={color} />;
}
