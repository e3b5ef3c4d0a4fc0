/*
 * Gives the five visibility values of a recipe their icons, keyed by the value itself, such as a
 * globe for `public`.
 */
import Building2 from 'lucide-react-native/icons/building-2';
import Globe from 'lucide-react-native/icons/globe';
import Link from 'lucide-react-native/icons/link';
import Lock from 'lucide-react-native/icons/lock';
import Users from 'lucide-react-native/icons/users';

export const VISIBILITY_ICONS = {
  private: Lock,
  unlisted: Link,
  public: Globe,
  enterprise: Building2,
  team: Users,
};
