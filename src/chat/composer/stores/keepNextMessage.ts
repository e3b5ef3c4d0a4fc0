import type { ReadOnlyStore } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { signedInUserId } from '@/services/session/userChange';
import { debounce } from '@/services/timing';
import { tellUnsent } from '@/services/unsentWork';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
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
import {
  filesOf,
  holdPlaceBeside,
  inTurn,
  layBeside,
  loadMessage,
  placeOf,
  storeMessage,
} from './keptMessages';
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
 * The open chat screens, the lowest first: a notification may lay one over another. The tab's message goes along to the
 * upper one, and back.
 */
const screens: { giveWay: () => void; comeBack: () => void }[] = [];

type Session = {
  next: NextMessageStore;
  draft: ChatDraftStore;
  conversation: ReadOnlyStore<{ chatId: string | null; isMinted: boolean }>;
};

/** Keeps on the device what the user is about to send, and brings it back. */
export function keepNextMessage(session: Session, onRestored = () => {}): Stop {
  const userId = signedInUserId();
  return userId ? keepOf(userId, session, onRestored) : () => {};
}

function keepOf(userId: string, { next, draft, conversation }: Session, onRestored: () => void): Stop {
  /** What the device has. A tab writes only what it has changed. */
  let kept: NextMessage | null = next.snapshot();
  /** With the chat in which it stood. */
  let keptIn: string | null = null;
  /** Until then, a save would put an empty field in the place of what was saved. */
  let whenRead = Promise.resolve();
  /** The device couldn't store the last change. */
  let isRefused = false;
  /** Another screen lies over this one, and has taken the tab's message along, unless that `stays`. */
  let isBeneath = false;
  let stays = false;
  const own = placeOf(userId);
  const { beside, letGo } = holdPlaceBeside(userId);
  const isEmpty = () => isNothing(keptMessageOf(next.snapshot()));
  const openChat = () => {
    const { chatId, isMinted } = conversation.snapshot();
    return isMinted ? null : chatId;
  };

  /** What the device doesn't have, such as a file that is still being copied, would be gone with the app. */
  function tell() {
    const isSafe = !isRefused && allFiles(next.snapshot()).every(isKept);
    if (screens.includes(screen))
      tellUnsent('composer', isSafe ? [] : [{ kind: 'message', owner: userId, state: 'unkept' }]);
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
    const place = isBeneath ? beside : own;
    const whenReady = whenRead;
    const isStored = await inTurn('save', async () => {
      await whenReady;
      // Read again since, which ends with a save.
      if (whenReady !== whenRead) return true;
      const message = next.snapshot();
      const chatId = openChat();
      if (message === kept && (chatId === keptIn || isBeneath)) return place.renew().then(() => true);
      // Stored no more, they may have left by now.
      const lent = kept?.lent.attachments.filter(isKept) ?? [];
      const now = keptMessageOf(message);
      kept = null;
      const before = await storeMessage(place, now, chatId);
      if (place !== beside) await beside.remove();
      kept = message;
      keptIn = chatId;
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

  /** What closed tabs have left for here, if nothing stands in its way. */
  async function lookAgain() {
    await save();
    // Found twice, it would be there twice.
    if (!isBeneath && !isReading && isEmpty() && kept === next.snapshot()) beginReading();
  }

  const screen = {
    giveWay() {
      void save();
      isBeneath = true;
      stays = !isAtRest(next.snapshot());
      if (stays) void inTurn('save', () => layBeside(own, beside));
    },
    comeBack() {
      if (screens.at(-1) !== screen) return;
      if (isReading) return void whenRead.then(screen.comeBack);
      isBeneath = false;
      const hasGoneAlong = kept === next.snapshot() && !stays;
      kept = hasGoneAlong ? NOTHING_YET : null;
      if (hasGoneAlong) next.set(NOTHING_YET);
      beginReading();
    },
  };
  screens.at(-1)?.giveWay();
  screens.push(screen);
  beginReading();

  let latest = next.snapshot().words;
  function noteChange() {
    if (next.snapshot() === kept) return;
    stays ||= isBeneath && !isReading;
    const { words } = next.snapshot();
    const isTyping = words !== latest && (draft.isTyping() || words.own === latest.own);
    latest = words;
    tell();
    void copyFiles();
    saveSoon();
    // Nobody waits after a choice. What comes back into the field is nowhere else by now, and what has been sent
    // must not come back after a restart.
    if (!isTyping || isEmpty()) saveSoon.flush();
  }
  const stopListening = stopAll([
    next.subscribe(noteChange),
    // Whoever has closed a tab looks at another.
    onForegroundChange((isActive) => void (isActive ? lookAgain() : save())),
    watchValue([conversation], openChat, (chatId) => void (chatId === keptIn || lookAgain())),
  ]);

  return () => {
    stopListening();
    saveSoon.cancel();
    void save().then(letGo);
    tellUnsent('composer', []);
    const isOnTop = screens.at(-1) === screen;
    screens.splice(screens.indexOf(screen), 1);
    if (isOnTop) screens.at(-1)?.comeBack();
  };
}
