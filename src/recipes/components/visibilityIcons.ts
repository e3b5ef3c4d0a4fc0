/*
 * Gives each recipe visibility its icon and colour. A colour is either the name of a theme colour
 * or a hex value, so whoever reads it has to handle both, and a visibility without an entry fails
 * to compile.
 */
import Building from 'lucide-react-native/icons/building';
import Globe from 'lucide-react-native/icons/globe';
import Link from 'lucide-react-native/icons/link';
import Lock from 'lucide-react-native/icons/lock';
import Users from 'lucide-react-native/icons/users';
import type { IconComponent } from '@/ui/controls/Icon';
import type { RecipeVisibility } from '../data/recipeRecord';

export const VISIBILITY_ICONS: Record<RecipeVisibility, { icon: IconComponent; color: string }> = {
  private: { icon: Lock, color: 'mutedForeground' },
  unlisted: { icon: Link, color: 'mutedForeground' },
  public: { icon: Globe, color: 'mutedForeground' },
  enterprise: { icon: Building, color: '#8b5cf6' },
  team: { icon: Users, color: '#f59e0b' },
};
