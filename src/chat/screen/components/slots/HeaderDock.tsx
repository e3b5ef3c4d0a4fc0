/*
 * Lays the top bar over the conversation and reports its height, so that the owner can keep
 * messages clear of it. The chat id and the running state are read once here and passed to the
 * slots, which keeps the plan, the projects button and the effort pill in step.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { HarnessPlanFloater } from '@/chat/activity/components/plan/HarnessPlanFloater';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { useChatId } from '@/chat/screen/stores/conversation/conversation';
import { openConversation } from '@/chat/screen/stores/conversation/openConversation';
import { openSheet, shownFolderId } from '@/chat/screen/stores/sheets';
import { useIsRunning } from '@/chat/screen/stores/turn/turn';
import { ChatProjectsButton } from '@/library/projects/components/ChatProjectsButton';
import { EffortPill } from '@/models/effort/components/EffortPill';
import { useStore } from '@/services/createStore';
import { ChatEdgeFade } from '../chrome/ChatEdgeFade';
import { ChatTopBar } from '../chrome/ChatTopBar';

/** The header covers the top of the conversation. It also shows a run's plan and the chat's projects. */
export function HeaderDock({ chat, onHeight }: { chat: ChatSession; onHeight: (height: number) => void }) {
  const { top } = useSafeAreaInsets();
  const chatId = useChatId(chat);
  const isRunning = useIsRunning(chat);
  // The back button needs both a folder and a chat. With a folder alone its list is already on
  // screen, and with a chat alone there is no list to return to.
  const folderId = useStore(chat.explorer, shownFolderId);

  // The measured height includes the safe area, since that is padding of this view. Rounding keeps
  // fractions out of the owner's layout: 91.6 is reported as 92.
  return (
    <View
      style={[styles.dock, { paddingTop: top }]}
      onLayout={({ nativeEvent }) => onHeight(Math.round(nativeEvent.layout.height))}
    >
      <ChatEdgeFade edge="top" />
      <ChatTopBar
        onMenuPress={() => openSheet(chat, 'history', true)}
        onCreatePress={() => openSheet(chat, 'createMenu', true)}
        effortPill={<EffortPill disabled={isRunning} />}
        centerSlot={<HarnessPlanFloater chatId={chatId} active={isRunning} />}
        rightSlot={
          chatId ? <ChatProjectsButton key={chatId} chatId={chatId} isReplying={isRunning} /> : undefined
        }
        // Without a chat, the folder's list appears again.
        onBack={folderId && chatId ? () => openConversation(chat, null) : undefined}
      />
    </View>
  );
}

/**
 * Being absolute, the dock takes no space in the layout, which is why its height has to be
 * reported. Touches between its buttons pass through to the messages.
 */
const styles = StyleSheet.create({
  dock: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 2, pointerEvents: 'box-none' },
});
