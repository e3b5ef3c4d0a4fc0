import { router, useIsFocused, useLocalSearchParams, useNavigation, usePathname } from 'expo-router';
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useChatDraftFlags } from '@/chat/composer/stores/chatDraft';
import { countScope } from '@/chat/data/chatScope';
import { useChats } from '@/chat/data/chats';
import { findCachedChat } from '@/chat/data/optimisticEdits';
import { outbox } from '@/chat/messages/stores/outbox';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getModelsFromInit } from '@/models/data/modelsFromInit';
import { useOtaBusyPublisher } from '@/services/busyStore';
import { useStore } from '@/services/createStore';
import { addPlaceToHistory } from '@/services/device/navigation/historyGuard';
import { exitApp, useBackButton } from '@/services/device/screen/backButton';
import { useKeepAwake } from '@/services/device/screen/keepAwake';
import { lazyModule, useLazyModule } from '@/services/lazyModule';
import { useAuth } from '@/services/session/AuthProvider';
import { useProfile } from '@/services/user/profile';
import { useUserInit } from '@/services/user/userInit';
import { useScreenName } from '@/ui/hooks/useScreenName';
import { tabNavigatorKeyOfCall } from '@/voice/engine/runningCall';
import {
  type ChatEntryParams,
  canonicalChatEntryParams,
  clearedChatEntryParams,
  decodeChatRouteEntry,
} from '../data/chatRouteEntry';
import { showChatError } from '../stores/chatAlerts';
import { type ChatSession, startChatSession } from '../stores/chatSession';
import { setCatalogue } from '../stores/choices/selection';
import { applyPendingRecipe, finishEntry, openEntry } from '../stores/conversation/arrivals';
import { chatIdOf, useChatId } from '../stores/conversation/conversation';
import { openConversation, prefetchRecentChats } from '../stores/conversation/openConversation';
import { connectLiveVoice } from '../stores/features/connectLiveVoice';
import { leaveCallsWindow, useIsVoiceActive } from '../stores/features/voice';
import { askBeforeLeaving, enterScreen, resolveHomeBack } from '../stores/lifecycle';
import { closeSheet, closeTransientSheets, shownFolderId, useSheet } from '../stores/sheets';
import { isRunning, useIsRunning, useIsWorking } from '../stores/turn/turn';

const scopeSources = lazyModule(() => import('../stores/choices/followScope'));

/** Connects the chat session with the rest of the app. Renders nothing, so its subscriptions re-render nothing else. */
export function ChatEffects({ chat }: { chat: ChatSession }) {
  const { t } = useLocalization();
  const isFocused = useIsFocused();
  const startUp = useUserInit();
  const profile = useProfile();
  const isReady = !startUp.isLoading && !profile.isLoading;

  useLayoutEffect(() => startChatSession(chat), [chat]);
  useLayoutEffect(() => connectLiveVoice(chat), [chat]);
  const navigation = useNavigation();
  // With this key, the bar that other screens show for a running call leads back to this screen.
  useEffect(
    () => void tabNavigatorKeyOfCall.set(chat.call, navigation.getState()?.key ?? ''),
    [chat, navigation],
  );
  const hasSources = useStore(chat.scope, (scope) => countScope(scope) > 0);
  const sources = useLazyModule(scopeSources, { isNeeded: hasSources });
  useEffect(() => sources?.followScope(chat), [chat, sources]);
  useLayoutEffect(() => setCatalogue(chat, startUp.data && getModelsFromInit()), [chat, startUp.data]);
  useEffect(() => (isFocused ? enterScreen(chat) : undefined), [chat, isFocused]);
  useEffect(() => {
    if (isFocused && isReady) applyPendingRecipe(chat);
  }, [chat, isFocused, isReady]);

  const title = useStore(chat.stored, ({ detail }) => detail?.title);
  useScreenName(title || t('navigation.newChat'));
  useChatRouteEntry(chat, isReady);
  useRetryOnce(profile.isError && !profile.data, profile.refetch);
  useBackHandler(chat, isFocused);
  useBrowserHistory(chat, isFocused);
  useBusyState(chat);
  useDrawerPrefetch(chat);
  return null;
}

/**
 * Applies the route's parameters once, then removes them. The chat is opened first. A prompt's settings follow when the
 * chat and the models have loaded (`isEntryPending` until then).
 */
