/*
 * Provides the building blocks of the explorer's lists: a bar with a back button, a title, a
 * search field, the list itself and a line for a chat. ExplorerList wraps PagedList and draws the
 * section headers, while its caller draws the chats through renderChat, for which ChatLine is
 * meant. None of these parts keeps state; values and callbacks come from the caller.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Star from 'lucide-react-native/icons/star';
import type { PropsWithChildren, ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ChatRecord } from '@/chat/data/chats';
import { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { ChatListRow, ChatSection } from '@/chat/history/data/chatSections';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { pressOrNewTab } from '@/services/device/pages/newTab';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Pressable, type PressableProps } from '@/ui/controls/Pressable';
import { SearchField } from '@/ui/controls/SearchField';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { ListSpinner } from '@/ui/list/ListStates';
import { PagedList, type PagedListProps } from '@/ui/list/PagedList';
import { Row } from '@/ui/Row';
import { ListLabel, LoadFailure, useChatTitle } from '../ChatListParts';

// The parts of the "explorer": lists of chats and folders in place of an empty conversation.

type BarProps = PropsWithChildren<{ backLabel: string; onBack: () => void }>;

/**
 * The back arrow points right in right-to-left languages. onBack is wrapped so that it doesn't
 * receive the press event as an argument.
 */
export function ExplorerBar({ backLabel, onBack, children }: BarProps) {
  const { isRtl } = useReadingDirection();
  return (
    <Row style={styles.bar}>
      <IconButton
        icon={isRtl ? ChevronRight : ChevronLeft}
        iconSize={24}
        label={backLabel}
        haptic="lightImpact"
        onPress={() => onBack()}
      />
      {children}
    </Row>
  );
}

/**
 * With a null subtitle the second text stays in place but is empty.
 */
export function ExplorerTitle({ title, subtitle }: { title: string; subtitle: string | null }) {
  return (
    <View style={styles.title}>
      <Text role="heading" size={32} weight="serif" align="start" numberOfLines={2}>
        {title}
      </Text>
      <Text size={13} color="mutedForeground" align="start">
        {subtitle}
      </Text>
    </View>
  );
}

export function ExplorerSearch(props: {
  value: string;
  onChangeText: (text: string) => void;
  placeholder: string;
}) {
  const { library } = useCopy(getChatLibraryCopy);
  return (
    <View style={styles.search}>
      <SearchField {...props} clearLabel={library.clearSearch} />
    </View>
  );
}

/**
 * The two omitted props are set by ExplorerList itself, which needs both kinds of row to be
 * handled. Everything else from PagedList can be passed through.
 */
type ListProps = Omit<PagedListProps<ChatListRow>, 'renderItem' | 'keyExtractor'> & {
  renderChat: (chat: ChatRecord) => ReactElement;
  showsCounts?: boolean;
};

/**
 * The caller's props are spread last, so they replace defaults such as the inset, the spinner or
 * the failure view. A prop passed as undefined replaces its default too.
 */
export function ExplorerList({ renderChat, showsCounts = false, ...list }: ListProps) {
  // The same element serves a failed first load and a failed refresh. The source is optional, and
  // without one a retry does nothing.
  const failure = <LoadFailure onRetry={() => list.source?.refetch()} />;
  return (
    <PagedList
      testID="explorer-list"
      renderItem={({ item: row }) =>
        row.kind === 'chat' ? renderChat(row.chat) : <Header section={row.section} showsCount={showsCounts} />
      }
      keyExtractor={({ key }) => key}
      getItemType={({ kind }) => kind}
      inset={12}
      loading={<ListSpinner />}
      failed={failure}
      refreshFailed={failure}
      {...list}
    />
  );
}

function FilledStar() {
  const { primary } = useTheme().colors;
  return <Star size={12} color={primary} fill={primary} />;
}

/**
 * The number is that of the chats in the section's data, without the header row.
 */
function Header({ section, showsCount }: { section: ChatSection; showsCount: boolean }) {
  const { formatNumber } = useLocalization();
  return (
    <Row gap={6} style={styles.header}>
      {section.starred && <FilledStar />}
      <ListLabel role="heading" aria-level={2}>
        {section.title}
      </ListLabel>
      {showsCount && <ListLabel weight="regular">{formatNumber(section.data.length)}</ListLabel>}
    </Row>
  );
}

/**
 * onPress is redefined without an event, because pressOrNewTab decides when it is called.
 */
type ChatLineProps = Omit<PressableProps, 'onPress'> & {
  chat: ChatRecord;
  /**
   * Already formatted by the caller, which knows the locale and the current time.
   */
  time: string;
  showsStar?: boolean;
  onPress: () => void;
};

/**
 * The order of the spreads matters. Props from the caller may replace the label, haptic and
 * feedback, but pressOrNewTab comes after them, so they can't replace the handling of the chat's
 * link. The caller's style is taken out of the rest and put last in the array, so it adds to the
 * line's own style instead of replacing it.
 */
export function ChatLine({ chat, time, showsStar = false, onPress, style, ...pressable }: ChatLineProps) {
  const reading = useReadingDirection();
  const title = useChatTitle(chat);
  return (
    <Pressable
      accessibilityLabel={title}
      haptic="lightImpact"
      feedback="highlight"
      {...pressable}
      {...pressOrNewTab(`/chat/${chat.id}`, onPress)}
      style={[styles.line, reading.row, style]}
    >
      {showsStar && <FilledStar />}
      <Text align="start" numberOfLines={1} style={styles.fill}>
        {title}
      </Text>
      <Text size={12} color="mutedForeground" numberOfLines={1}>
        {time}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: { minHeight: 48 },
  title: { gap: 2, paddingHorizontal: 12, paddingBottom: 12 },
  search: { paddingHorizontal: 8, paddingBottom: 4 },
  header: { paddingHorizontal: 12, paddingTop: 18, paddingBottom: 6 },
  line: { minHeight: 48, alignItems: 'center', gap: 8, paddingHorizontal: 12, borderRadius: 12 },
  fill: { flex: 1 },
});
