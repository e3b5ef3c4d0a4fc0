/*
 * Mounts the chat screen's sheets next to each other and binds them to one `ChatSession`. A
 * wrapper reads its entry with `useSheet`, turns the value into a visible flag or into data for
 * the sheet, and clears the entry through `closeSheet`, so no open state is held in React here.
 * One sheet leads to another by writing an entry: the create menu sets `newMeeting`, and the
 * meeting wrapper reacts to it. Code elsewhere on the screen can therefore open these sheets with
 * nothing but the session.
 */
import { router, useIsFocused } from 'expo-router';
import { useEffect } from 'react';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { selectExactModel, useSelectedModel } from '@/chat/screen/stores/choices/selection';
import { useChatId } from '@/chat/screen/stores/conversation/conversation';
import {
  editAndResend,
  openSaveOutput,
  regenerateLastReply,
} from '@/chat/screen/stores/conversation/messageActions';
import { startNewChat } from '@/chat/screen/stores/conversation/openConversation';
import { closeSheet, openSheet, useSheet } from '@/chat/screen/stores/sheets';
import { MediaSettingsSheets } from '@/media/settings/components/MediaSettingsSheets';
import { NewMeetingSheet } from '@/meetings/create/components/NewMeetingSheet';
import { ModelSelectorV2 } from '@/models/selector/components/ModelSelectorV2';
import { useStore } from '@/services/createStore';
import { SidebarSettingsSheet } from '@/settings/components/SidebarSettingsSheet';
import { lazySheet } from '@/ui/lazyPart';
import { ComposerTools, ConnectedTools } from './ComposerTools';
import { HistoryDrawer } from './HistoryDrawer';
import { VoiceOverlay } from './LiveVoice';
import { SaveOutput } from './SaveOutput';

/**
 * The import sits inside a function, so loading this file does not request the sheet's module yet.
 * The string has to match the name of the export.
 */
const CreateMenuSheet = lazySheet(() => import('../chrome/CreateMenuSheet'), 'CreateMenuSheet');
const MessageActionsSheet = lazySheet(() => import('../chrome/MessageActionsSheet'), 'MessageActionsSheet');

type Props = { chat: ChatSession };

/** Most sheets that open over the screen. Each follows its own entry in `chat.sheets`. */
export function ChatSheets({ chat }: Props) {
  return (
    <>
      <HistoryDrawer chat={chat} />
      <Settings chat={chat} />
      <CreateMenu chat={chat} />
      <MessageActions chat={chat} />
      <ComposerTools chat={chat} />
      <ConnectedTools chat={chat} />
      <ModelSheets chat={chat} />
      <SaveOutput chat={chat} />
      <NewMeeting chat={chat} />
      <VoiceOverlay chat={chat} />
    </>
  );
}

/**
 * The entry has two open-like values. `true` shows the sheet, while 'away' fails the `=== true`
 * test and hides it, yet stays stored as a reminder that it was open.
 */
function Settings({ chat }: Props) {
  return (
    <SidebarSettingsSheet
      isOpen={useSheet(chat, 'settings') === true}
      onClose={() => closeSheet(chat, 'settings')}
      // "away": the sheet opens again when the user returns to this screen.
      onNavigateAway={() => openSheet(chat, 'settings', 'away')}
    />
  );
}

function CreateMenu({ chat }: Props) {
  return (
    <CreateMenuSheet
      visible={useSheet(chat, 'createMenu') === true}
      onClose={() => closeSheet(chat, 'createMenu')}
      onNewChat={() => startNewChat(chat)}
      onOpenMeeting={() => openSheet(chat, 'newMeeting', true)}
    />
  );
}

/**
 * A created meeting closes the sheet and opens the meeting's own route. Losing the focus closes it
 * too, whatever caused the navigation.
 */
function NewMeeting({ chat }: Props) {
  const close = () => closeSheet(chat, 'newMeeting');
  // The meetings tab has its own sheet for a running recording.
  const isFocused = useIsFocused();
  // Runs after mounting and whenever the focus changes. Without it the entry would stay `true`
  // behind another screen, and two meeting sheets could compete.
  useEffect(() => {
    if (!isFocused) closeSheet(chat, 'newMeeting');
  }, [chat, isFocused]);
  return (
    <NewMeetingSheet
      visible={useSheet(chat, 'newMeeting') === true}
      onClose={close}
      onMeetingCreated={(id) => {
        // Clear the entry before leaving, so that the sheet is not still open over the new route.
        close();
        router.push({ pathname: '/meeting/[id]', params: { id } });
      }}
    />
  );
}

function ModelSheets({ chat }: Props) {
  // Several hooks are called right inside the props. That works because this JSX is returned on
  // every render; an early return above it would change the order of the hooks.
  return (
    <>
      <ModelSelectorV2
        isOpen={useSheet(chat, 'modelSelector') === true}
        selectedModel={useStore(chat.selection, ({ modelId }) => modelId)}
        attachments={useStore(chat.next, ({ attachments }) => attachments)}
        onSelectModel={(model) => selectExactModel(chat, model)}
        onClose={() => closeSheet(chat, 'modelSelector')}
      />
      <MediaSettingsSheets
        open={useSheet(chat, 'mediaSettings') ?? null}
        model={useSelectedModel(chat)}
        onClose={() => closeSheet(chat, 'mediaSettings')}
      />
    </>
  );
}

function MessageActions({ chat }: Props) {
  // The entry is the message itself rather than a flag. Closing removes it, so visibility and
  // content cannot disagree.
  const message = useSheet(chat, 'messageActions');
  return (
    <MessageActionsSheet
      visible={message !== undefined}
      onClose={() => closeSheet(chat, 'messageActions')}
      message={message}
      chatId={useChatId(chat)}
      onRegenerate={() => regenerateLastReply(chat)}
      onEdit={(edited) => editAndResend(chat, edited)}
      onAddToContext={(reply) => openSaveOutput(chat, reply)}
    />
  );
}
