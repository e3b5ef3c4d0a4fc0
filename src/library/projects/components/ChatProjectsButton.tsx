/*
 * Shows a folder button with a count badge in a chat that has library projects attached, and
 * nothing otherwise. The query supplies the list for the count, the label and the sheet, and local
 * state holds only whether the sheet is open.
 */
import { useQuery } from '@tanstack/react-query';
import Folder from 'lucide-react-native/icons/folder';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { chatProjectTexts } from '@/library/chatProjectTexts.copy';
import { attachedProjectsQuery } from '@/library/projects/data/attachedProjects';
import { Avatar } from '@/ui/controls/Avatar';
import { IconButton } from '@/ui/controls/IconButton';
import { lazySheet } from '@/ui/lazyPart';

const ChatProjectsSheet = lazySheet(() => import('./ChatProjectsSheet'), 'ChatProjectsSheet');

/**
 * Opens the list of library projects that are attached to the chat. They load again after each reply, and when the user
 * returns to the screen.
 */
export function ChatProjectsButton({ chatId, isReplying }: { chatId: string; isReplying: boolean }) {
  const { formatNumber } = useLocalization();
  const ui = useIosUiCopy(chatProjectTexts);
  const [isOpen, setOpen] = useState(false);
  // Pausing the query during a reply doesn't remove a list that has already loaded, so the button
  // stays.
  const { data: projects = [] } = useQuery({ ...attachedProjectsQuery(chatId), enabled: !isReplying });

  // Has to run before the early return. Otherwise the sheet would open by itself when a project is
  // attached later.
  if (isOpen && projects.length === 0) setOpen(false);
  if (projects.length === 0) return null;
  return (
    <View>
      <IconButton
        icon={Folder}
        color="primary"
        label={`${ui('Projects in this chat')}: ${formatNumber(projects.length)}`}
        onPress={() => setOpen(true)}
      />
      <Avatar
        initials={formatNumber(projects.length)}
        size={14}
        textSize={9}
        fill="primary"
        color="primaryForeground"
        style={styles.badge}
      />
      <ChatProjectsSheet
        visible={isOpen}
        chatId={chatId}
        projects={projects}
        onClose={() => setOpen(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { position: 'absolute', top: 4, right: 4, pointerEvents: 'none' },
});
