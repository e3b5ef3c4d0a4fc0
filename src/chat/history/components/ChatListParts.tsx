/*
 * Provides the pieces that lists of chats have in common, from titles and counts to the options
 * gesture, the failure message and paging. `toListSource` and `PagingFooter` both translate the
 * state of `useSidebarChats`, the first for a list that loads while scrolling, the second for what
 * stands below the last chat. Both lead to the same `loadMore`, which ignores calls while a page
 * is loading, so a list can use them together.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { type AccessibilityActionEvent, StyleSheet, View } from 'react-native';
import type { ChatRecord } from '@/chat/data/chats';
import type { useSidebarChats } from '@/chat/data/sidebarChats';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { SectionLabel as Label } from '@/ui/controls/SectionLabel';
import { Text, type TextProps } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import type { ListSource } from '@/ui/list/listSource';
import { Row } from '@/ui/Row';
import { getChatExplorerCopy } from '../chatExplorer.copy';
import { getChatLibraryCopy } from '../chatLibrary.copy';

/**
 * Derived from the hook, so a change to what it returns shows up here as a type error.
 */
export type SidebarChats = ReturnType<typeof useSidebarChats>;

export function useChatTitle(chat: ChatRecord | null) {
  const { untitled } = useCopy(getChatExplorerCopy);
  // `||` instead of `??`, because a title of nothing but spaces is trimmed to an empty string and
  // needs the fallback too.
  return chat?.title.trim() || untitled;
}

/** Adds a noun to a count: `useFormatCount()(copy.folderPicker.chats, 1200)` is "1,200 chats". */
export function useFormatCount() {
  const { formatNumber } = useCopy(getIosChatSurfacesCopy);
  return (phrase: (count: number, shown: string) => string, count: number) =>
    phrase(count, formatNumber(count));
}

/**
 * Three chats and two contexts give "3 chats · 2 contexts". Without contexts, only the chats are
 * named.
 */
export function useFolderSummary(chatCount: number, contextCount = 0) {
  const { library, folderPicker } = useCopy(getChatLibraryCopy);
  const counted = useFormatCount();
  const chats = counted(folderPicker.chats, chatCount);
  return contextCount > 0 ? `${chats} · ${counted(library.contextCount, contextCount)}` : chats;
}

/** The options open with a long press, a screen reader's action, a right click or the menu key. */
export function useOptionsGesture(open: () => void) {
  const hint = useCopy(getIosSurfaceLabelsCopy).chats.chatOptionsHint;
  return {
    delayLongPress: 220,
    onLongPress: open,
    accessibilityHint: hint,
    accessibilityActions: [{ name: 'longpress', label: hint }],
    onAccessibilityAction({ nativeEvent }: AccessibilityActionEvent) {
      // Has to match the name declared in `accessibilityActions`; other actions are ignored.
      if (nativeEvent.actionName === 'longpress') open();
    },
    onMenu: open,
  };
}

/**
 * The given style comes last, so a caller can override the uppercase letters.
 */
export const ListLabel = ({ style, ...text }: TextProps) => <Label {...text} style={[styles.label, style]} />;

/** Without `title`, says that the chats couldn't be loaded. */
export function LoadFailure({ title, onRetry }: { title?: string; onRetry: () => unknown }) {
  const { t } = useLocalization();
  const { text } = useCopy(getIosChatSurfacesCopy);
  return (
    <ErrorState
      title={title ?? text('drawer.failedLoadChats')}
      retryLabel={t('composerTools.tapToRetry')}
      onRetry={() => onRetry()}
      style={styles.failure}
    />
  );
}

/**
 * With `loadsAtEnd`, scrolling to the end loads more chats. After a failure, only the button of `PagingFooter` does
 * that.
 */
export const toListSource = (chats: SidebarChats, loadsAtEnd: boolean): ListSource => ({
  isLoading: chats.isLoading,
  isFetching: chats.isRefreshing,
  isError: chats.isLoadingError,
  refetch: chats.refetch,
  hasNextPage: loadsAtEnd && chats.hasMore && !chats.isError,
  fetchNextPage: chats.loadMore,
});

/**
 * `showsButton` hides only the button. A list that loads by itself can turn it off and still show
 * the spinner.
 */
export function PagingFooter({ chats, showsButton = true }: { chats: SidebarChats; showsButton?: boolean }) {
  const { colors } = useTheme();
  const { library } = useCopy(getChatLibraryCopy);
  // Has to come before the check of `hasMore`, which is usually still true while the next page
  // loads.
  if (chats.isLoadingMore) {
    return (
      <Row gap={8} style={styles.footer}>
        <ActivityIndicator color={colors.mutedForeground} accessibilityLabel={library.loadingMore} />
        <Text size={13} color="mutedForeground">
          {library.loadingMore}
        </Text>
      </Row>
    );
  }
  // The gap keeps the last chat off the edge when there is nothing to press.
  if (!chats.hasMore || !showsButton) return <View style={styles.spacer} />;
  return (
    <Row style={styles.footer}>
      <Button
        pill
        variant="secondary"
        size="small"
        icon={ChevronDown}
        label={library.loadMore}
        onPress={chats.loadMore}
      />
    </Row>
  );
}

const styles = StyleSheet.create({
  label: { textTransform: 'uppercase' },
  failure: { marginVertical: 8 },
  footer: { minHeight: 64, justifyContent: 'center' },
  spacer: { height: 16 },
});
