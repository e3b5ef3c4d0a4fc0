import type { ChatRecord } from '@/chat/data/chats';
import { normalizeForSearch } from '@/services/normalizeForSearch';
import { type DateGroup, groupChatsByDate, mergeAdjacentSections } from './chatDates';

// Divides lists of chats into sections such as "Starred" and "Today", and searches them.

export type ChatSection = {
  title: string;
  data: ChatRecord[];
  /** Whether the title has a star. */
  starred?: boolean;
  /** Undefined if the section can't be collapsed. */
  collapsed?: boolean;
};

type DateLabels = Record<'today' | 'yesterday' | 'previous7Days' | 'older', string>;
type ChatLists = { starredChats: ChatRecord[]; unstarredChats: ChatRecord[] };

/** The last two have the same label, so they become one section. */
const LABELS: Record<DateGroup, keyof DateLabels> = {
  Today: 'today',
  Yesterday: 'yesterday',
  'Previous 7 Days': 'previous7Days',
  'Previous 30 Days': 'older',
  Older: 'older',
};

/** Normalizes a search text, so that "jose" finds "José". */
export const toSearchTerm = (searchText: string) => normalizeForSearch(searchText.trim());

const matching = (chats: ChatRecord[], query: string) =>
  query ? chats.filter(({ title }) => normalizeForSearch(title).includes(query)) : chats;

const dateSections = (chats: ChatRecord[], labels: DateLabels, now?: number): ChatSection[] =>
  mergeAdjacentSections(
    groupChatsByDate(chats, now).map(({ title, data }) => ({ title: labels[LABELS[title]], data })),
  );

const withChats = (sections: ChatSection[]) => sections.filter(({ data }) => data.length > 0);

export function drawerSections(
  { starredChats, unstarredChats }: ChatLists,
  { query, isStarredCollapsed }: { query: string; isStarredCollapsed: boolean },
  labels: DateLabels & Record<'starred' | 'starredMatches' | 'matches', string>,
  now?: number,
) {
  if (query) {
    return withChats([
      { title: labels.starredMatches, data: matching(starredChats, query) },
      { title: labels.matches, data: matching(unstarredChats, query) },
    ]);
  }
  return withChats([
    { title: labels.starred, data: starredChats, collapsed: isStarredCollapsed },
    ...dateSections(unstarredChats, labels, now),
  ]);
}

export const allChatsSections = (
  { starredChats, unstarredChats }: ChatLists,
  query: string,
  labels: DateLabels & { starred: string },
  now?: number,
) =>
  withChats([
    { title: labels.starred, data: matching(starredChats, query), starred: true },
    ...dateSections(matching(unstarredChats, query), labels, now),
  ]);

export const folderSections = (newestFirst: ChatRecord[], query: string, labels: DateLabels, now?: number) =>
  dateSections(matching(newestFirst, query), labels, now);

export type ChatListRow =
  { kind: 'header'; key: string; section: ChatSection } | { kind: 'chat'; key: string; chat: ChatRecord };

/** A chat may be in two sections for a moment, as starred chats are reloaded separately. */
export function toListRows(sections: ChatSection[], { withHeaders = true } = {}) {
  const rows: ChatListRow[] = [];
  const seen = new Set<string>();
  for (const section of sections) {
    if (withHeaders) rows.push({ kind: 'header', key: `header:${section.title}`, section });
    if (section.collapsed) continue;
    for (const chat of section.data) {
      if (!seen.has(chat.id)) rows.push({ kind: 'chat', key: chat.id, chat });
      seen.add(chat.id);
    }
  }
  return rows;
}
