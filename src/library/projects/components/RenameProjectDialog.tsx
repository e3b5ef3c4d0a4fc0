/*
 * Asks for a project's new name and saves it. A success hands the renamed project to the cached
 * lists and closes the dialog; a failure leaves it open with a message, so that the user can retry
 * or leave.
 */
import { useMutation } from '@tanstack/react-query';
import { useIosUiCopy } from '@/i18n/uiText';
import { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';
import {
  type LibraryProject,
  LONGEST_PROJECT_NAME,
  renameLibraryProject,
} from '@/library/projects/data/libraryProjects';
import { reloadProjects, showChangedProject } from '@/library/projects/data/projectQueries';
import { useFailureText } from '@/library/projects/data/useFailureText';
import { RenameDialog } from '@/ui/dialog/RenameDialog';
import { useNameForm } from '@/ui/hooks/useNameForm';

/** Draw it only while it is open. */
export function RenameProjectDialog({ project, onClose }: { project: LibraryProject; onClose: () => void }) {
  const ui = useIosUiCopy(libraryProjectTexts);
  const failureText = useFailureText();
  // Holds the typed text outside the dialog. Saving and cancelling discard it, but leaving through
  // `onLeave` doesn't.
  const name = useNameForm(project.id, project.title ?? '');
  // The whole project is passed on because the request needs its revision too. This `onSuccess`
  // runs before the one given to `mutate`, and also if the dialog is gone by then, whereas the
  // closing is skipped in that case.
  const { mutate, isPending, error } = useMutation({
    mutationFn: (title: string) => renameLibraryProject(project, title),
    onSuccess(renamed) {
      name.discard();
      showChangedProject(renamed);
    },
  });

  // Used only for leaving without a save. The dialog closes at once and doesn't wait for the
  // reload.
  function leave() {
    onClose();
    // The failure may be that the project has changed, and asks for a reload.
    if (error) void reloadProjects();
  }

  return (
    <RenameDialog
      visible
      title={ui('Rename project')}
      initialValue={project.title ?? ''}
      typed={name.typed}
      onType={name.type}
      placeholder={ui('Project name')}
      confirmLabel={ui('Save name')}
      cancelLabel={ui('Cancel')}
      maxLength={LONGEST_PROJECT_NAME}
      saving={isPending}
      error={error ? failureText(error, 'The project could not be renamed. Please retry.') : undefined}
      onConfirm={(title) => mutate(title, { onSuccess: onClose })}
      onCancel={() => {
        name.discard();
        leave();
      }}
      onLeave={leave}
    />
  );
}
