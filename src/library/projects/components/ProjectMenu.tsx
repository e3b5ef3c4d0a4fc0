/*
 * Offers the actions for one library project in a bottom sheet and renames the project in a dialog
 * next to it. Files and the latest chat are opened from here, while visiting the site and starting
 * a chat are handed to the owner through callbacks. A rename passes the returned record to
 * `showChange`; a failed one makes the lists reload when the dialog closes. The title and site
 * come in ready for display, separately from the project.
 */
import { useMutation } from '@tanstack/react-query';
import ExternalLink from 'lucide-react-native/icons/external-link';
import FileText from 'lucide-react-native/icons/file-text';
import Files from 'lucide-react-native/icons/files';
import FolderOpen from 'lucide-react-native/icons/folder-open';
import Globe from 'lucide-react-native/icons/globe';
import MessageSquare from 'lucide-react-native/icons/message-square';
import MessageSquarePlus from 'lucide-react-native/icons/message-square-plus';
import Pencil from 'lucide-react-native/icons/pencil';
import { useState } from 'react';
import { showChat } from '@/chat/screen/data/showChat';
import { useIosUiCopy } from '@/i18n/uiText';
import { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';
import {
  type LibraryProject,
  MAX_PROJECT_NAME_LENGTH,
  renameLibraryProject,
} from '@/library/projects/data/libraryProjects';
import { reloadProjects } from '@/library/projects/data/projectQueries';
import type { LibraryProjectSite } from '@/library/projects/data/projectRequest';
import { openProjectFiles } from '@/library/projects/data/projectRoutes';
import { useFailureText } from '@/library/projects/data/useFailureText';
import { showChange } from '@/services/showChange';
import { NameDialog } from '@/ui/dialog/NameDialog';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetMenuRow } from '@/ui/sheet/SheetMenuRow';
import { CopyLibraryProject } from './CopyLibraryProject';

/**
 * The exact match is tested first. After that, 'web' anywhere in the profile is enough for the
 * globe, so 'my-web-app' gets it, and the rest get the folder. Case matters: 'Web' doesn't match.
 */
export function projectIcon(profile: string) {
  if (profile === 'canvas-documents-v1') return FileText;
  return profile.includes('web') ? Globe : FolderOpen;
}

/**
 * For display only, as `onVisit` receives the whole site. Just the scheme at the start is cut, in
 * upper or lower case; the path stays.
 */
export const siteAddress = ({ url }: LibraryProjectSite) => url.replace(/^https?:\/\//i, '');

type Props = {
  visible: boolean;
  onClose: () => void;
  project: LibraryProject;
  title: string;
  site: LibraryProjectSite | null;
  onVisit: (site: LibraryProjectSite) => void;
  onNewChat: () => void;
};

/**
 * `sheet` collects the props not named here, which are `visible` and `onClose`. A new prop must be
 * named too, or it ends up on the `BottomSheet`.
 */
export function ProjectMenu({ project, title, site, onVisit, onNewChat, ...sheet }: Props) {
  const ui = useIosUiCopy(libraryProjectTexts);
  const failureText = useFailureText();
  // Separate from the sheet's `visible`, and the dialog is rendered beside the sheet, so it can
  // stay open when the sheet closes. It is mounted anew for each rename and thus starts with the
  // current title, or with an empty field if there is none.
  const [isRenaming, setIsRenaming] = useState(false);
  // The dialog calls `mutateAsync`, whose promise rejects on failure, so that it can pass the
  // error to `failure` and show the text.
  const renaming = useMutation({
    mutationFn: (name: string) => renameLibraryProject(project, name),
    // Passes on the record that the request returned, not the name as typed.
    onSuccess: (renamed) => showChange(renamed.id, renamed),
  });
  // Without a last chat, the row that opens it is left out, and the next one reads 'Start a chat
  // with this project', with no note about other chats.
  const { id: projectId, last_chat_id: lastChatId } = project;

  // The mutation belongs to the menu and outlives the dialog. Without the reset, an old error
  // would still be set the next time, and closing the dialog without saving would reload the
  // lists.
  function askForName() {
    renaming.reset();
    setIsRenaming(true);
  }

  return (
    <>
      <BottomSheet {...sheet} title={title} titleLines={2}>
        <SheetMenuRow
          icon={projectIcon(project.profile)}
          label={ui('Open project')}
          // "entry" is the project's main file.
          onPress={() => openProjectFiles({ projectId, title, open: 'entry' })}
        />
        {lastChatId ? (
          <SheetMenuRow
            icon={MessageSquare}
            label={ui('Open latest chat')}
            onPress={() => showChat({ chatId: lastChatId })}
          />
        ) : null}
        <SheetMenuRow
          icon={MessageSquarePlus}
          label={ui(lastChatId ? 'New chat with this project' : 'Start a chat with this project')}
          description={lastChatId ? ui('Edits stay shared with its other chats.') : undefined}
          onPress={onNewChat}
        />
        <SheetMenuRow
          icon={Files}
          label={ui('Files')}
          onPress={() => openProjectFiles({ projectId, title })}
        />
        {site ? (
          <SheetMenuRow
            icon={ExternalLink}
            label={ui('Visit site')}
            description={siteAddress(site)}
            // Browsers open a page only directly on a press.
            needsUserGesture
            onPress={() => onVisit(site)}
          />
        ) : null}
        <SheetMenuRow icon={Pencil} label={ui('Rename project')} onPress={askForName} />
        <CopyLibraryProject
          project={project}
          onReload={reloadProjects}
          onCopied={(copyId) => openProjectFiles({ projectId: copyId })}
        />
      </BottomSheet>
      {isRenaming && (
        <NameDialog
          recordId={projectId}
          title={ui('Rename project')}
          initialValue={project.title ?? ''}
          placeholder={ui('Project name')}
          confirmLabel={ui('Save name')}
          maxLength={MAX_PROJECT_NAME_LENGTH}
          save={(name) => renaming.mutateAsync(name)}
          failure={(error) => failureText(error, 'The project could not be renamed. Please retry.')}
          onClose={() => {
            setIsRenaming(false);
            // Renaming may have failed because the project has changed, so the list loads again.
            if (renaming.isError) void reloadProjects();
          }}
        />
      )}
    </>
  );
}
