/*
 * Chooses what fills the screen before the first message. The order of the checks is the priority:
 * the list of all chats, the list of folders, one folder's chats, and last a recipe or the home
 * screen. The choice comes from `chat.explorer`, and the callbacks write to the same store or open
 * a conversation, which leads to another branch on the next render. `Home` collects profile,
 * calendar, chats and contexts, and turns a suggestion into draft text and scope.
 */
import { router } from 'expo-router';
import { SHOW_FOLDERS } from '@/chat/data/activeFolder';
import { useChats } from '@/chat/data/chats';
import { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import { ChatEmptyState } from '@/chat/home/components/ChatEmptyState';
import { greetingName } from '@/chat/home/data/greeting';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { addToScope } from '@/chat/screen/stores/choices/scope';
import { useChatId } from '@/chat/screen/stores/conversation/conversation';
import { openConversation, startFolderChat } from '@/chat/screen/stores/conversation/openConversation';
import {
  NO_EXPLORER,
  openSheet,
  openTools,
  selectFolder,
  setAllChatsOpen,
} from '@/chat/screen/stores/sheets';
import { useOwnContexts } from '@/contexts/data/ownContexts';
import { useCopy } from '@/i18n/useCopy';
import { useCalendarConnection } from '@/meetings/data/calendar/connection';
import { useCalendarEvents } from '@/meetings/data/calendar/events';
import { useStore } from '@/services/createStore';
import { useAuth } from '@/services/session/AuthProvider';
import { useProfile } from '@/services/user/profile';
import { lazyPanel } from '@/ui/lazyPanel';

const AllChatsListView = lazyPanel(
  () => import('@/chat/history/components/explorer/AllChatsListView'),
  'AllChatsListView',
);
const FolderListView = lazyPanel(
  () => import('@/chat/history/components/explorer/FolderListView'),
  'FolderListView',
);
const FolderChatListView = lazyPanel(
  () => import('@/chat/history/components/folder/FolderChatListView'),
  'FolderChatListView',
);

const RecipePreSendState = lazyPanel(
  () => import('@/recipes/components/RecipePreSendState'),
  'RecipePreSendState',
);

type Props = { chat: ChatSession };

/** Shown while a conversation has no messages: a list of chats or folders, a recipe, or the home screen. */
export function EmptyConversation({ chat }: Props) {
  // Tests for a recipe object and not for its prompt, so a recipe without text replaces the home
  // screen too.
  const hasRecipe = useStore(chat.next, ({ recipe }) => recipe !== null);
  const explorer = useStore(chat.explorer);
  // The lists never replace a stored chat, even if it is empty.
  const { allChatsOpen, activeFolderId } = useChatId(chat) ? NO_EXPLORER : explorer;

  // Comes first, so an open list of all chats covers a selected folder. Going back resets just
  // this flag, and the folder shows again if it is still selected.
  if (allChatsOpen) {
    return (
      <AllChatsListView
        onSelectChat={(chatId) => openConversation(chat, chatId, { leaveFolder: true })}
        onBack={() => setAllChatsOpen(chat, false)}
      />
    );
  }
  // `SHOW_FOLDERS` shares the field with real folder ids. It must be caught before the code below,
  // which would otherwise look up a folder with this value as its id.
  if (activeFolderId === SHOW_FOLDERS) {
    return (
      <FolderListView
        onSelectFolder={(folderId) => {
          // Select the folder, then start with no conversation. `leaveFolder` is not passed here,
          // in contrast to the list of all chats, because the folder is to stay selected.
          selectFolder(chat, folderId);
          openConversation(chat, null);
        }}
        onBack={() => selectFolder(chat, null)}
      />
    );
  }
  if (!activeFolderId) return hasRecipe ? <RecipePreSendState /> : <Home chat={chat} />;
  // The key gives each folder a fresh list with its own state. In `onClearFolder`,
  // `activeFolderId` is the folder this list was rendered for, while `snapshot()` reads the store
  // at the moment of the call; comparing two rendered values would miss a later change.
  return (
    <FolderChatListView
      key={activeFolderId}
      folderId={activeFolderId}
      onSelectChat={(chatId) => openConversation(chat, chatId)}
      onClearFolder={() => {
        // After a deletion, the user may have opened something else meanwhile.
        if (chat.explorer.snapshot().activeFolderId === activeFolderId) selectFolder(chat, SHOW_FOLDERS);
      }}
      onNewChatInFolder={() => startFolderChat(chat)}
    />
  );
}

function Home({ chat }: Props) {
  const { untitled } = useCopy(getChatExplorerCopy);
  // An empty stored chat shows the home screen too, but offers no other chats.
  const isNewChat = useChatId(chat) === null;
  // Unless the calendar is connected, its source is built from the link, and an unknown connection
  // is reported as an error.
  const link = useCalendarConnection();
  // Passes `false` for an empty stored chat even if a calendar is connected, so events are asked
  // for on a new chat only.
  const calendar = useCalendarEvents(link.isConnected && isNewChat);
  const chats = useChats();
  const contexts = useOwnContexts();
  // Takes the first four in the order of the list. With ten chats a new chat offers four, an empty
  // stored chat gets `slice(0, 0)` and so none, and missing data becomes an empty list.
  const newest = chats.data?.slice(0, isNewChat ? 4 : 0) ?? [];

  return (
    <ChatEmptyState
      userName={greetingName(useAuth().user, useProfile())}
      calendarEvents={calendar.events}
      // Without a connected calendar, this is the connection's state.
      calendarSource={link.isConnected ? calendar : { ...link, isError: link.isUnknown }}
      recentChats={newest.map(({ id, title }) => ({ id, title: title.trim() || untitled }))}
      contextCount={contexts.data?.length}
      isLoading={chats.isLoading || contexts.isLoading}
      motionEnabled={useStore(chat.sheets, ({ history, settings }) => !history && !settings)}
      onFillPrompt={(text, meetings) => {
        // Fills the draft without sending it, so the user can still change the text.
        chat.draft.suggest(text);
        chat.draft.focusOnDesktop();
        // A suggestion without meetings leaves the scope as it is.
        if (meetings) addToScope(chat, { meetings });
      }}
      // The focus returns to the text field when the sheet closes, so a suggestion can be sent with Enter.
      onExplore={chat.draft.focusOnDesktop}
      onOpenChat={(chatId) => openConversation(chat, chatId)}
      onOpenMeetings={() => router.navigate('/(tabs)/meetings')}
      onStartMeeting={() => openSheet(chat, 'newMeeting', true)}
      onManageSources={() => openTools(chat, 'context')}
    />
  );
}
