/*
 * Gives each effort level its icon; the `Record` type makes a level that is added without an icon
 * a type error.
 */
import Leaf from 'lucide-react-native/icons/leaf';
import Scale from 'lucide-react-native/icons/scale';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import Sparkles from 'lucide-react-native/icons/sparkles';
import type { EffortLevel } from '@/models/stores/effortDial';
import type { IconComponent } from '@/ui/controls/Icon';

export const EFFORT_ICONS: Record<EffortLevel, IconComponent> = {
  savings: Leaf,
  balanced: Scale,
  quality: Sparkles,
  custom: SlidersHorizontal,
};
