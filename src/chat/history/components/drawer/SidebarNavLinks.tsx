/*
 * Renders the drawer's links to the other parts of the app. Each press goes through one navigation
 * guard, which gets two steps: leaving the drawer, and then the router call or the folders
 * callback. The guard lives as long as the component and is reset when it unmounts.
 */
import { router } from 'expo-router';
import ChefHat from 'lucide-react-native/icons/chef-hat';
import FolderOpen from 'lucide-react-native/icons/folder-open';
import Folders from 'lucide-react-native/icons/folders';
import Library from 'lucide-react-native/icons/library';
import Store from 'lucide-react-native/icons/store';
import Video from 'lucide-react-native/icons/video';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { createNavigationGuard } from '@/chat/history/data/navigationGuard';
import { afterClosing } from '@/chat/history/stores/drawerMotion';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { haptics } from '@/services/device/system/haptics';
import { Icon } from '@/ui/controls/Icon';
import { ListRow } from '@/ui/controls/ListRow';

/** The folders have no route, because the chat screen shows them. */
const LINKS = [
  { key: 'recipes', icon: ChefHat, route: '/(tabs)/recipes' },
  { key: 'library', icon: Library, route: '/(tabs)/library' },
  { key: 'contexts', icon: FolderOpen, route: '/(tabs)/projects' },
  { key: 'marketplace', icon: Store, route: '/(tabs)/marketplace' },
  { key: 'meetings', icon: Video, route: '/(tabs)/meetings' },
  { key: 'folders', icon: Folders, route: null },
] as const;

export function SidebarNavLinks({
  onClose,
  onFoldersPress,
}: {
  onClose: () => void;
  /**
   * Called for the one link whose route is null.
   */
  onFoldersPress: () => void;
}) {
  const { t } = useLocalization();
  // The initializer makes one guard for all links and keeps it across renders. A new guard per
  // render would lose what the old one knew about a navigation under way.
  const [guard] = useState(() => createNavigationGuard(afterClosing));
  // Returns reset as the cleanup without calling it, so it runs on unmount.
  useEffect(() => guard.reset, [guard]);

  function leave() {
    haptics.lightImpact();
    onClose();
  }

  // The key also picks the translation, so a new entry in LINKS needs a matching navigation text.
  return LINKS.map(({ key, icon, route }) => (
    <ListRow
      key={key}
      label={t(`navigation.${key}`)}
      icon={<Icon source={icon} size={18} color="mutedForeground" />}
      onPress={() => guard.navigate(leave, route ? () => router.navigate(route) : onFoldersPress)}
      style={styles.link}
    />
  ));
}

const styles = StyleSheet.create({
  link: { minHeight: 44, gap: 10, paddingHorizontal: 10, borderRadius: 12 },
});
