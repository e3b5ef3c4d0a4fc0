/*
 * Checks how the drawer, the list of all chats and a folder divide their chats. `toListRows`
 * flattens the sections, and the rows are joined into one text with the headers in brackets, so a
 * single comparison covers order, grouping, collapsed sections and repeated chats.
 */
import type { ChatRecord } from '@/chat/data/chats';
import {
  allChatsSections,
  type ChatSection,
  drawerSections,
  folderSections,
  toListRows,
  toSearchTerm,
} from './chatSections';

/**
 * The title is also the id, so two chats with the same title count as one chat in both lists.
 */
const chat = (title: string, daysAgo: number) =>
  ({ id: title, title, updated_at: new Date(Date.now() - daysAgo * 86_400_000).toISOString() }) as ChatRecord;

const labels = {
  today: 'Today',
  yesterday: 'Yesterday',
  previous7Days: 'Week',
  older: 'Older',
  starred: 'Starred',
  starredMatches: 'Starred matches',
  matches: 'Matches',
};
/**
 * The chats from 10 and 100 days ago belong to different date groups, but both groups have the
 * label "Older", so one header is expected for them.
 */
const lists = {
  starredChats: [chat('star plan', 0)],
  unstarredChats: [chat('notes', 0), chat('Old PLAN', 10), chat('poem', 100)],
};
const drawer = (searchText: string, isStarredCollapsed: boolean) =>
  drawerSections(lists, { query: toSearchTerm(searchText), isStarredCollapsed }, labels);

test.each<[string, ChatSection[], string]>([
  ['the drawer', drawer('  ', true), '[Starred] [Today] notes [Older] Old PLAN poem'],
  ['the drawer, unfolded', drawer('', false), '[Starred] star plan [Today] notes [Older] Old PLAN poem'],
  ['a search in the drawer', drawer(' Plán ', true), '[Starred matches] star plan [Matches] Old PLAN'],
  ['a search without results', drawer('kraken', true), ''],
  ['a search in all chats', allChatsSections(lists, 'plan', labels), '[Starred] star plan [Older] Old PLAN'],
  ['a search in a folder', folderSections(lists.unstarredChats, 'e', labels), '[Today] notes [Older] poem'],
  [
    'a chat that is in both lists for a moment',
    allChatsSections({ ...lists, starredChats: [chat('poem', 100)] }, '', labels),
    '[Starred] poem [Today] notes [Older] Old PLAN',
  ],
])('the rows of %s', (_, sections, expected) => {
  const rows = toListRows(sections).map((row) =>
    row.kind === 'chat' ? row.chat.title : `[${row.section.title}]`,
  );
  expect(rows.join(' ')).toBe(expected);
});
