import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import type { ReadOnlyStore } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { signedInUserId } from '@/services/session/userChange';
import { debounce } from '@/services/timing';
import { tellUnsent } from '@/services/unsentWork';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import {
  beside,
  goesAlong,
  isBegun,
  isNone,
  isNothing,
  type KeptMessage,
  keptMessageOf,
  leftBehind,
  type NextMessage,
  NOTHING_KEPT,
  NOTHING_YET,
  without,
} from '../data/nextMessage';
import type { ChatDraftStore } from './chatDraft';
import { dropCopies, isKept, makeCopies, storedBelongings } from './keptAttachments';
import {
  borrowed,
  dropOldMessages,
  filesOf,
  inTurn,
  KEPT_MS,
  type Loan,
  loadMessage,
  onOthersBack,
  ownKeyOf,
  type Place,
  readMessageAt,
  renewMessage,
  writeMessageAt,
} from './keptMessages';
import { leaveLater, type NextMessageStore, restoreKept } from './nextMessage';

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
/** By key: whose message was written there last. */
const writers = new Map<string, NextMessageStore>();

type Session = {
  next: NextMessageStore;
  draft: ChatDraftStore;
  conversation: ReadOnlyStore<{ visit: object; chatId: string | null; isMinted: boolean }>;
};

/**
 * Keeps what the user is about to send on the device, in the place of the conversation in which they last changed it,
 * and brings it back there. When they open another chat it goes along; what had to wait for another text stays.
 */
