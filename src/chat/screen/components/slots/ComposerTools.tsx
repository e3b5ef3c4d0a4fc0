/*
 * Connects the composer's tools to the session: the list of recipes for a typed slash, the tools
 * sheet, and the modal for connected tools. `ComposerTools` gathers the model selection, scope,
 * next message and turn state into grouped props, and the callbacks write back to those stores.
 * Moving on to another sheet means setting that sheet's entry, while recipes, projects and the
 * marketplace are routes. An option that does not apply is passed as `undefined` instead of a
 * disabled callback.
 */
import { router } from 'expo-router';
import { useChatDraftFlags } from '@/chat/composer/stores/chatDraft';
import { savePlanInterviewDepth, usePlanInterviewDepth } from '@/chat/composer/stores/interviewDepth';
import { armPreset } from '@/chat/composer/stores/nextMessage';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { modeLabel } from '@/chat/screen/stores/choices/modeLabel';
import { clearScope, toggleContext, toggleMeeting, togglePerson } from '@/chat/screen/stores/choices/scope';
import {
  changeTurnSettings,
  expandsPrompts,
  selectAutoMode,
  selectionTypeOf,
  useSelectedModel,
} from '@/chat/screen/stores/choices/selection';
import { storedChatIdOf } from '@/chat/screen/stores/conversation/conversation';
import { useSendPreparing } from '@/chat/screen/stores/send/sendPreparation';
import { closeSheet, closeTransientSheets, openSheet, useSheet } from '@/chat/screen/stores/sheets';
import { useIsRunning } from '@/chat/screen/stores/turn/turn';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { AIModeSelectorSheet } from '@/models/modes/components/AIModeSelectorSheet';
import { useStore } from '@/services/createStore';
import { haptics } from '@/services/device/system/haptics';
import { stopWriting } from '@/ui/controls/typing';
import { lazyRow } from '@/ui/lazyPanel';
import { lazySheet } from '@/ui/lazyPart';

const ComposerToolsSheet = lazySheet(
  () => import('@/chat/composer/tools/components/ComposerToolsSheet'),
  'ComposerToolsSheet',
);
const SlashCommandOverlay = lazyRow(
  () => import('@/chat/composer/components/SlashCommandOverlay'),
  'SlashCommandOverlay',
);
const ToolsMarketplaceModal = lazySheet(
  () => import('@/marketplace/components/apps/ToolsMarketplaceModal'),
  'ToolsMarketplaceModal',
);

type Props = { chat: ChatSession };

/**
 * Needs no session, so the slash list and the tools sheet can share it. It leaves the draft alone;
 * a caller that wants the text cleared does that itself.
 */
function openRecipe(id: string) {
  haptics.lightImpact();
  router.push({ pathname: '/recipe/[id]', params: { id } });
}

/**
 * Sheets belong to the session and not to the route, so they are closed before the tab changes.
 * Otherwise one could still be open when the user comes back.
 */
function openMarketplace(chat: ChatSession) {
  closeTransientSheets(chat);
  router.navigate('/(tabs)/marketplace');
}

/**
 * Appears while the draft counts as a slash search and no turn is running. Both hooks run before
 * the early return, which keeps their order stable.
 */
export function SlashRecipes({ chat }: Props) {
  const { isSlash } = useChatDraftFlags(chat.draft);
  const isRunning = useIsRunning(chat);
  if (!isSlash || isRunning) return null;
  return (
    <SlashCommandOverlay
      store={chat.draft}
      onSelectRecipe={(id) => {
        // Clearing the text afterwards also ends the slash search, so the list does not wait on
        // this screen when the user returns from the recipe.
        openRecipe(id);
        // The field only contains the search text.
        chat.draft.type('');
      }}
      onBrowseAll={() => openMarketplace(chat)}
    />
  );
}

export function ConnectedTools({ chat }: Props) {
  return (
    <ToolsMarketplaceModal
      visible={useSheet(chat, 'connectedTools') === true}
      onClose={() => closeSheet(chat, 'connectedTools')}
    />
  );
}

/**
 * The `tools` entry doubles as the view to start in: `undefined` means closed, and another value
 * opens the sheet at that view. `toolsSearch` is a separate entry, so a typed search can end while
 * the sheet stays as it is.
 */
