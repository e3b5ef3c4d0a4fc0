import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import type { ReadOnlyStore } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { signedInUserId } from '@/services/session/userChange';
import { debounce } from '@/services/timing';
import { tellUnsent } from '@/services/unsentWork';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import { textOf } from '../data/draft';
import {
  isAmong,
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
import { addAttachments, type NextMessageStore, restoreKept } from './nextMessage';

const SAVE_DELAY_MS = 1000;

/** All files in the composer, including those of a text that waits. */
const allFiles = ({ attachments, later }: NextMessage) => [...attachments, ...later.attachments];

/** Whether nothing in the composer is being sent or rewritten. */
const isAtRest = ({ lent, words }: NextMessage) =>
  isNone(lent) && words.onTheirWay.length === 0 && (!words.guest || words.guest.is === 'suggestion');

/**
 * The open chat screens, from bottom to top: a notification may open one on top of another. The tab's draft
 * moves to the upper one, and back when that is closed.
 */
const screens: {
  giveWay: () => void;
  comeBack: () => void;
  takeFiles: (files: PendingAttachment[]) => void;
}[] = [];

type Session = {
  next: NextMessageStore;
  draft: ChatDraftStore;
  conversation: ReadOnlyStore<{ chatId: string | null; isMinted: boolean }>;
};

/** Saves what the user is about to send on the device, and restores it. */
export function keepNextMessage(session: Session, onRestored = () => {}): Stop {
  const userId = signedInUserId();
  return userId ? keepOf(userId, session, onRestored) : () => {};
}

function keepOf(userId: string, { next, draft, conversation }: Session, onRestored: () => void): Stop {
  /**
   * What the device has stored, or null if it lacks part of that. While this is the current state, nothing is
   * written: a tab only saves its own changes.
   */
  let kept: NextMessage | null = next.snapshot();
  /** The chat with which `kept` was stored. */
  let keptIn: string | null = null;
  /** Set while the field shows a message that came back to its chat after more than a day and hasn't been changed. */
  let leftAt: number | undefined;
  /** The device couldn't store the last change. */
  let isRefused = false;
  /**
   * Who has the tab's draft once another screen is open on top of this one. "gaveWay": that screen has taken
   * it. "stays": it stays here, because it was being sent or has changed since.
   */
  let layer: 'top' | 'gaveWay' | 'stays' = 'top';
  const own = placeOf(userId);
  const { beside, letGo } = holdPlaceBeside(userId);
  const isEmpty = () => isNothing(keptMessageOf(next.snapshot()));
  const openChat = () => {
    const { chatId, isMinted } = conversation.snapshot();
    return isMinted ? null : chatId;
  };

  /** Reports a draft that isn't fully stored, so that the user is warned before they close the page. */
  function tell() {
    const isSafe = !isRefused && allFiles(next.snapshot()).every(isKept);
    if (screens.includes(screen))
      tellUnsent('composer', isSafe ? [] : [{ kind: 'message', owner: userId, state: 'unkept' }]);
  }

  /** Finds the screen that has taken over the tab's draft after this one was closed. */
  const findHeir = () =>
    layer === 'top' && !screens.includes(screen) && signedInUserId() === userId ? screens.at(-1) : undefined;

  /** Copies new files to the device. The text doesn't wait for this: a large file takes a while. */
  async function copyFiles() {
    const now = next.snapshot();
    const made = await makeCopies(without(allFiles(now), now.lent.attachments));
    if (made.length === 0) return;
    await dropCopies(without(made, allFiles(next.snapshot())));
    const heir = findHeir();
    // This screen is closed and its text out of date. Saving from here would overwrite newer text.
    if (heir)
      return heir.takeFiles(filesOf(keptMessageOf(next.snapshot())).filter((file) => isAmong(made, file)));
    tell();
    void save();
  }

  async function save() {
    const isStored = await inTurn('save', async () => {
      const place = layer === 'top' ? own : beside;
      const message = next.snapshot();
      const chatId = openChat();
      if (message === kept && (chatId === keptIn || place === beside)) return place.renew().then(() => true);
      if (layer === 'gaveWay') layer = 'stays';
      // Files that were being sent at the last save may have left by now: their copies are deleted below.
      const lent = kept?.lent.attachments.filter(isKept) ?? [];
      const now = keptMessageOf(message);
      const isWhole = filesOf(now).every(isKept);
      kept = null;
      const before = await storeMessage(place, now, chatId, leftAt);
      if (place !== beside) await beside.remove();
      if (isWhole) kept = message;
      keptIn = chatId;
      await dropCopies(without([...lent, ...before], [...filesOf(now), ...allFiles(next.snapshot())]));
      return true;
    });
    // If this has failed, the next change or visit tries again.
    isRefused = !isStored;
    tell();
  }
  const saveSoon = debounce(() => void save(), SAVE_DELAY_MS, { withinMs: 5 * SAVE_DELAY_MS });

  /**
   * Restores the stored draft, and keeps what has changed since `before`. Only call this within `inTurn`: a
   * save that came in between would replace the stored draft with an empty one.
   */
  async function read(before: NextMessage) {
    const wasFree = !textOf(before.words).trim() && !isBegun(before);
    const chatId = openChat();
    const found = await loadMessage(userId, wasFree, openChat);
    const wasChanged = next.snapshot() !== kept;
    const isTaken = !wasFree || next.snapshot().words !== before.words;
    if (found) {
      restoreKept(next, found, isTaken);
      draft.restore(found, isTaken);
    }
    onRestored();
    if (!isTaken) leftAt = found?.leftAt;
    if (!wasChanged) kept = next.snapshot();
    // Another chat was opened while the device was being read.
    if (leftAt && openChat() !== chatId) changeChat(openChat());
  }

  /** Takes over the draft of a closed tab if the composer is empty. */
  function lookAgain() {
    void save();
    void inTurn('load', async () => {
      const now = next.snapshot();
      if (layer === 'top' && isEmpty() && kept === now) await read(now);
    });
  }

  /** Clears the draft that the screen above took over, so that nobody uses it until it is loaded again. */
  function clearWhatWentAlong() {
    if (layer === 'gaveWay' && kept === next.snapshot()) next.set(NOTHING_YET);
  }

  const screen = {
    takeFiles: (files: PendingAttachment[]) => addAttachments(next, files),
    giveWay() {
      void save();
      void inTurn('save', async () => {
        const message = next.snapshot();
        layer = message === kept && isAtRest(message) ? 'gaveWay' : 'stays';
        if (layer === 'stays') await layBeside(own, beside);
      });
    },
    comeBack() {
      clearWhatWentAlong();
      void inTurn('load', async () => {
        // Repeat this, as the first call came too early if the screen above was closed at once.
        clearWhatWentAlong();
        layer = 'top';
        await read(next.snapshot());
        // The draft was stored with the other screen's chat, so it has to be saved again with this one's.
        kept = null;
      });
      void save();
    },
  };

  function changeChat(chatId: string | null) {
    if (leftAt && layer === 'top') {
      // The message stays in its chat: the device still has it there, so the field is cleared without saving that.
      layer = 'gaveWay';
      kept = next.snapshot();
      screen.comeBack();
    } else if (chatId !== keptIn) lookAgain();
  }

  screens.at(-1)?.giveWay();
  screens.push(screen);
  const first = next.snapshot();
  void inTurn('load', () => read(first));
  void save();

  let latest = first.words;
  function noteChange() {
    leftAt = undefined;
    const { words } = next.snapshot();
    const isTyping = words !== latest && (draft.isTyping() || words.own === latest.own);
    latest = words;
    tell();
    void copyFiles();
    saveSoon();
    // Debounce typing only, and save everything else at once. Text that returns to the field isn't stored
    // anywhere else any more, and a sent text must not come back after a restart.
    if (!isTyping || isEmpty()) saveSoon.flush();
  }
  const stopListening = stopAll([
    next.subscribe(noteChange),
    // A user who has closed one tab sees another, which can then take over the closed one's draft.
    onForegroundChange((isActive) => void (isActive ? lookAgain() : save())),
    watchValue([conversation], openChat, changeChat),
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
