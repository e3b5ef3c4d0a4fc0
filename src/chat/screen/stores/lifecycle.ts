import { SHOW_FOLDERS } from '@/chat/data/activeFolder';
import { showAlert } from '@/services/alerts';
import { busySnapshot } from '@/services/busyStore';
import { exitApp } from '@/services/device/screen/backButton';
import { onForegroundChange } from '@/services/device/system/foreground';
import type { Stop } from '@/services/watchStores';
import { writtenField } from '@/ui/controls/typing';
import { chatText } from './chatAlerts';
import type { ChatSession } from './chatSession';
import { takeGalleryFiles } from './conversation/arrivals';
import { openConversation } from './conversation/openConversation';
import {
  closeSheet,
  closeTransientSheets,
  type Explorer,
  openSheet,
  selectFolder,
  setAllChatsOpen,
} from './sheets';
import { stopTurn } from './turn/stopTurn';
import { isRunning } from './turn/turn';

/** Whoever comes back later has forgotten the sheet that was open. */
const SHEETS_KEPT_MS = 2000;

/** The screen is the one in front. Gives back what to do when another covers it. */
export function enterScreen(chat: ChatSession): Stop {
  closeTransientSheets(chat);
  if (chat.sheets.snapshot().settings === 'away') openSheet(chat, 'settings', true);
  takeGalleryFiles(chat);

  let leftAt: number | null = null;
  let wasInUse = false;
  const stopWatchingApp = onForegroundChange((isActive) => {
    // Connecting an app leads through the browser and back. In the drawer a chat's link is made, with a password
    // that may be copied from elsewhere.
    if (isActive && leftAt && Date.now() - leftAt > SHEETS_KEPT_MS)
      closeTransientSheets(chat, { keepMarketplace: true, keepHistory: wasInUse });
    if (!isActive && !leftAt) wasInUse = busySnapshot().uploading || writtenField.snapshot() !== null;
    leftAt = isActive ? null : (leftAt ?? Date.now());
  });

  return () => {
    stopWatchingApp();
    closeTransientSheets(chat);
  };
}

type Place = Explorer & { isDrawerOpen: boolean; isInChat: boolean };

/**
 * What the back button does next; null when it is the system's. During a turn this counts only above other screens:
 * where nothing lies below, the button asks before it ends the turn.
 */
export function resolveHomeBack(
  chat: ChatSession,
  { isDrawerOpen, isInChat, allChatsOpen, activeFolderId }: Place,
) {
  if (isDrawerOpen) return () => closeSheet(chat, 'history');
  if (!allChatsOpen && !activeFolderId) return null;
  // The list that it covers shows again. A browser's Escape, which ends so much else, leaves no chat.
  if (isInChat) return exitApp && (() => openConversation(chat, null));
  if (allChatsOpen) return () => setAllChatsOpen(chat, false);
  return () => selectFolder(chat, activeFolderId === SHOW_FOLDERS ? null : SHOW_FOLDERS);
}

let isAsking = false;

/** The back button during a turn. Further presses do nothing while the question stands. */
export function askBeforeLeaving(chat: ChatSession, exit: () => void) {
  if (isAsking) return;
  isAsking = true;
  const keep = () => {
    isAsking = false;
  };
  function stopAndExit() {
    keep();
    if (isRunning(chat)) stopTurn(chat);
    exit();
  }
  showAlert(
    chatText('stream.stopTitle'),
    chatText('stream.stopBody'),
    [
      { text: chatText('stream.keep'), style: 'cancel', onPress: keep },
      { text: chatText('stream.stopExit'), style: 'destructive', onPress: stopAndExit },
    ],
    { onDismiss: keep },
  );
}