export function ComposerTools({ chat }: Props) {
  const { locale } = useLocalization();
  const view = useSheet(chat, 'tools');
  const selection = useStore(chat.selection);
  const scope = useStore(chat.scope);
  // The selector ignores its argument and reads the id through `chat`. Subscribing to the
  // conversation is what makes it run again when that store changes.
  const chatId = useStore(chat.conversation, () => storedChatIdOf(chat));
  const attachmentCount = useStore(chat.next, ({ attachments }) => attachments.length);
  const skillCount = useStore(chat.next, ({ skills }) => skills.length);
  const canExpand = expandsPrompts(useSelectedModel(chat));
  // A running turn accepts no files, unless it is waiting for answers.
  const isRunning = useIsRunning(chat);
  const isPreparing = useSendPreparing(chat.preparation);
  const isAsking = useStore(chat.interaction, ({ questionnaires }) => questionnaires.length > 0);
  // Waiting questions win over the other two flags. A running turn with one questionnaire gives
  // `true`, so files can go with the answers; a send in preparation with no questionnaire gives
  // `false`, and the attach action is left out.
  const canAttach = isAsking || !(isRunning || isPreparing);
  const preset = useStore(chat.next, (next) => next.preset);
  const depth = usePlanInterviewDepth();
  const close = () => closeSheet(chat, 'tools');
  /** Ends the search that was typed after "@" or "/". */
  const endSearch = () => closeSheet(chat, 'toolsSearch');
  // Passes on a single changed field. The sheet gets this callback only if the selected model
  // supports prompt expansion.
  const setExpansion = (enhancePromptEnabled: boolean) => changeTurnSettings(chat, { enhancePromptEnabled });

  return (
    <ComposerToolsSheet
      visible={view !== undefined}
      initialView={view}
      typedSearch={useSheet(chat, 'toolsSearch')}
      onClose={close}
      turn={{
        ...selection,
        attachmentCount,
        skillCount,
        modeLabel: modeLabel(selection, preset, locale),
        planDepth:
          selection.aiMode === 'plan' ? { value: depth, onChange: savePlanInterviewDepth } : undefined,
        expansion: canExpand ? { value: selection.enhancePromptEnabled, onChange: setExpansion } : undefined,
      }}
      modeList={
        <AIModeSelectorSheet
          selectionType={selectionTypeOf(selection)}
          selectedMode={selection.aiMode}
          selectedModel={selection.modelId}
          isAutoMode={selection.isAutoMode}
          activePresetId={preset?.id}
          onChoosePreset={(chosen) => {
            // End the typed search before the preset is armed, as its text was a query and not
            // part of the message. The sheet's own entry is not touched here.
            endSearch();
            armPreset(chat.next, chosen);
          }}
          onSelectAuto={() => selectAutoMode(chat)}
          onAdvancedPress={() => openSheet(chat, 'modelSelector', true)}
          onClose={close}
        />
      }
      // The service calls contexts "projects", and so does `onToggleProject`.
      sources={{
        scope,
        // The toggles take the whole item and leave it to the scope store to add or remove it. The
        // sheet follows through the `scope` prop above.
        onToggleProject: (context) => toggleContext(chat, context),
        onToggleMeeting: (meeting) => toggleMeeting(chat, meeting),
        onTogglePerson: (person) => togglePerson(chat, person),
        onClearAllContexts: () => clearScope(chat),
      }}
      recipes={{
        onChoose: endSearch,
        onSelectRecipe: openRecipe,
        // Wrapped to supply the session, which the marketplace needs for closing sheets;
        // `openRecipe` can be passed directly.
        onBrowseRecipes: () => openMarketplace(chat),
      }}
      destinations={{
        onAttachPress: canAttach ? () => openSheet(chat, 'attachmentSources', true) : undefined,
        onOpenSkills() {
          stopWriting();
          // Focus the text field first: the focus returns there when the sheet closes.
          chat.draft.focusOnDesktop();
          openSheet(chat, 'skills', true);
        },
        onOpenProjects: chatId
          ? () => router.push({ pathname: '/library-projects', params: { chatId, mode: 'attach' } })
          : undefined,
        // Sets another entry, which `ConnectedTools` reads to show its modal. The `tools` entry is
        // not cleared by this line.
        onOpenConnectedTools: () => openSheet(chat, 'connectedTools', true),
      }}
    />
  );
}
