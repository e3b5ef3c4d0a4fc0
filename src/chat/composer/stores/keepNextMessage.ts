import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import type { ReadOnlyStore } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { signedInUserId } from '@/services/session/userChange';
import { debounce } from '@/services/timing';
import { reportUnsentWork } from '@/services/unsentWork';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import {
  type Draft,
  draftTextOf,
  EMPTY_DRAFT,
  hasAnythingToSend,
  isEmptyDraft,
  storedDraftOf,
} from '../data/draft';
import { hasNoBelongings, isInList, without } from '../data/nextMessage';
import type { ChatDraftStore } from './chatDraft';
import { dropCopies, makeCopies, survivesRestart } from './keptAttachments';
import {
  filesOf,
  loadMessage,
  moveToSpareRecord,
  recordOf,
  reserveSpareRecord,
  runQueued,
  staysInChat,
  storeMessage,
} from './keptMessages';
import { addAttachments, type NextMessageStore } from './nextMessage';

// Saves the composer's content (the draft) on the device, and restores it after a restart. Each browser tab has a
// record for one draft, `ownRecord`. A notification may open a second chat screen on top of the first. `draftPlace` is
// where the covered screen's draft is then:
// ownRecord → screenAbove: the upper screen has taken it over.
// ownRecord or screenAbove → spareRecord: it can't move, as it is being sent or has changed.
// screenAbove or spareRecord → ownRecord: the upper screen was closed, so the lower one loads the draft again.

const SAVE_DELAY_MS = 1000;

const allFiles = ({ attachments, later }: Draft) => [...attachments, ...later.attachments];

/** Whether nothing in the composer is being sent or rewritten. */
const isIdle = ({ beingSent, textsBeingSent, appText }: Draft) =>
  hasNoBelongings(beingSent) && textsBeingSent.length === 0 && (!appText || appText.is === 'suggestion');

/** The open chat screens, from bottom to top. */
const screens: {
  onCovered: () => void;
  onUncovered: () => void;
  takeFiles: (files: PendingAttachment[]) => void;
}[] = [];

type Session = {
  next: NextMessageStore;
  draft: ChatDraftStore;
  conversation: ReadOnlyStore<{ chatId: string | null; isChatUnconfirmed: boolean }>;
};

export function keepNextMessage(session: Session, onRestored = () => {}): Stop {
  const userId = signedInUserId();
  return userId ? startSaving(userId, session, onRestored) : () => {};
}

