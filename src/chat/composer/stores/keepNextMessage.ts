import type { ReadOnlyStore } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { signedInUserId } from '@/services/session/userChange';
import { debounce } from '@/services/timing';
import { tellUnsent } from '@/services/unsentWork';
import { type Stop, watchValue } from '@/services/watchStores';
import {
  isBegun,
  isNone,
  isNothing,
  keptMessageOf,
  type NextMessage,
  NOTHING_YET,
  without,
} from '../data/nextMessage';
import type { ChatDraftStore } from './chatDraft';
import { dropCopies, isKept, makeCopies } from './keptAttachments';
import { filesOf, inTurn, loadMessage, renewMessage, storeMessage } from './keptMessages';
import { type NextMessageStore, restoreKept } from './nextMessage';

const SAVE_DELAY_MS = 1000;

/** With those of the words that have to wait. */
const allFiles = ({ attachments, later }: NextMessage) => [...attachments, ...later.attachments];

/** Nobody works on it, and the device has all of it. */
const isAtRest = (next: NextMessage) =>
  isNone(next.lent) &&
  next.words.onTheirWay.length === 0 &&
  (!next.words.guest || next.words.guest.is === 'suggestion') &&
  allFiles(next).every(isKept);

/**
 * The open chat screens, the lowest first: a notification may lay one over another. What the user is writing goes
 * along to the upper one. Once that has gone, the one below reads again what was changed there.
 */
const screens: { save: () => void; readAgain: () => void }[] = [];

type Session = {
  next: NextMessageStore;
  draft: ChatDraftStore;
  conversation: ReadOnlyStore<{ chatId: string | null; isMinted: boolean }>;
};

/** Keeps on the device what the user is about to send, and brings it back, whichever chat is open. */
export function keepNextMessage(session: Session, onRestored = () => {}): Stop {
  const userId = signedInUserId();
  return userId ? keepOf(userId, session, onRestored) : () => {};
}

function keepOf(userId: string, { next, draft, conversation }: Session, onRestored: () => void): Stop {
  /** What the device has. A tab writes only what it has changed. */
  let kept: NextMessage | null = next.snapshot();
  /** Until then, a save would put an empty field in the place of what was saved. */
  let whenRead = Promise.resolve();
  /** The device couldn't store the last change. */
  let isRefused = false;
  const isOpen = () => screens.includes(screen);
  const openChat = () => {
    const { chatId, isMinted } = conversation.snapshot();
    return isMinted ? null : chatId;
  };

  /** What the device doesn't have, such as a file that is still being copied, would be gone with the app. */
  function tell() {
    const isSafe = !isRefused && allFiles(next.snapshot()).every(isKept);
    if (isOpen()) tellUnsent('composer', isSafe ? [] : [{ kind: 'message', owner: userId, state: 'unkept' }]);
  }

  /** A large one takes a while, which holds up no words. */
  async function copyFiles() {
    const now = next.snapshot();
    const made = await makeCopies(without(allFiles(now), now.lent.attachments));
    if (made.length === 0) return;
    await dropCopies(without(made, allFiles(next.snapshot())));
    tell();
    kept = null;
    void save();
  }

  async function save() {
    const whenReady = whenRead;
    const isStored = await inTurn('save', async () => {
      await whenReady;
      const message = next.snapshot();
      if (message === kept) return renewMessage(userId).then(() => true);
      // Stored no more, they may have left by now.
      const lent = kept?.lent.attachments.filter(isKept) ?? [];
      const now = keptMessageOf(message);
      kept = null;
      const before = await storeMessage(userId, now, openChat());
      kept = message;
      await dropCopies(without([...lent, ...before], [...filesOf(now), ...allFiles(next.snapshot())]));
      return true;
    });
    // The next occasion is another try.
    isRefused = !isStored;
    tell();
  }
  const saveSoon = debounce(() => void save(), SAVE_DELAY_MS, { withinMs: 5 * SAVE_DELAY_MS });

  async function read() {
    const before = next.snapshot();
    const wasFree = !draft.hasText() && !isBegun(before);
    const found = await inTurn('load', () => loadMessage(userId, wasFree, openChat));
    const wasChanged = next.snapshot() !== kept;
    const isTaken = !wasFree || next.snapshot().words !== before.words;
    if (found) {
      restoreKept(next, found, isTaken);
      draft.restore(found, isTaken);
    }
    onRestored();
    if (!wasChanged) kept = next.snapshot();
  }
  let isReading = false;
  function beginReading() {
    isReading = true;
    whenRead = read().finally(() => {
      isReading = false;
    });
    void save();
  }

  function readAgain() {
    // Found twice, it would be there twice.
    if (isReading) return;
    if (kept !== next.snapshot() || !isAtRest(next.snapshot())) return;
    // What an empty one says of a new chat stays.
    if (!isNothing(keptMessageOf(next.snapshot()))) next.set(NOTHING_YET);
    kept = next.snapshot();
    beginReading();
  }
  const screen = { save: () => void save(), readAgain };
  screens.at(-1)?.save();
  screens.push(screen);
  beginReading();

  let latest = next.snapshot().words;
  const stopSaving = next.subscribe(() => {
    const { words } = next.snapshot();
    const isTyping = words !== latest && (draft.isTyping() || words.own === latest.own);
    latest = words;
    tell();
    void copyFiles();
    saveSoon();
    // Nobody waits after a choice. What comes back into the field is nowhere else by now, and what has been sent
    // must not come back after a restart.
    if (!isTyping || isNothing(keptMessageOf(next.snapshot()))) saveSoon.flush();
  });
  const stopLooking = onForegroundChange((isActive) => {
    void save();
    // Whoever has closed a tab looks at another, and finds there what it has left, if nothing stands in its way.
    if (isActive && isNothing(keptMessageOf(next.snapshot()))) readAgain();
  });

  // What was left for this chat, or for none.
  const stopFollowing = watchValue([conversation], openChat, () => {
    if (isNothing(keptMessageOf(next.snapshot()))) readAgain();
  });

  return () => {
    stopFollowing();
    stopLooking();
    stopSaving();
    saveSoon.cancel();
    void save();
    tellUnsent('composer', []);
    const isOnTop = screens.at(-1) === screen;
    screens.splice(screens.indexOf(screen), 1);
    if (isOnTop) screens.at(-1)?.readAgain();
  };
}