function useChatRouteEntry(chat: ChatSession, isReady: boolean) {
  const params = useLocalSearchParams();
  const navigation = useNavigation<{ setParams: (params: ChatEntryParams) => void }>();
  const signature = params.chatId ? JSON.stringify([params.chatId, canonicalChatEntryParams(params)]) : '';
  const isWaiting = useStore(chat.conversation, ({ isEntryPending }) => isEntryPending);
  const isChatLoading = useStore(chat.stored, ({ isLoading }) => isLoading);
  // The parameters that were last applied, and last removed from the route.
  const handled = useRef({ opened: '', cleared: '' });

  const apply = useEffectEvent((current: string, canFinish: boolean) => {
    const entry = decodeChatRouteEntry(params);
    if (handled.current.opened !== current) {
      handled.current = { opened: current, cleared: '' };
      if (entry === 'invalid') showChatError('chat.invalidLink');
      else if (entry) openEntry(chat, entry);
    }
    if (!entry || handled.current.cleared === current) return;
    if (entry !== 'invalid' && canFinish && !chat.stored.snapshot().isLoading) finishEntry(chat, entry);
    if (chat.conversation.snapshot().isEntryPending) return;
    handled.current.cleared = current;
    // The router's own `setParams` doesn't reach tabs that were just opened.
    navigation.setParams(clearedChatEntryParams);
  });

  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused) apply(signature, isWaiting && isReady && !isChatLoading);
  }, [signature, isFocused, isReady, isChatLoading, isWaiting]);
}

/** Retries once for each user, as the screen is mounted anew for each. */
function useRetryOnce(hasFailed: boolean, load: () => unknown) {
  const hasTried = useRef(false);
  useEffect(() => {
    if (!hasFailed || hasTried.current) return;
    hasTried.current = true;
    load();
  }, [hasFailed, load]);
}

function useBackHandler(chat: ChatSession, isFocused: boolean) {
  const isTurnRunning = useIsRunning(chat);
  const isDrawerOpen = useSheet(chat, 'history') === true;
  const isInChat = useChatId(chat) !== null;
  const goBack = resolveHomeBack(chat, { isDrawerOpen, isInChat, ...useStore(chat.explorer) });
  const exit = exitApp;
  function goBackDuringTurn(leaveApp: () => void) {
    // Without a screen below, going back may close the app.
    if (!router.canGoBack()) askBeforeLeaving(chat, leaveApp);
    // This doesn't leave the app, so the run continues.
    else if (goBack) goBack();
    else router.back();
  }
  const back = isTurnRunning && exit ? () => goBackDuringTurn(exit) : goBack;
  // If a turn begins while a sheet is open, the back button still closes the sheet first.
  useBackButton(isFocused ? back : null, isFocused);
}

/** Makes the browser's back button return to the previous chat, although chats have no URL. */
function useBrowserHistory(chat: ChatSession, isFocused: boolean) {
  const owner = useAuth().user?.id;
  const pathname = usePathname();
  // The ids of the user and the chat, with "?" while the service hasn't confirmed the chat.
  const historyEntry = useStore(
    chat.conversation,
    ({ chatId, isChatUnconfirmed }) => `${owner} ${chatId ?? ''}${isChatUnconfirmed ? '?' : ''}`,
  );

  /** Returns false if the browser should stay where it is. */
  const returnTo = useEffectEvent((previousEntry: string, isLate: boolean) => {
    const [entryOwner, chatId] = previousEntry.split(/[ ?]/);
    if (entryOwner !== owner || chatId === (chatIdOf(chat) ?? '')) return true;
    const isInCall = chat.sheets.snapshot().liveVoice === true;
    // After a reload, this runs late. What the user has opened by then stays open.
    if (!isLate) {
      closeTransientSheets(chat);
      // This form has no unsaved changes: those would have blocked the back button.
      closeSheet(chat, 'newMeeting');
      if (isInCall) leaveCallsWindow(chat);
    }
    // If the chat was never created, its unsent message returns to the composer of a new conversation.
    const isUnsent = outbox
      .snapshot()
      .some((message) => message.chatId === chatId && message.isNewChat && message.status === 'unsent');
    // While another folder is open, the chat would get that folder's default contexts.
    const leaveFolder =
      (findCachedChat(chatId ?? '')?.folder_id ?? null) !== shownFolderId(chat.explorer.snapshot());
    // Opening another chat would end the call.
    if (!isInCall) openConversation(chat, (!isUnsent && chatId) || null, { leaveFolder, keepsChoices: true });
    return !isInCall;
  });
  useEffect(
    () =>
      isFocused
        ? addPlaceToHistory(historyEntry, pathname, (place, isLate) => returnTo(place, isLate))
        : undefined,
    [isFocused, historyEntry, pathname],
  );
}

/** Keeps the app from restarting for an update, and the screen from turning off. */
function useBusyState(chat: ChatSession) {
  const turnRunning = useIsRunning(chat);
  const isWorking = useIsWorking(chat);
  const uploading = useStore(chat.conversation, ({ uploadingId }) => uploadingId !== null);
  useOtaBusyPublisher('chat-home', {
    turnRunning,
    uploading,
    composing: useChatDraftFlags(chat.draft).hasText,
    voiceActive: useIsVoiceActive(chat),
  });
  useKeepAwake(isWorking || uploading, 'chat-home-streaming');
}

function useDrawerPrefetch(chat: ChatSession) {
  const isDrawerOpen = useSheet(chat, 'history');
  const chats = useChats().data;
  useEffect(() => {
    if (isDrawerOpen && chats && !isRunning(chat)) prefetchRecentChats(chat, chats);
  }, [chat, isDrawerOpen, chats]);
}
