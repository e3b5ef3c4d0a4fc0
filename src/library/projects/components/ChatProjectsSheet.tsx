/*
 * Fills a bottom sheet with the projects attached to a chat: one row for each, and a second row
 * for a project that has a site. The list comes in as a prop and nothing here changes it. A tap on
 * a project sends a request to the canvas store, while attaching and managing are left to the
 * `/library-projects` screen, which learns from the `mode` param which of the two was tapped.
 */
import { router } from 'expo-router';
import ExternalLink from 'lucide-react-native/icons/external-link';
import Folder from 'lucide-react-native/icons/folder';
import FolderPlus from 'lucide-react-native/icons/folder-plus';
import Settings2 from 'lucide-react-native/icons/settings-2';
import Star from 'lucide-react-native/icons/star';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { requestProjectCanvas } from '@/canvas/stores/projectRequests';
import { useIosUiCopy } from '@/i18n/uiText';
import { chatProjectTexts } from '@/library/chatProjectTexts.copy';
import type { AttachedProject } from '@/library/projects/data/attachedProjects';
import { openWebPage } from '@/services/device/pages/webPage';
import { Icon } from '@/ui/controls/Icon';
import { Divider } from '@/ui/Divider';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetMenuRow } from '@/ui/sheet/SheetMenuRow';

type Props = { visible: boolean; chatId: string; projects: AttachedProject[]; onClose: () => void };

/** The chat's new work goes into the primary project. */
export function ChatProjectsSheet({ visible, chatId, projects, onClose }: Props) {
  const ui = useIosUiCopy(chatProjectTexts);
  // `??` replaces only null and undefined, so an empty title is shown as it is.
  const titleOf = ({ title }: AttachedProject) => title ?? ui('Untitled project');
  // Undefined if no project is marked, and then the sheet has no description. If several were
  // marked, the description would name the first, though each of them would get the star.
  const primary = projects.find(({ is_primary }) => is_primary);
  const openLibrary = (mode: 'attach' | 'manage') =>
    router.push({ pathname: '/library-projects', params: { chatId, mode } });

  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={ui('Projects in this chat')}
      description={primary && `${ui('Primary')}: ${titleOf(primary)}`}
    >
      {projects.map((project) => {
        // The canvas request gets the project's own title, with null turned into undefined, and
        // not the result of `titleOf`. The translated 'Untitled project' is therefore only a label
        // and isn't passed on as a name. In the same way, the scheme is cut from the site's URL
        // for display only: the press opens the full URL.
        const { id, title, is_primary, site } = project;
        return (
          <Fragment key={id}>
            <SheetMenuRow
              icon={
                <Icon
                  source={is_primary ? Star : Folder}
                  size={20}
                  color={is_primary ? 'primary' : 'mutedForeground'}
                />
              }
              label={titleOf(project)}
              description={ui(is_primary ? 'Primary project · tap to open' : 'Tap to open')}
              onPress={() => requestProjectCanvas({ chatId, projectId: id, title: title ?? undefined })}
            />
            {site ? (
              <SheetMenuRow
                icon={ExternalLink}
                label={ui('Visit site')}
                description={site.url.replace(/^https?:\/\//, '')}
                // Browsers open a page only directly on a press.
                needsUserGesture
                onPress={() => openWebPage(site.url)}
              />
            ) : null}
          </Fragment>
        );
      })}
      <View style={styles.divider}>
        <Divider />
      </View>
      <SheetMenuRow icon={FolderPlus} label={ui('Attach a project')} onPress={() => openLibrary('attach')} />
      <SheetMenuRow
        icon={Settings2}
        label={ui('Manage projects')}
        description={ui('Primary, detach, files')}
        onPress={() => openLibrary('manage')}
      />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ divider: { margin: 8 } });
