import { compareMessageCursors, type MessageCursor, messageCursor } from './messageCursor';

// Messages are loaded in pages, beginning with the newest. A chat's window is the part that is loaded.

type Stored = { id: string; created_at: string };

/** Messages in a row, the oldest first. */
export type Page<Message extends Stored> = {
  messages: Message[];
  hasOlderMessages: boolean;
  /** The position of the oldest message. */
  historyCursor: MessageCursor | null;
};

export const MESSAGE_PAGE_SIZE = 50;

/** Expects the newest row first, and one row too many if there are older messages. */
export const makeMessagePage = <Message extends Stored>(rows: Message[]): Page<Message> =>
  makePage(rows.slice(0, MESSAGE_PAGE_SIZE).reverse(), rows.length > MESSAGE_PAGE_SIZE);

const makePage = <Message extends Stored>(messages: Message[], hasOlderMessages: boolean): Page<Message> => ({
  messages,
  hasOlderMessages,
  historyCursor: messages[0] ? messageCursor(messages[0]) : null,
});

export const sortMessages = <Message extends Stored>(messages: Message[]) =>
  [...messages].sort((a, b) => compareMessageCursors(messageCursor(a), messageCursor(b)));

/** If a message is in both lists, the one in `newer` counts. */
export function prependMessagePage<Message extends Stored>(newer: Message[], older: Message[]): Message[] {
  const byId = new Map([...older, ...newer].map((message) => [message.id, message]));
  return sortMessages([...byId.values()]);
}

export type ShownRange = Pick<Page<Stored>, 'historyCursor' | 'hasOlderMessages'>;

type WindowOptions = {
  /** Called again after each page, as the user may have loaded more messages. */
  shown?: () => ShownRange | undefined;
  loadAll?: boolean;
};

/** Loads the newest messages, back to the oldest that was shown. */
export async function loadMessageWindow<Message extends Stored>(
  loadPage: (before: MessageCursor | null) => Promise<Page<Message>>,
  { shown = () => undefined, loadAll = false }: WindowOptions = {},
): Promise<Page<Message>> {
  const showsOlderThan = (cursor: MessageCursor) => {
    const oldest = shown()?.historyCursor;
    return oldest ? compareMessageCursors(oldest, cursor) < 0 : false;
  };

  let page = await loadPage(null);
  const newest = page.messages;
  let older: Message[] = [];
  while (page.hasOlderMessages && page.historyCursor && (loadAll || showsOlderThan(page.historyCursor))) {
    const before = page.historyCursor;
    page = await loadPage(before);
    if (page.historyCursor && compareMessageCursors(page.historyCursor, before) >= 0) {
      throw new Error('Message history did not advance');
    }
    older = [...page.messages, ...older];
  }
  const messages = prependMessagePage(newest, older);

  const { historyCursor: oldest, hasOlderMessages } = shown() ?? {};
  // The last page may begin before the oldest shown message. The messages before that are left out, unless the whole
  // chat was shown. Then they are new: what was said in a call is stored after the call's tasks.
  const leavesOutOlder = oldest && hasOlderMessages && !loadAll;
  const shownMessages = leavesOutOlder
    ? messages.filter((message) => compareMessageCursors(messageCursor(message), oldest) >= 0)
    : [];
  if (shownMessages.length === 0) return makePage(messages, page.hasOlderMessages);
  return makePage(shownMessages, page.hasOlderMessages || shownMessages.length < messages.length);
}

/** Returns the whole conversation for an agent: the older stored messages, then those on screen. */
export function completeLegacyHistory<Row extends Stored, Message extends { id: string }>(
  olderRows: Row[],
  cachedRows: Row[],
  onScreen: Message[],
  toMessages: (rows: Row[]) => Message[],
): Message[] {
  const firstOnScreen = cachedRows.findIndex(({ id }) => id === onScreen[0]?.id);
  return [...toMessages([...olderRows, ...cachedRows.slice(0, Math.max(firstOnScreen, 0))]), ...onScreen];
}
