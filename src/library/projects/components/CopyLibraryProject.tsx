/*
 * Starts as a single menu row and unfolds into a card that asks before it copies a library
 * project. The mutation sends the project's id and revision; success marks the project lists as
 * outdated, closes the sheet and hands over the id of the copy. A failure leaves the card open
 * with a message and a retry, except for a conflict, which blocks the copy and offers a reload
 * instead.
 */
import { useMutation } from '@tanstack/react-query';
import Copy from 'lucide-react-native/icons/copy';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';
import type { LibraryProject } from '@/library/projects/data/libraryProjects';
import {
  COPY_FAILED,
  LibraryProjectCopyConflict,
  resumeProjectCopy,
} from '@/library/projects/data/projectCopy';
import { useFailureText } from '@/library/projects/data/useFailureText';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { MenuRow } from '@/ui/sheet/MenuRow';
import { useSheetActions } from '@/ui/sheet/sheetActions';

type Props = { project: LibraryProject; onReload: () => void; onCopied: (copyId: string) => void };

/** Copies a library project. Must be inside a sheet, which it closes before it calls `onReload` or `onCopied`. */
export function CopyLibraryProject({ project, onReload, onCopied }: Props) {
  const ui = useIosUiCopy(libraryProjectTexts);
  const failureText = useFailureText();
  const { select: closeAndThen } = useSheetActions();
  const [isExpanded, setExpanded] = useState(false);
  // There are two success handlers. This one belongs to the mutation itself; the one passed to
  // `mutate` below runs only while the component is mounted, so a user who has closed the sheet
  // isn't taken to the copy later.
  const { mutate, isPending, error } = useMutation({
    mutationFn: () => resumeProjectCopy(project.id, project.revision),
    // Also runs if the user has closed the sheet. `reloadProjects` would shorten the list, which may remove the sheet.
    onSuccess: () => void queryClient.invalidateQueries({ queryKey: queryKeys.library.projectLists }),
  });
  // Another attempt would send the same revision again, so this disables the copy button. After
  // other errors the button stays enabled as 'Retry copy'.
  const hasProjectChanged = error instanceof LibraryProjectCopyConflict;

  // 'Cancel' only folds the card. The mutation stays in this component, so its last error is shown
  // again when the card is unfolded.
  if (!isExpanded) return <MenuRow icon={Copy} label={ui('Make a copy')} onPress={() => setExpanded(true)} />;
  return (
    <Card style={styles.panel}>
      <Text size={14} lineHeight={20} align="start">
        {ui('Create an independent copy. Edits to either project stay separate.')}
      </Text>
      {error ? (
        <Text role="alert" size={13} color="destructive" align="start">
          {failureText(error, COPY_FAILED)}
        </Text>
      ) : null}
      {hasProjectChanged ? (
        <Button variant="outline" label={ui('Reload project')} onPress={() => closeAndThen(onReload)} />
      ) : null}
      <Button
        label={ui(isPending ? 'Copying…' : error ? 'Retry copy' : 'Create copy')}
        disabled={isPending || hasProjectChanged}
        onPress={() => mutate(undefined, { onSuccess: (copyId) => closeAndThen(() => onCopied(copyId)) })}
      />
      <Button
        variant="plain"
        color="mutedForeground"
        label={ui('Cancel')}
        disabled={isPending}
        onPress={() => setExpanded(false)}
      />
    </Card>
  );
}

const styles = StyleSheet.create({ panel: { marginHorizontal: 12, marginTop: 8 } });
