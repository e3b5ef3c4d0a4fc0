import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { Icon } from './Icon';
import type { Color } from './typography';

/** Says that a row leads on. It points the way that the interface's language runs. */
export function Chevron({ size = 16, color = 'mutedForeground' }: { size?: number; color?: Color }) {
  const { isRtl } = useReadingDirection();
  return <Icon source={isRtl ? ChevronLeft : ChevronRight} size={size} color={color} />;
}
