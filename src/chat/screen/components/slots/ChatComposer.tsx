/*
 * Assembles the area in which the next message is prepared: skills, chips, text field and
 * attachments. The state lives in the stores of `chat`. The components and hooks here read small
 * slices of them and pass plain values and callbacks down, so a change re-renders only the parts
 * that read it. The draft's store is handed on whole to the parts that show the text. On sending,
 * `handleSend` gets the chat and the files that are still being read at that moment.
 */
import { useIsFocused } from 'expo-router';
import Folder from 'lucide-react-native/icons/folder';
import { useEffect, useState } from 'react';
import { AttachmentSources } from '@/attachments/components/AttachmentPicker';
import { createAttachmentTray } from '@/attachments/data/attachmentTray';
import { getChatInputCopy } from '@/chat/composer/chatInput.copy';
import { ArmedChip, ArmedTurnChips } from '@/chat/composer/components/ArmedTurnChips';
import { ChatDraftCharacterCount } from '@/chat/composer/components/ChatDraftCharacterCount';
import { ChatInputArea } from '@/chat/composer/components/ChatInputArea';
import { SelectedContextChips } from '@/chat/composer/components/SelectedContextChips';
import { getComposerHintLines } from '@/chat/composer/data/composerHints';
import { ComposerSkills } from '@/chat/composer/skills/components/ComposerSkills';
import { threadWroteSkillDraft } from '@/chat/composer/skills/data/skillRecord';
import { useRewriteStatus } from '@/chat/composer/stores/chatDraft';
import { setAttachments } from '@/chat/composer/stores/nextMessage';
import { attachInterruptedPick } from '@/chat/composer/stores/textPipeline';
import { countScope } from '@/chat/data/chatScope';
import { useChatFolders } from '@/chat/data/folders';
import { selectUpcomingEvents } from '@/chat/home/data/agenda';
import { useChatMessageList } from '@/chat/messages/stores/messageStore';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { chooseFolder, removeFromScope } from '@/chat/screen/stores/choices/scope';
import { expandsPrompts, useSelectedModel } from '@/chat/screen/stores/choices/selection';
import { useChatId } from '@/chat/screen/stores/conversation/conversation';
import { enhanceDraft, removeUndoLater } from '@/chat/screen/stores/enhancement';
import { startLiveVoice } from '@/chat/screen/stores/features/voice';
import { openToolsByLetter } from '@/chat/screen/stores/openToolsByLetter';
import { handleSend } from '@/chat/screen/stores/send/handleSend';
import { useSendPreparing } from '@/chat/screen/stores/send/sendPreparation';
import { closeSheet, openSheet, openTools, shownFolderId, useSheet } from '@/chat/screen/stores/sheets';
import { useCanSendWhileStreaming } from '@/chat/screen/stores/turn/followUps';
import { stopTurn } from '@/chat/screen/stores/turn/stopTurn';
import { useIsRunning } from '@/chat/screen/stores/turn/turn';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { useConnectionCounts } from '@/marketplace/data/connectionsQuery';
import { useCalendarConnection } from '@/meetings/data/calendar/connection';
import { useCalendarEvents } from '@/meetings/data/calendar/events';
import { useStore } from '@/services/createStore';
import { useEnterpriseFeatureAllowed } from '@/services/user/userInit';
import { derivedStore } from '@/services/watchStores';

type Props = { chat: ChatSession };

/** What the user writes and selects for the next message. Typing doesn't re-render this component. */
export function ChatComposer({ chat }: Props) {
  // Some hooks are called inside the JSX, so no condition may come before them.
  // `useShowsFolder(chat)`, for example, has to stay on the left of its `&&`.
  return (
    <>
      <Skills chat={chat} />
      <SelectedContextChips
        scope={useStore(chat.scope)}
        // Focus the text field first: the focus returns there when the chips' sheet closes.
        onOpen={chat.draft.focusOnDesktop}
        onRemove={(list, id) => removeFromScope(chat, list, id)}
      />
      <ArmedTurnChips next={chat.next} folder={useShowsFolder(chat) && <FolderChip chat={chat} />} />
      <InputArea chat={chat} />
      <ChatDraftCharacterCount store={chat.draft} />
    </>
  );
}