export function keepNextMessage({ next, draft, conversation }: Session, onRestored = () => {}): Stop {
  const userId = signedInUserId();
  if (!userId) return () => {};
  /** What the device has, and where. A tab writes only what it has changed. */
  let kept: { message: NextMessage | null; chatId?: string | null } = { message: next.snapshot() };
  /** What other tabs have left, and shows here unchanged, by its key. What `waits` doesn’t go along with its user. */
  let loans = new Map<string, { loan: Loan; waits: boolean }>();
  let renewedAt = Date.now();
  /** What was kept for a new conversation stays there until it is stored with its chat. */
  let movedFrom: Place | null = null;
  let saveHere = () => {};

  function readChatId() {
    const { chatId, isMinted } = conversation.snapshot();
    return isMinted ? null : chatId;
  }

  /** The device couldn't store the last change. */
  let isRefused = false;

  /** What the device doesn't have, such as a file that is still being copied, would be gone with the app. */
  function tell() {
    const isSafe = !isRefused && allFiles(next.snapshot()).every(isKept);
    tellUnsent('composer', isSafe ? [] : [{ kind: 'message', owner: userId, state: 'unkept' }]);
  }

  /** A large one takes a while, which holds up no words. */
  async function copyFiles() {
    const now = next.snapshot();
    const made = await makeCopies(without(allFiles(now), now.lent.attachments));
    if (made.length === 0) return;
    await dropCopies(without(made, allFiles(next.snapshot())));
    tell();
    kept = { ...kept, message: null };
    saveHere();
  }

  /** Copies of files that are neither stored any more nor in the composer. */
  async function dropUnused(before: PendingAttachment[], now: KeptMessage) {
    await dropCopies(without(before, [...filesOf(now), ...allFiles(next.snapshot())]));
  }

  async function writeOwn(key: string, message: KeptMessage) {
    await writeMessageAt(key, message);
    writers.set(key, next);
  }

  /** `isWhole`: what lay there before is part of it. */
  async function save(place: Place, message: NextMessage, isWhole = true) {
    const isOurs = kept.chatId === place.chatId;
    const former = isOurs || kept.chatId === undefined ? null : { ...place, chatId: kept.chatId };
    const current = keptMessageOf(message);
    // Stored no more, they may have left by now.
    const lent = kept.message?.lent.attachments.filter(isKept) ?? [];
    kept = { message, chatId: goesAlong(current) ? place.chatId : undefined };
    const taken = [...loans.values()];
    loans = new Map();
    const emptied = movedFrom;
    movedFrom = null;
    const isStored = await inTurn('save', async () => {
      const key = await ownKeyOf(place);
      const before = await readMessageAt(key, place.userId);
      const stored = {
        ...current,
        belongings: storedBelongings(current.belongings),
        later: storedBelongings(current.later),
      };
      const now = isWhole || !before ? stored : beside(stored, isOurs ? leftBehind(before) : before);
      await writeOwn(key, now);
      if (emptied) await writeOwn(await ownKeyOf(emptied), NOTHING_KEPT);
      await dropUnused([...lent, ...(before ? filesOf(before) : [])], now);
      const formerKey = former && (await ownKeyOf(former));
      const there = formerKey && (await readMessageAt(formerKey, place.userId));
      if (there) {
        await writeOwn(formerKey, leftBehind(there));
        await dropUnused(filesOf(there), leftBehind(there));
      }
      for (const { loan } of taken)
        await dropUnused((await borrowed.take(loan, emptied ?? place)) ?? [], now);
      return true;
    });
    // The next occasion is another try.
    if (!isStored && kept.message === message) kept = { ...kept, message: null };
    if (isRefused === !isStored || !screens.includes(screen)) return;
    isRefused = !isStored;
    tell();
  }

  function leaveWhatWaits() {
    leaveLater(next, isKept);
    draft.leaveChat();
    kept = { ...kept, message: next.snapshot() };
    for (const [key, { waits }] of loans) if (waits) loans.delete(key);
  }

  function keepFor(place: Place): Stop {
    const { chatId } = place;
    const { visit } = conversation.snapshot();
    const { words } = next.snapshot();
    const wasFree = !draft.hasText() && !isBegun(next.snapshot());
    const stops: Stop[] = [];
    let isLeft = false;
    const isChanged = () => next.snapshot() !== kept.message;
    const saveNow = () => isChanged() && void save(place, next.snapshot());
    const saveSoon = debounce(saveNow, SAVE_DELAY_MS, { withinMs: 5 * SAVE_DELAY_MS });
    /** What stands here unchanged lies in this place, or in the one in which it was written. */
    function renew() {
      for (const id of new Set([chatId, kept.chatId === undefined ? chatId : kept.chatId]))
        void inTurn('save', () => renewMessage({ ...place, chatId: id }));
      for (const { loan } of loans.values()) void inTurn('save', () => borrowed.renew(loan));
      renewedAt = Date.now();
    }
    const saveOrRenew = () => (isChanged() ? void save(place, next.snapshot()) : renew());

    // It has been in the field all the time, and only went elsewhere with its user.
    const shown = kept.chatId === chatId ? new Set(loans.keys()) : undefined;
    // Until it has been read, a save would put an empty field in the place of what was saved.
    void inTurn('load', () => loadMessage(place, shown)).then((loaded) => {
      if (isLeft) return;
      const found = loaded?.message;
      // What another field shows has come along, and makes one message with what is found here.
      const wasChanged = isChanged() || words.elsewhere !== '';
      const isTaken = !wasFree || next.snapshot().words !== words;
      for (const { loan, waits } of loaded?.loans ?? [])
        if (!loans.has(loan.key)) loans.set(loan.key, { loan, waits: waits || isTaken });
      if (found) {
        restoreKept(next, found, isTaken);
        draft.restore(found, isTaken);
      }
      onRestored();
      const isFromHere = found && !isTaken && goesAlong(found);
      if (!wasChanged) kept = { message: next.snapshot(), chatId: isFromHere ? chatId : kept.chatId };
      // The app begins with a new conversation: what stands there is to be there again.
      if (chatId === null && kept.chatId && isBegun(next.snapshot())) kept.message = null;
      let latest = next.snapshot().words;
      saveHere = saveOrRenew;
      stops.push(
        next.subscribe(() => {
          const { words } = next.snapshot();
          const isTyping = words !== latest && (draft.isTyping() || words.own === latest.own);
          latest = words;
          tell();
          void copyFiles();
          saveSoon();
          // Nobody waits after a choice. What comes back into the field is nowhere else by now, and what has been sent
          // must not come back after a restart.
          if (!isTyping || isNothing(keptMessageOf(next.snapshot()))) saveSoon.flush();
        }),
        () => {
          saveHere = () => {};
        },
        onForegroundChange(saveOrRenew),
      );
      saveNow();
    });

    return () => {
      isLeft = true;
      const isRead = stops.length > 0;
      stopAll(stops)();
      saveSoon.cancel();
      const isScreenGone = readChatId() === chatId;
      if (!isScreenGone && visit === conversation.snapshot().visit) return isRead && moveOn();
      if (isChanged()) void save(place, next.snapshot(), isRead);
      else renew();
      if (!isScreenGone) leaveWhatWaits();
    };

    /** A new conversation has got its chat: all of it belongs there now. */
    function moveOn() {
      kept = { message: null };
      movedFrom = place;
    }
  }

  const keep = () => watchValue([conversation], readChatId, (chatId) => keepFor({ userId, chatId }));
  function readAnew() {
    stopKeeping();
    next.set(NOTHING_YET);
    kept = { message: next.snapshot() };
    loans = new Map();
    stopKeeping = keep();
  }
  /** Shown as the device had it, and nobody works on it. */
  const isUntouched = () =>
    kept.message === next.snapshot() && isAtRest(next.snapshot()) && screens.includes(screen);

  /** Its tab has come back to it, or another one has gone on with it. What was only too old to keep stays in sight. */
  async function giveBack() {
    const isOld = Date.now() - renewedAt > KEPT_MS;
    const gone = await inTurn('load', () =>
      Promise.all([...loans.values()].map(({ loan }) => borrowed.isGone(loan))),
    );
    if (!gone?.includes(true) || !isUntouched()) return;
    if (!isOld) return readAnew();
    kept = { ...kept, message: null };
    saveHere();
  }
  const screen = {
    save: () => saveHere(),
    async readAgain() {
      const chatId = readChatId();
      const writer = await inTurn('load', async () => writers.get(await ownKeyOf({ userId, chatId })));
      const isOfHere = kept.chatId === undefined || kept.chatId === chatId;
      if (writer && writer !== next && isOfHere && isUntouched()) readAnew();
    },
  };
  screens.at(-1)?.save();
  screens.push(screen);
  let stopKeeping = keep();
  /** What a closed tab has left here, if nothing stands in its way. */
  function takeOver() {
    if (!isUntouched() || !isNothing(keptMessageOf(next.snapshot()))) return;
    stopKeeping();
    kept = { message: next.snapshot() };
    stopKeeping = keep();
  }
  // Whoever has closed a tab looks at another.
  const stopLooking = onForegroundChange((isActive) => isActive && void giveBack().then(takeOver));
  void dropOldMessages();
  void onOthersBack(takeOver);

  return () => {
    stopLooking();
    stopKeeping();
    tellUnsent('composer', []);
    const isOnTop = screens.at(-1) === screen;
    screens.splice(screens.indexOf(screen), 1);
    if (isOnTop) screens.at(-1)?.readAgain();
  };
}