function startSaving(userId: string, { next, draft, conversation }: Session, onRestored: () => void): Stop {
  /** Null if the content has to be saved again. */
  let lastSaved: Draft | null = next.snapshot();
  let lastSavedChatId: string | null = null;
  let changedAt = Date.now();
  let hasSaveFailed = false;
  let draftPlace: 'ownRecord' | 'screenAbove' | 'spareRecord' = 'ownRecord';
  const ownRecord = recordOf(userId);
  const { spareRecord, releaseSpareRecord } = reserveSpareRecord(userId);
  const isEmpty = () => isEmptyDraft(storedDraftOf(next.snapshot()));
  const isStoredAndIdle = () => next.snapshot() === lastSaved && isIdle(lastSaved);
  const openChat = () => {
    const { chatId, isChatUnconfirmed } = conversation.snapshot();
    return isChatUnconfirmed ? null : chatId;
  };

  /** Warns the user before they close the page if saving has failed, or a file would be lost. */
  function reportUnsaved() {
    const isSafe = !hasSaveFailed && allFiles(next.snapshot()).every(survivesRestart);
    if (screens.includes(screen))
      reportUnsentWork('composer', isSafe ? [] : [{ kind: 'message', owner: userId, state: 'inMemory' }]);
  }

  /** Once this screen is closed: returns the one on top, which has loaded this screen's draft. */
  const findSuccessor = () =>
    draftPlace === 'ownRecord' && !screens.includes(screen) && signedInUserId() === userId
      ? screens.at(-1)
      : undefined;

  /** Copying a large file takes a while. The text doesn't wait for it. */
  async function copyFiles() {
    const now = next.snapshot();
    const newCopies = await makeCopies(without(allFiles(now), now.beingSent.attachments));
    if (newCopies.length === 0) return;
    await dropCopies(without(newCopies, allFiles(next.snapshot())));
    const successor = findSuccessor();
    // Saving this closed screen's text would overwrite newer text.
    if (successor)
      return successor.takeFiles(
        filesOf(storedDraftOf(next.snapshot())).filter((file) => isInList(newCopies, file)),
      );
    reportUnsaved();
    void save();
  }

  async function save() {
    const isStored = await runQueued('save', async () => {
      const record = draftPlace === 'ownRecord' ? ownRecord : spareRecord;
      const message = next.snapshot();
      const chatId = openChat();
      if (message === lastSaved && (chatId === lastSavedChatId || record === spareRecord))
        // Only keep the stored draft from expiring. In the spare record, it keeps its chat.
        return record.renew().then(() => true);
      if (draftPlace === 'screenAbove') draftPlace = 'spareRecord';
      // The copies of these files are deleted below if they have left the composer.
      const beingSent = lastSaved?.beingSent.attachments.filter(survivesRestart) ?? [];
      const now = storedDraftOf(message);
      const hasAllFiles = filesOf(now).every(survivesRestart);
      lastSaved = null;
      const replacedFiles = await storeMessage(record, now, chatId, changedAt);
      if (record !== spareRecord) await spareRecord.remove();
      if (hasAllFiles) lastSaved = message;
      lastSavedChatId = chatId;
      await dropCopies(
        without([...beingSent, ...replacedFiles], [...filesOf(now), ...allFiles(next.snapshot())]),
      );
      return true;
    });
    // If saving has failed, the next change tries again, or the next time the user leaves the app or returns to it.
    hasSaveFailed = !isStored;
    reportUnsaved();
  }
  const saveSoon = debounce(() => void save(), SAVE_DELAY_MS, { withinMs: 5 * SAVE_DELAY_MS });

  /**
   * Keeps what has changed since `before`. Only call this within `runQueued`: a save in between would replace the
   * stored draft with an empty one.
   */
  async function restoreDraft(before: Draft) {
    const wasComposerEmpty = !draftTextOf(before).trim() && !hasAnythingToSend(before);
    const found = await loadMessage(userId, wasComposerEmpty, openChat);
    const wasChanged = next.snapshot() !== lastSaved;
    const isComposerInUse = !wasComposerEmpty || draftTextOf(next.snapshot()) !== draftTextOf(before);
    if (found) draft.restore(found, isComposerInUse);
    onRestored();
    if (found && !isComposerInUse) changedAt = found.changedAt;
    if (!wasChanged) lastSaved = next.snapshot();
  }

  /** Saves the draft. If the composer is empty, loads a closed tab's draft or a spare one. */
  function saveOrTakeOver() {
    void save();
    void runQueued('load', async () => {
      const now = next.snapshot();
      if (draftPlace === 'ownRecord' && isEmpty() && lastSaved === now) await restoreDraft(now);
    });
  }

  /** Clears the draft that the upper screen has taken. */
  function clearIfTakenOver() {
    if (draftPlace === 'screenAbove' && lastSaved === next.snapshot()) next.set(EMPTY_DRAFT);
  }

  const screen = {
    takeFiles: (files: PendingAttachment[]) => addAttachments(next, files),
    onCovered() {
      void save();
      void runQueued('save', async () => {
        draftPlace = isStoredAndIdle() ? 'screenAbove' : 'spareRecord';
        if (draftPlace === 'spareRecord') await moveToSpareRecord(ownRecord, spareRecord);
      });
    },
    onUncovered() {
      clearIfTakenOver();
      void runQueued('load', async () => {
        // If the screen above was closed at once, `onCovered` has set `draftPlace` only now.
        clearIfTakenOver();
        draftPlace = 'ownRecord';
        await restoreDraft(next.snapshot());
        // Save the draft again: the device has it with the other screen's chat.
        lastSaved = null;
      });
      void save();
    },
  };

  function changeChat(chatId: string | null) {
    if (chatId === lastSavedChatId) return;
    if (draftPlace === 'ownRecord' && isStoredAndIdle() && staysInChat(lastSavedChatId, changedAt)) {
      // After a day without a change, the draft stays with its own chat. Act as if a screen above had taken it: clear
      // the field without saving that, and load the new chat's draft.
      draftPlace = 'screenAbove';
      screen.onUncovered();
    } else {
      changedAt = Date.now();
      saveOrTakeOver();
    }
  }

  screens.at(-1)?.onCovered();
  screens.push(screen);
  const initial = next.snapshot();
  void runQueued('load', () => restoreDraft(initial));
  void save();

  function noteChange() {
    changedAt = Date.now();
    reportUnsaved();
    void copyFiles();
    saveSoon();
    // Save at once, unless the user is typing: a returned text isn't stored elsewhere any more, and a sent one must not
    // come back after a restart.
    if (!draft.isTyping() || isEmpty()) saveSoon.flush();
  }
  const stopListening = stopAll([
    next.subscribe(noteChange),
    // After closing one tab, the user sees another, which can take over the closed one's draft.
    onForegroundChange((isActive) => void (isActive ? saveOrTakeOver() : save())),
    watchValue([conversation], openChat, changeChat),
  ]);

  return () => {
    stopListening();
    saveSoon.cancel();
    void save().then(releaseSpareRecord);
    reportUnsentWork('composer', []);
    const isOnTop = screens.at(-1) === screen;
    screens.splice(screens.indexOf(screen), 1);
    if (isOnTop) screens.at(-1)?.onUncovered();
  };
}
