/*
 * Lays out the inside of the drawer: the buttons at the top, the search field, the list of chats
 * and the profile card. The search text lives in the drawer's store, where `Search` writes it and
 * `DrawerContent` reads it to find the chats and to hide the links during a search. Actions that
 * leave the drawer start its closing and hand what has to wait, such as focusing the composer or
 * opening the settings, to `afterClosing`.
 */
import SquarePen from 'lucide-react-native/icons/square-pen';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SHOW_FOLDERS } from '@/chat/data/activeFolder';
import { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import { toSearchTerm } from '@/chat/history/data/chatSections';
import { useSearchedChats } from '@/chat/history/data/useSearchedChats';
import type { DrawerActions } from '@/chat/history/stores/drawerActions';
import { afterClosing, type DrawerMotion } from '@/chat/history/stores/drawerMotion';
import { type DrawerStore, endTitleEditing } from '@/chat/history/stores/drawerState';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { haptics } from '@/services/device/system/haptics';
import { patch } from '@/services/watchStores';
import { preloadSettings } from '@/settings/components/SidebarSettingsSheet';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { SearchField } from '@/ui/controls/SearchField';
import { useIsKeyboardOpen } from '@/ui/hooks/useIsKeyboardOpen';
import { KeyboardAwareView } from '@/ui/KeyboardAwareView';
import { useRefresh } from '@/ui/list/useRefresh';
import { Logo } from '@/ui/pictures/Logo';
import { Row } from '@/ui/Row';
import { DrawerList } from './DrawerList';
import { SidebarNavLinks } from './SidebarNavLinks';
import { SidebarProfileCard } from './SidebarProfileCard';

export type DrawerDestinations = {
  /** Null opens a new, empty conversation. */
  onSelectChat: (chatId: string | null) => void;
  /** Called when a new chat is open and the drawer has closed, to focus the composer. */
  onNewChat: () => void;
  onOpenSettings: () => void;
  /** Opens the list of folders on the chat screen. Null closes every list there. */
  onFolderSelected: (value: typeof SHOW_FOLDERS | null) => void;
  onShowAllChats: () => void;
};

type Props = {
  drawer: DrawerStore;
  motion: DrawerMotion;
  actions: DrawerActions;
  destinations: DrawerDestinations;
  isOpen: boolean;
  isListReady: boolean;
  currentChatId: string | null;
};

/**
 * `list` collects what goes on to `DrawerList` unchanged. A prop added to `Props` ends up there
 * too, unless it is taken out here.
 */
export function DrawerContent({ motion, destinations, isOpen, ...list }: Props) {
  const { drawer } = list;
  const { onSelectChat, onFolderSelected } = destinations;
  const { colors } = useTheme();
  const labels = useCopy(getIosSurfaceLabelsCopy).chats;
  const searchText = useStore(drawer, (state) => state.searchText);
  const chats = useSearchedChats(searchText, isOpen);
  // The keyboard counts only while the drawer is open. One that belongs to the composer would
  // otherwise hide the profile card while the panel slides out.
  const isKeyboardVisible = useIsKeyboardOpen() && isOpen;
  // Goes by the search term, not the raw text, so input that yields no term leaves the links in
  // place.
  const isSearching = toSearchTerm(searchText) !== '';
  const refresh = useRefresh(async () => {
    // The vibration confirms success, so a failed reload gives none.
    if (await chats.refetch()) haptics.lightImpact();
  });

  function openChat(chatId: string | null) {
    // Ends the editing of a title before the selection changes and the drawer goes away.
    endTitleEditing(drawer);
    onSelectChat(chatId);
    motion.requestClose();
  }

  function startNewChat() {
    haptics.mediumImpact();
    onFolderSelected(null);
    openChat(null);
    // Registered after `openChat` has asked the drawer to close. Focusing the composer at once
    // would happen while the drawer still covers it.
    afterClosing(destinations.onNewChat);
  }

  // The lists of chats and folders replace an empty conversation. So open one too, and close the other list.
  function showAllChats() {
    patch(drawer, { searchText: '', isStarredCollapsed: false });
    onFolderSelected(null);
    destinations.onShowAllChats();
    openChat(null);
  }

  // Opens the list and an empty conversation for it to replace, but doesn't close the drawer;
  // `SidebarNavLinks` gets `motion.requestClose` for that.
  function showFolders() {
    onFolderSelected(SHOW_FOLDERS);
    onSelectChat(null);
  }

  function openSettings() {
    // Starts loading the settings before the drawer closes, so that the time of the animation is
    // used for it.
    preloadSettings();
    motion.closeWithVibration();
    afterClosing(destinations.onOpenSettings);
  }

  return (
    <KeyboardAwareView bottomInsetApplied>
      <Row style={styles.top}>
        <View style={styles.fill}>
          <Logo width={116} height={29} color={colors.foreground} />
        </View>
        {refresh.button}
        <IconButton icon={SquarePen} label={labels.startNewChat} onPress={startNewChat} />
        <IconButton icon={X} label={labels.closeSidebar} onPress={motion.closeWithVibration} />
      </Row>
      <Search drawer={drawer} />
      <DrawerList
        {...list}
        chats={chats}
        isKeyboardVisible={isKeyboardVisible}
        refreshControl={refresh.control}
        links={!isSearching && <SidebarNavLinks onClose={motion.requestClose} onFoldersPress={showFolders} />}
        onOpenChat={openChat}
        onNewChat={startNewChat}
        onShowAllChats={showAllChats}
      />
      {!isKeyboardVisible && <SidebarProfileCard onPress={openSettings} />}
    </KeyboardAwareView>
  );
}

/**
 * Keeps the focus in a component of its own, so that focusing the field doesn't render the list
 * again. Typing still does, because `DrawerContent` reads the same text from the store.
 */
function Search({ drawer }: { drawer: DrawerStore }) {
  const { colors } = useTheme();
  const { library } = useCopy(getChatLibraryCopy);
  const [isFocused, setFocused] = useState(false);
  return (
    <View style={styles.search}>
      <SearchField
        value={useStore(drawer, ({ searchText }) => searchText)}
        onChangeText={(searchText) => patch(drawer, { searchText })}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        placeholder={library.searchChats}
        clearLabel={library.clearSearch}
        style={isFocused && { borderColor: withAlpha(colors.primary, 0.45) }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  top: { minHeight: 58, paddingStart: 20, paddingEnd: 6 },
  search: { paddingHorizontal: 12, paddingBottom: 6 },
});