/** The folder isn't shown here while it is open itself. */
const useShowsFolder = (chat: ChatSession) =>
  [
    useStore(chat.next, ({ newChat }) => newChat.folderId !== null),
    useChatId(chat) === null,
    useStore(chat.explorer, shownFolderId) === null,
  ].every(Boolean);

/**
 * The choice is stored as an id, and the name comes from the list of folders. While that list has
 * no folder with this id, no chip appears, though the folder is still chosen. Removing the chip
 * sets the choice to null, which also makes `useShowsFolder` false.
 */
function FolderChip({ chat }: Props) {
  const folderId = useStore(chat.next, ({ newChat }) => newChat.folderId);
  const folder = useChatFolders().folders.find(({ id }) => id === folderId);
  return folder && <ArmedChip icon={Folder} label={folder.name} onRemove={() => chooseFolder(chat, null)} />;
}

/**
 * Looks through the tool executions of all messages, so it re-renders as the message list changes.
 * It is a component of its own to keep that away from the text field.
 */
function Skills({ chat }: Props) {
  const messages = useChatMessageList(chat.messages);
  return (
    <ComposerSkills
      store={chat.draft}
      next={chat.next}
      chatId={useChatId(chat)}
      isStreaming={useIsRunning(chat)}
      threadWroteSkill={messages.some(({ toolExecutions }) => threadWroteSkillDraft(toolExecutions))}
      isSheetOpen={useSheet(chat, 'skills') === true}
      onSheetChange={(isOpen) => (isOpen ? openSheet(chat, 'skills', true) : closeSheet(chat, 'skills'))}
    />
  );
}

function InputArea({ chat }: Props) {
  const tray = useTray(chat);
  const enhancement = usePromptEnhancer(chat);
  const hintLines = useHintLines(chat);
  const hasActiveTools = useHasActiveTools(chat);
  const live = useLiveVoice(chat);
  const hasRecipe = useStore(chat.next, ({ recipe }) => recipe !== null);
  // These flags come from different stores and can be true together. A reply may be streaming, for
  // example, while open questions still allow files to be added.
  const activity = {
    isStreaming: useIsRunning(chat),
    canSendWhileStreaming: useCanSendWhileStreaming(chat),
    // Answers to open questions can include files.
    takesFilesWhileStreaming: useStore(chat.interaction, ({ questionnaires }) => questionnaires.length > 0),
    isPreparing: useSendPreparing(chat.preparation),
    isUploading: useStore(chat.conversation, ({ uploadingId }) => uploadingId !== null),
    // The settings of a link are still being applied.
    disabled: useStore(chat.conversation, ({ isEntryPending }) => isEntryPending),
  };

  // The input area and the attachment sources share one `tray`, so a file picked in the sheet
  // shows up at the text field. `onSend` takes a snapshot of `reading` at the press instead of
  // subscribing to it, so progress in reading files doesn't re-render this component.
  return (
    <>
      <ChatInputArea
        store={chat.draft}
        tray={tray}
        handlers={{
          onInputChange: chat.draft.type,
          onAtTrigger: () => openToolsByLetter(chat, '@', 'context'),
          onSlashPress: () => openToolsByLetter(chat, '/', 'recipes'),
        }}
        activity={activity}
        hasPendingContent={hasRecipe}
        hintLines={hintLines}
        hasActiveTools={hasActiveTools}
        enhancement={enhancement}
        live={live}
        onToolsPress={() => openTools(chat, 'root')}
        onSend={() => handleSend(chat, tray.reading.snapshot())}
        onStop={() => stopTurn(chat)}
      />
      <AttachmentSources
        visible={useSheet(chat, 'attachmentSources') === true}
        onClose={() => closeSheet(chat, 'attachmentSources')}
        tray={tray}
      />
    </>
  );
}

