import { SHOW_FOLDERS } from '@/chat/data/activeFolder';
import { showAlert } from '@/services/alerts';
import { busySnapshot } from '@/services/busyStore';
import { exitApp } from '@/services/device/screen/backButton';
import { onForegroundChange } from '@/services/device/system/foreground';
import type { Stop } from '@/services/watchStores';
import { fieldBeingEdited } from '@/ui/controls/typing';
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

/** Sheets stay open during a shorter absence from the app. */
const SHEETS_KEPT_MS = 2000;

/** Call this when the chat screen comes to the front. Returns what to call when another screen covers it. */
export function enterScreen(chat: ChatSession): Stop {
  closeTransientSheets(chat);
  if (chat.sheets.snapshot().settings === 'away') openSheet(chat, 'settings', true);
  takeGalleryFiles(chat);

  let leftAt: number | null = null;
  let wasInUse = false;
  const stopWatchingApp = onForegroundChange((isActive) => {
    // Some sheets stay open: connecting an app leads through the browser and back, and the user may be copying
    // something into a field of the history drawer.
    if (isActive && leftAt && Date.now() - leftAt > SHEETS_KEPT_MS)
      closeTransientSheets(chat, { keepMarketplace: true, keepHistory: wasInUse });
    if (!isActive && !leftAt) wasInUse = busySnapshot().uploading || fieldBeingEdited.snapshot() !== null;
    leftAt = isActive ? null : (leftAt ?? Date.now());
  });

  return () => {
    stopWatchingApp();
    closeTransientSheets(chat);
  };
}

type WhatIsOpen = Explorer & { isDrawerOpen: boolean; isInChat: boolean };

/**
 * Returns what the back button does, or null to leave it to the system. During a turn on a phone, the screen calls
 * `askBeforeLeaving` instead, unless there is a screen below.
 */
export function resolveHomeBack(
  chat: ChatSession,
  { isDrawerOpen, isInChat, allChatsOpen, activeFolderId }: WhatIsOpen,
) {
  if (isDrawerOpen) return () => closeSheet(chat, 'history');
  if (!allChatsOpen && !activeFolderId) return null;
  // Show the list behind the chat. Browsers have no `exitApp`. There, Escape counts as the back button, and shouldn't
  // close a chat.
  if (isInChat) return exitApp && (() => openConversation(chat, null));
  if (allChatsOpen) return () => setAllChatsOpen(chat, false);
  return () => selectFolder(chat, activeFolderId === SHOW_FOLDERS ? null : SHOW_FOLDERS);
}

let isAsking = false;

/** Asks whether to stop the turn and leave the app. While it asks, the back button does nothing. */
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
