/*
 * Shows the default contexts of a folder and saves changes to them. An edit goes into `changed`
 * first and is shown at once; the saved list takes over again when the service has accepted it.
 * Removing a chip saves immediately, while changes in the picker gather in `changed` until
 * `closePicker` compares them with the saved list.
 */
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';
import { LayoutAnimation, StyleSheet, View } from 'react-native';
import type { SelectedProject } from '@/chat/data/chatScope';
import { type ChatFolder, useFolderDefaultContexts } from '@/chat/data/folders';
import { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import {
  keyOfSelection,
  MAX_FOLDER_DEFAULT_CONTEXTS,
  withoutContext,
} from '@/chat/history/data/defaultContexts';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { Row } from '@/ui/Row';
import { ListLabel } from '../ChatListParts';
import { FolderContextChips } from './FolderContextChips';
import { FolderDefaultContextsPickerSheet } from './FolderDefaultContextsPickerSheet';

/** Edits the contexts that every new chat of the folder gets. */
export function FolderDefaultContextsEditor({ folder }: { folder: ChatFolder }) {
  const saved = useFolderDefaultContexts(folder.id);
  // The key gives another folder a fresh `Editor`, so unsaved changes and errors of one folder
  // don't show up in the next.
  return <Editor key={folder.id} saved={saved} />;
}

function Editor({ saved }: { saved: ReturnType<typeof useFolderDefaultContexts> }) {
  const { formatNumber } = useLocalization();
  const { colors } = useTheme();
  const { folderDefaults } = useCopy(getChatLibraryCopy);
  const { text } = useCopy(getIosChatSurfacesCopy);
  const isMotionReduced = useReduceMotion();
  /** The list as the user has changed it, until the service has it. */
  const [changed, setChanged] = useState<SelectedProject[] | null>(null);
  // Only `null` falls back to the saved list. An empty array is a real change, the removal of the
  // last context.
  const contexts = changed ?? saved.defaultContexts;
  const [isPicking, setPicking] = useState(false);
  const [hasSaveFailed, setSaveFailed] = useState(false);
  const isStillShown = useIsStillActive();

  // Has to be called before the state change that it animates, as it applies to the next layout.
  function animateLayout() {
    if (!isMotionReduced)
      LayoutAnimation.configureNext(LayoutAnimation.create(220, 'easeInEaseOut', 'opacity'));
  }

  // Changes only what is shown; saving is up to the caller, which lets the picker make several
  // changes for one save.
  function change(next: SelectedProject[]) {
    animateLayout();
    setChanged(next);
    setSaveFailed(false);
  }

  function save(list: SelectedProject[]) {
    setSaveFailed(false);
    saved.saveDefaultContexts(list).then(
      () => {
        setSaveFailed(false);
        // Compares by identity. If a second list was set while the first was being saved, the end
        // of the first leaves the second on screen.
        setChanged((latest) => (latest === list ? null : latest));
      },
      (error) => {
        console.warn('Failed to save folder default contexts:', error);
        // Once the editor is gone, its error line can't be seen, so an alert tells the user.
        // Otherwise `changed` is kept, and the list stays as the user left it next to the error.
        if (!isStillShown())
          return showAlert(folderDefaults.failedSave, undefined, undefined, { isUnexpected: true });
        animateLayout();
        setSaveFailed(true);
        haptics.error();
      },
    );
  }

  function remove(id: string) {
    const next = withoutContext(contexts, id);
    haptics.lightImpact();
    change(next);
    save(next);
  }

  /** Changes in the picker are saved together when it closes. */
  function closePicker() {
    setPicking(false);
    // During a save, equal lists are no reason to skip. If A is saved, its removal is on its way
    // and the user picks A again, the lists may look equal, yet the running save would still
    // remove A.
    if (saved.isSaving || keyOfSelection(contexts) !== keyOfSelection(saved.defaultContexts)) save(contexts);
    else setChanged(null);
  }

  const spinner = (
    <ActivityIndicator color={colors.mutedForeground} accessibilityLabel={folderDefaults.defaultContexts} />
  );
  const quiet = { size: 13, color: 'mutedForeground', align: 'start' } as const;
  // A failed save outranks a failed load.
  const error = hasSaveFailed ? folderDefaults.failedSave : saved.error && folderDefaults.failedLoad;

  // The plus button opens the picker only when the list has loaded, as edits on top of an unknown
  // list could overwrite it. After a failed load the same button tries again.
  return (
    <View style={styles.editor}>
      <Row gap={10}>
        <ListLabel style={styles.fill}>{folderDefaults.defaultContexts}</ListLabel>
        {saved.isSaving
          ? spinner
          : saved.isLoaded && (
              <Text
                {...quiet}
              >{`${formatNumber(contexts.length)}/${formatNumber(MAX_FOLDER_DEFAULT_CONTEXTS)}`}</Text>
            )}
        <IconButton
          icon={Plus}
          size={28}
          iconSize={16}
          fill="accentSoft"
          color="primary"
          label={folderDefaults.addContext}
          haptic="lightImpact"
          disabled={saved.isLoading}
          onPress={() => (saved.isLoaded ? setPicking(true) : saved.refetch())}
        />
      </Row>
      {saved.isLoading && <Row>{spinner}</Row>}
      {contexts.length > 0 && <FolderContextChips look="saved" contexts={contexts} onRemove={remove} />}
      {saved.isLoaded && contexts.length === 0 && <Text {...quiet}>{text('folder.tapAddDefaults')}</Text>}
      {error ? (
        <Text role="alert" {...quiet} color="destructive">
          {error}
        </Text>
      ) : null}
      <FolderDefaultContextsPickerSheet
        isOpen={isPicking}
        onClose={closePicker}
        selectedProjects={contexts}
        onChange={change}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  editor: { gap: 4, paddingStart: 12, paddingEnd: 8, paddingBottom: 16 },
  fill: { flex: 1 },
});
