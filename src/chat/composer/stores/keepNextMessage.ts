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
  staysInChat,
  storeMessage,
} from './keptMessages';
import { addAttachments, type NextMessageStore, restoreKept } from './nextMessage';

const SAVE_DELAY_MS = 1000;

/** With those of the words that have to wait. */
const allFiles = ({ attachments, later }: NextMessage) => [...attachments, ...later.attachments];

/** Nobody works on it. */
const isAtRest = ({ lent, words }: NextMessage) =>
  isNone(lent) && words.onTheirWay.length === 0 && (!words.guest || words.guest.is === 'suggestion');

/**
 * The open chat screens, the lowest first: a notification may lay one over another. The tab's message goes along to the
 * upper one, and back.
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

/** Keeps on the device what the user is about to send, and brings it back. */
export function keepNextMessage(session: Session, onRestored = () => {}): Stop {
  const userId = signedInUserId();
  return userId ? keepOf(userId, session, onRestored) : () => {};
}

function keepOf(userId: string, { next, draft, conversation }: Session, onRestored: () => void): Stop {
  /** What the device has, once it has all of it. A tab writes only what it has changed. */
  let kept: NextMessage | null = next.snapshot();
  /** With the chat in which it stood. */
  let keptIn: string | null = null;
  /** When the message was last changed, or moved to another chat. */
  let changedAt = Date.now();
  /** The device couldn't store the last change. */
  let isRefused = false;
  /**
   * A screen that lies over this one takes the tab's message along. What somebody works on stays, as does what changes
   * here meanwhile.
   */
  let layer: 'top' | 'gaveWay' | 'stays' = 'top';
  const own = placeOf(userId);
  const { beside, letGo } = holdPlaceBeside(userId);
  const isEmpty = () => isNothing(keptMessageOf(next.snapshot()));
  const isStoredAndAtRest = () => next.snapshot() === kept && isAtRest(kept);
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

  /** The screen that has the tab's message, once this one is closed. */
  const findHeir = () =>
    layer === 'top' && !screens.includes(screen) && signedInUserId() === userId ? screens.at(-1) : undefined;

  /** A large one takes a while, which holds up no words. */
  async function copyFiles() {
    const now = next.snapshot();
    const made = await makeCopies(without(allFiles(now), now.lent.attachments));
    if (made.length === 0) return;
    await dropCopies(without(made, allFiles(next.snapshot())));
    const heir = findHeir();
    // Saved from here, they would bring back the words that stood beside them, in the place of newer ones.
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
      // Stored no more, they may have left by now.
      const lent = kept?.lent.attachments.filter(isKept) ?? [];
      const now = keptMessageOf(message);
      const isWhole = filesOf(now).every(isKept);
      kept = null;
      const before = await storeMessage(place, now, chatId, changedAt);
      if (place !== beside) await beside.remove();
      if (isWhole) kept = message;
      keptIn = chatId;
      await dropCopies(without([...lent, ...before], [...filesOf(now), ...allFiles(next.snapshot())]));
      return true;
    });
    // The next occasion is another try.
    isRefused = !isStored;
    tell();
  }
  const saveSoon = debounce(() => void save(), SAVE_DELAY_MS, { withinMs: 5 * SAVE_DELAY_MS });

  /**
   * Only in its turn: a save that came between would put an empty field in the place of what was saved. What has come
   * since `before` stays.
   */
  async function read(before: NextMessage) {
    const wasFree = !textOf(before.words).trim() && !isBegun(before);
    const found = await loadMessage(userId, wasFree, openChat);
    const wasChanged = next.snapshot() !== kept;
    const isTaken = !wasFree || next.snapshot().words !== before.words;
    if (found) {
      restoreKept(next, found, isTaken);
      draft.restore(found, isTaken);
    }
    onRestored();
    if (found && !isTaken) changedAt = found.changedAt;
    if (!wasChanged) kept = next.snapshot();
  }

  /** What closed tabs have left for here, if nothing stands in its way. */
  function lookAgain() {
    void save();
    void inTurn('load', async () => {
      const now = next.snapshot();
      if (layer === 'top' && isEmpty() && kept === now) await read(now);
    });
  }

  /** What went along comes back as it is by then, so that nobody types into what it was, or sends that again. */
  function clearWhatWentAlong() {
    if (layer === 'gaveWay' && kept === next.snapshot()) next.set(NOTHING_YET);
  }

  const screen = {
    takeFiles: (files: PendingAttachment[]) => addAttachments(next, files),
    giveWay() {
      void save();
      void inTurn('save', async () => {
        layer = isStoredAndAtRest() ? 'gaveWay' : 'stays';
        if (layer === 'stays') await layBeside(own, beside);
      });
    },
    comeBack() {
      clearWhatWentAlong();
      void inTurn('load', async () => {
        // Somebody may be back before it has gone.
        clearWhatWentAlong();
        layer = 'top';
        await read(next.snapshot());
        // The screen above has stored it with its own chat.
        kept = null;
      });
      void save();
    },
  };

  function changeChat(chatId: string | null) {
    if (chatId === keptIn) return;
    if (layer === 'top' && isStoredAndAtRest() && staysInChat(keptIn, changedAt)) {
      // The stored message stays as it is, for its chat. "gaveWay" lets `comeBack` clear the field without saving that,
      // and then load what is stored for the new chat.
      layer = 'gaveWay';
      screen.comeBack();
    } else {
      changedAt = Date.now();
      lookAgain();
    }
  }

  screens.at(-1)?.giveWay();
  screens.push(screen);
  const first = next.snapshot();
  void inTurn('load', () => read(first));
  void save();

  let latest = first.words;
  function noteChange() {
    changedAt = Date.now();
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
