/*
 * Draws the user's chat folders and lets the user open one or create another. The folders come
 * from `useChatFolders`, and `renderContent` turns its result into a filled list, placeholder
 * rows, a failure notice or an empty state. The filled list and the empty state share one button
 * description, so both open the same `NameDialog` through `isCreating`. Real rows and placeholders
 * pass through the same `Card`, which gives them one frame and one kind of separator.
 */
import Folder from 'lucide-react-native/icons/folder';
import FolderPlus from 'lucide-react-native/icons/folder-plus';
import Plus from 'lucide-react-native/icons/plus';
import { type ReactElement, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type ChatFolder, MAX_FOLDER_NAME_LENGTH, useChatFolders } from '@/chat/data/folders';
import { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { useCopy } from '@/i18n/useCopy';
import { identityHue, withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/controls/EmptyState';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { NameDialog } from '@/ui/dialog/NameDialog';
import { getListCopy } from '@/ui/list/list.copy';
import { Row } from '@/ui/Row';
import { StickyHead } from '@/ui/ScreenContent';
import { ScreenScroll } from '@/ui/ScreenScroll';
import { SkeletonBox } from '@/ui/SkeletonBox';
import { ListLabel, LoadFailure, useFolderSummary, useFormatCount } from '../ChatListParts';
import { ExplorerBar } from './ExplorerParts';

type Props = { onSelectFolder: (folderId: string) => void; onBack: () => void };

/** The chat screen shows this list instead of an empty conversation. */
export function FolderListView({ onSelectFolder, onBack }: Props) {
  const { text } = useCopy(getIosChatSurfacesCopy);
  const { folderPicker } = useCopy(getChatLibraryCopy);
  const { loadFailed } = useCopy(getListCopy);
  const { folders, isLoading, isError, refetch, createFolder } = useChatFolders();
  // The dialog is mounted only while this is true, so each opening starts again from an empty
  // name.
  const [isCreating, setCreating] = useState(false);

  // `Folders` spreads this into a wide outlined button, and `NoFolders` passes it on as an action,
  // so a change here reaches both.
  const newFolder: ButtonProps = {
    icon: Plus,
    label: text('folder.newTitle'),
    accessibilityLabel: text('folder.createFolder'),
    haptic: 'lightImpact',
    onPress: () => setCreating(true),
  };

  // Folders that are already there come before the other checks, so a repeated or failed load
  // doesn't replace a list that can still be used: with two folders and `isError` true, the two
  // folders show. Without folders, loading comes before the error, and the empty state is left for
  // when neither flag is set.
  function renderContent() {
    if (folders.length > 0)
      return <Folders folders={folders} onSelect={onSelectFolder} newFolder={newFolder} />;
    // `Card` reads the keys from the elements, so the placeholders need them too.
    if (isLoading) return <Card rows={[0, 1, 2].map((key) => <PlaceholderRow key={key} />)} />;
    return isError ? (
      <LoadFailure title={loadFailed} onRetry={refetch} />
    ) : (
      <NoFolders newFolder={newFolder} />
    );
  }

  return (
    <>
      <StickyHead
        head={
          <View style={styles.bar}>
            <ExplorerBar backLabel={text('folder.goBack')} onBack={onBack}>
              <Text role="heading" size={28} weight="serif" numberOfLines={1}>
                {folderPicker.folders}
              </Text>
            </ExplorerBar>
          </View>
        }
      >
        <ScreenScroll contentContainerStyle={styles.content}>{renderContent()}</ScreenScroll>
      </StickyHead>
      {isCreating && (
        <NameDialog
          recordId="new folder"
          title={text('folder.newTitle')}
          initialValue=""
          placeholder={folderPicker.namePlaceholder}
          maxLength={MAX_FOLDER_NAME_LENGTH}
          confirmLabel={folderPicker.create}
          save={createFolder}
          failure={folderPicker.failedCreate}
          onClose={() => setCreating(false)}
        />
      )}
    </>
  );
}

type FoldersProps = { folders: ChatFolder[]; onSelect: (folderId: string) => void; newFolder: ButtonProps };

function Folders({ folders, onSelect, newFolder }: FoldersProps) {
  const { folderPicker } = useCopy(getChatLibraryCopy);
  const { foldersFootnote } = useCopy(getChatExplorerCopy);
  const counted = useFormatCount();
  // Folders without chats add nothing: counts of 3, 0 and 4 give 7, shown next to a folder count
  // of 3.
  const chatCount = folders.reduce((sum, { chat_count }) => sum + chat_count, 0);

  return (
    <>
      <Text size={13} color="mutedForeground" align="start" style={styles.aligned}>
        {`${counted(folderPicker.folderCount, folders.length)} · ${counted(folderPicker.chats, chatCount)}`}
      </Text>
      <ListLabel style={[styles.aligned, styles.label]}>{folderPicker.folders}</ListLabel>
      <Card
        rows={folders.map((folder) => (
          <FolderRow key={folder.id} folder={folder} onPress={() => onSelect(folder.id)} />
        ))}
      />
      <Button
        {...newFolder}
        variant="outline"
        size="large"
        textSize={15}
        color="primary"
        style={styles.dashed}
      />
      <Text size={12} color="mutedForeground" align="center">
        {foldersFootnote}
      </Text>
    </>
  );
}

/**
 * Each row must carry a unique key, because the wrapping `View` takes over `row.key`. The line
 * goes above a row and the first row has none, so three rows get two lines and none doubles the
 * card's own border.
 */
function Card({ rows }: { rows: ReactElement[] }) {
  const { card, border } = useTheme().colors;
  return (
    <View style={[styles.card, { backgroundColor: card, borderColor: border }]}>
      {rows.map((row, index) => (
        <View key={row.key} style={index > 0 && [styles.separated, { borderTopColor: border }]}>
          {row}
        </View>
      ))}
    </View>
  );
}

/**
 * The hue comes from the folder's id and not from its name, so renaming a folder leaves its colour
 * alone. `useFolderSummary` is a hook although it is called among the props, so it must not move
 * behind a condition.
 */
function FolderRow({ folder, onPress }: { folder: ChatFolder; onPress: () => void }) {
  const hue = identityHue(folder.id);
  return (
    <ListRow
      chevron
      label={folder.name}
      labelProps={{ numberOfLines: 1 }}
      description={useFolderSummary(folder.chat_count, folder.default_context_count)}
      icon={
        <View style={[styles.tile, { backgroundColor: withAlpha(hue, 0.18) }]}>
          <Folder size={19} color={hue} fill={withAlpha(hue, 0.35)} />
        </View>
      }
      haptic="lightImpact"
      onPress={onPress}
      style={styles.row}
    />
  );
}

/**
 * Takes the row style of `FolderRow` and a box of the same size and radius as `tile`, so the
 * icon's space is already filled at its later size.
 */
const PlaceholderRow = () => (
  <Row gap={12} style={styles.row}>
    <SkeletonBox width={38} height={38} borderRadius={11} />
    <View style={styles.bars}>
      <SkeletonBox width="55%" height={13} />
      <SkeletonBox width="32%" height={10} />
    </View>
  </Row>
);

/**
 * `badge` follows `tile` in the style array and wins where both set a value: the box becomes 64 by
 * 64 with a radius of 32, a circle, and keeps the centring of `tile`.
 */
function NoFolders({ newFolder }: { newFolder: ButtonProps }) {
  const { colors } = useTheme();
  const { folderPicker } = useCopy(getChatLibraryCopy);
  const { foldersHint } = useCopy(getChatExplorerCopy);
  const badge = (
    <View style={[styles.tile, styles.badge, { backgroundColor: colors.accentSoft }]}>
      <FolderPlus size={28} color={colors.primary} />
    </View>
  );
  return (
    <EmptyState icon={badge} title={folderPicker.noFolders} description={foldersHint} actions={[newFolder]} />
  );
}

/**
 * `card` hides its overflow because the rows have square corners, which would otherwise stick out
 * of its rounded ones.
 */
const styles = StyleSheet.create({
  content: { gap: 12, paddingHorizontal: 20, paddingTop: 12, paddingBottom: 24 },
  // Less than the content has, as the back arrow has space around it.
  bar: { paddingHorizontal: 12 },
  aligned: { paddingHorizontal: 4 },
  label: { marginTop: 8 },
  card: { borderRadius: 16, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  separated: { borderTopWidth: StyleSheet.hairlineWidth },
  row: { minHeight: 64, paddingHorizontal: 14, borderRadius: 0 },
  tile: { width: 38, height: 38, alignItems: 'center', justifyContent: 'center', borderRadius: 11 },
  badge: { width: 64, height: 64, borderRadius: 32 },
  bars: { flex: 1, gap: 8 },
  dashed: { borderStyle: 'dashed', borderRadius: 16 },
});