/** The "tray" for attached files. Its `reading` has those still being read. */
function useTray(chat: ChatSession) {
  // The list of attachments has a single owner, `chat.next`: the tray reads it from there and
  // writes changes back with `setAttachments`. The tray is created once per mount and stays bound
  // to the first `chat`, so another chat needs a new mount.
  const [tray] = useState(() =>
    createAttachmentTray(
      derivedStore(
        [chat.next],
        () => chat.next.snapshot().attachments,
        (attachments) => setAttachments(chat.next, attachments),
      ),
    ),
  );
  // Android may have closed the app while the user was picking photos.
  useEffect(() => void attachInterruptedPick(tray).catch(() => {}), [tray]);
  return tray;
}

function usePromptEnhancer(chat: ChatSession) {
  const status = useRewriteStatus(chat.draft);
  const isFocused = useIsFocused();
  const canUndo = status === 'done';
  // The undo is only due for removal while the screen is focused. What `removeUndoLater` returns
  // serves as the cleanup, which React runs when the screen loses the focus or the status is no
  // longer `done`. Coming back to the screen starts it anew.
  useEffect(
    () => (isFocused && canUndo ? removeUndoLater(chat.draft) : undefined),
    [chat, isFocused, canUndo],
  );
  return {
    isEnhancing: status === 'running',
    canUndo,
    onEnhance: () => enhanceDraft(chat),
    onUndo() {
      chat.draft.undoRewrite();
      chat.draft.focusOnDesktop();
    },
  };
}

/**
 * Picks the hint for the empty field. A chosen recipe replaces all other hints with a single line;
 * otherwise the mode, the model and upcoming meetings decide.
 */
function useHintLines(chat: ChatSession) {
  const { t } = useLocalization();
  const copy = useCopy(getChatInputCopy);
  const { isAgentMode, isAutoMode, aiMode } = useStore(chat.selection);
  const model = useSelectedModel(chat);
  const hasRecipe = useStore(chat.next, ({ recipe }) => recipe !== null);
  const isNewChat = useChatId(chat) === null;
  // Events matter only for the hints of a new chat, so the flag is false in an existing one.
  // `useCalendarConnection()` stands first in the condition because a hook may not be skipped.
  const { events } = useCalendarEvents(useCalendarConnection().isConnected && isNewChat);

  if (hasRecipe) return [t('chat.addContextOptionalPlaceholder')];
  // A selected AI mode takes precedence over the model: `model` is passed as null then, so the
  // hints can't name both.
  return getComposerHintLines(copy, {
    isAgentMode,
    isAutoSelected: isAutoMode,
    selectedAIMode: aiMode,
    model: aiMode ? null : model,
    hasUpcomingMeetings: selectUpcomingEvents(events).length > 0,
  });
}

/**
 * Tells whether anything differs from a plain message, be it a mode or something added.
 */
function useHasActiveTools(chat: ChatSession) {
  const { isAgentMode, searchMode, reasoningEnabled, enhancePromptEnabled } = useStore(chat.selection);
  // The setting for expanding prompts can stay on while a model is selected that doesn't expand
  // them. It counts only if both agree.
  const isExpanding = expandsPrompts(useSelectedModel(chat)) && enhancePromptEnabled;
  const { connectedCount, pendingCount } = useConnectionCounts();
  // Pending connections count like finished ones. Two entries in the scope, no skills, one
  // connected and one pending connection make 4, and anything above 0 is enough.
  const added =
    useStore(chat.scope, countScope) +
    useStore(chat.next, ({ skills }) => skills.length) +
    connectedCount +
    pendingCount;
  // `auto` is the neutral search mode, so any other value counts as a choice of the user.
  return isAgentMode || searchMode !== 'auto' || reasoningEnabled || isExpanding || added > 0;
}

/**
 * Without permission for the feature, the result is undefined rather than a disabled state, and
 * `ChatInputArea` gets no `live` controls. Both hooks run before that decision, so their order
 * stays the same if the permission changes.
 */
function useLiveVoice(chat: ChatSession) {
  const isAllowed = useEnterpriseFeatureAllowed('voice_mode');
  const connectionState = useStore(chat.call, (call) => call.connectionState);
  return isAllowed ? { connectionState, onPress: () => startLiveVoice(chat) } : undefined;
}
