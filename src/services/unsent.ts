import { currentCopy } from '@/i18n/copy';
import { getFailuresCopy } from '@/i18n/failures.copy';
import { showAlert } from './alerts';
import { publishBusy } from './busyStore';
import { createStore, type ReadOnlyStore } from './createStore';
import { onForegroundChange } from './device/system/foreground';
import { explainFailure, isFinal } from './failures';
import { mayHaveActed } from './makeOnce';
import { isSame, mergeChange } from './mergeChange';
import { asNumber, asRecord } from './parse';
import { newest, noteWrite } from './recentWrites';
import { recordsOfTabs } from './recordsOfTabs';
import { signedInUserId } from './session/userChange';
import { tellUnsent } from './unsentWork';

/** What the user has written or chosen in a form, and the service doesn't have yet. */
export type Unsent<Fields> = {
  /** Only the fields that the user has changed. */
  changes: Partial<Fields>;
  /** What stood in these fields when the user began: others may have changed the record since. */
  before: Partial<Fields>;
  status: 'edited' | 'saving' | 'failed';
  /** Why the last save has failed. */
  error?: unknown;
  /** When it first went out, as long as nobody knows whether that has arrived. */
  sentAt?: number;
};

type Entry = Unsent<Record<string, unknown>>;

/**
 * By owner, record and form. They outlive their form, which may close and open again, also after its user has signed out
 * and in; and the app, since the device keeps them.
 */
const entries = createStore<ReadonlyMap<string, Entry>>(new Map());
/** How many times a form is on screen. */
const shown = new Map<string, number>();
/** The forms that were on screen or written in since the start. */
const seen = new Set<string>();

/** What the device doesn't keep of a form. */
const unkept = new Map<string, PropertyKey[]>();
/** The forms about which a restart asks only while they are on screen. */
const fleeting = new Set<string>();
/** Those that the device couldn't store. */
const refused = new Set<string>();

const keyOf = (owner: string | null, record: string, form = '') => [owner, record, form].join('\n');

function partsOf(key: string) {
  const [owner = '', record = '', form = ''] = key.split('\n');
  return { owner, record, form };
}

const ownerOf = (key: string) => partsOf(key).owner;

const kept = recordsOfTabs('unsent', { days: 1000, mark: '\n', id: /.*\n.*\n.*/ });

function keptFields({ changes, before, sentAt }: Entry, key: string) {
  const names = Object.keys(changes).filter((name) => !unkept.get(key)?.includes(name));
  const only = (fields: object) =>
    Object.fromEntries(Object.entries(fields).filter(([name]) => names.includes(name)));
  return names.length > 0 && { changes: only(changes), before: only(before), sentAt };
}

const warn = (error: unknown) => console.warn('[Unsent] The device fails to keep a form:', error);

async function keep(key: string) {
  const owner = ownerOf(key);
  if (!owner) return;
  // What the device had would be gone.
  await restored.get(owner);
  const entry = entries.snapshot().get(key);
  const fields = entry && keptFields(entry, key);
  const record = kept.at(key, owner);
  noteKept(key, fields ? await record.write(fields) : await record.remove().then(() => true));
}

function noteKept(key: string, isKept: boolean) {
  if (isKept === !refused.has(key)) return;
  if (isKept) refused.delete(key);
  else refused.add(key);
  tell();
}

const isWhollyKept = (key: string, { changes }: Entry) =>
  ownerOf(key) !== '' && !refused.has(key) && !unkept.get(key)?.some((name) => Object.hasOwn(changes, name));

function tell() {
  const forms = [...entries.snapshot()].filter(([key]) => !fleeting.has(key) || shown.get(key));
  tellUnsent(
    'forms',
    forms.map(([key, entry]) => ({
      kind: 'form',
      owner: ownerOf(key) || null,
      // Whether a save that a restart cuts off has arrived, nobody would know.
      state: isWhollyKept(key, entry) && entry.status !== 'saving' ? 'waiting' : 'unkept',
    })),
  );
  publishBusy('forms', { composing: forms.some(([key]) => shown.get(key)) });
}

let told = entries.snapshot();
entries.subscribe(() => {
  const [before, now] = [told, entries.snapshot()];
  told = now;
  for (const key of new Set([...before.keys(), ...now.keys()]))
    if (now.get(key) !== before.get(key))
      keep(key).catch((error) => {
        warn(error);
        noteKept(key, false);
      });
  tell();
});

const isEmpty = ({ changes }: Unsent<object>) => Object.keys(changes).length === 0;
const NOTHING = { changes: {}, before: {}, status: 'edited' } as const satisfies Entry;

function put(key: string, entry: Entry) {
  const next = new Map(entries.snapshot());
  if (isEmpty(entry)) next.delete(key);
  else next.set(key, entry);
  entries.set(next);
}

/** By owner: what this tab had is in memory. */
const restored = new Map<string, Promise<void>>();
/** By the beginning of its keys: what closed tabs have left for a record is in memory, if it is looked at here. */
const takenOver = new Map<string, Promise<void>>();

/** All of this tab's forms at once: who looks at a record that is gone is to find what they wrote for it. */
async function restoreForms(record: string) {
  const owner = signedInUserId();
  if (!owner) return;
  const beginning = keyOf(owner, record);
  if (!restored.has(owner)) restored.set(owner, restoreOf(owner).catch(warn));
  if (!takenOver.has(beginning)) takenOver.set(beginning, takeOver(owner, beginning).catch(warn));
  await takenOver.get(beginning);
}

async function restoreOf(owner: string) {
  for (const key of await kept.ownIds())
    if (ownerOf(key) === owner) restore(key, await kept.at(key, owner).read());
}

async function takeOver(owner: string, beginning: string) {
  await restored.get(owner);
  for (const key of await kept.ids())
    if (key.startsWith(beginning) && !entries.snapshot().has(key))
      restore(key, await kept.at(key, owner).takeOver());
}

// Whoever has closed a tab looks at another.
onForegroundChange((isActive) => {
  if (!isActive) return;
  takenOver.clear();
  for (const [key, count] of shown) if (count > 0) void restoreForms(partsOf(key).record);
});

/** What has been typed since the start stays on top. */
function restore(key: string, stored: Record<string, unknown> | null) {
  if (!stored) return;
  const { changes, before, status, sentAt }: Entry = entries.snapshot().get(key) ?? NOTHING;
  put(key, {
    changes: { ...asRecord(stored.changes), ...changes },
    before: { ...asRecord(stored.before), ...before },
    status,
    sentAt: sentAt ?? asNumber(stored.sentAt) ?? undefined,
  });
}

export type UnsentOptions = {
  /**
   * The fields that the device doesn't keep beyond a restart: a secret, and what a restart makes worthless, such as a
   * picked file's address.
   */
  unkept?: string[];
  /** A restart asks about it only while the form is on screen: for what is soon chosen again. */
  asksWhileShown?: boolean;
};

/**
 * A form's unsent fields. `record` is the id of what they belong to, or a name for what is yet to be
 * made; `form` tells the record's forms apart.
 */
export function unsentForm<Fields extends object>(
  record: string,
  form: string,
  { unkept: names, asksWhileShown = false }: UnsentOptions = {},
) {
  const owner = signedInUserId();
  const key = keyOf(owner, record, form);
  const recordKey = ['unsent', owner, record];
  const read = () => (entries.snapshot().get(key) ?? NOTHING) as Unsent<Fields>;
  const write = (entry: Unsent<Fields>) => put(key, entry as Entry);
  if (asksWhileShown) fleeting.add(key);
  if (names) unkept.set(key, names);
  void restoreForms(record);

  /** Lays the fields over what `stored` holds. One that is as stored again counts as unchanged. */
  function change(fields: Partial<Fields>, stored: Partial<Fields>) {
    const { changes, before, status, sentAt } = read();
    seen.add(key);
    const next = { changes: { ...changes }, before: { ...before }, sentAt };
    for (const name of Object.keys(fields) as (keyof Fields)[]) {
      if (!Object.hasOwn(before, name)) next.before[name] = stored[name];
      next.changes[name] = fields[name];
      // While it is being saved, the stored value isn't what the service will hold.
      if (status !== 'saving' && isSame(fields[name], stored[name])) forget(next, name);
    }
    write({ ...next, status: status === 'saving' ? status : 'edited' });
  }

  /**
   * Sends the changed fields, and forgets them once `send` has ended well; what was written meanwhile
   * stays. It goes on when the form has left the screen: the user is then told of a `failure`, and at any
   * time where the form doesn't show one itself. True when it is saved and its user is still there to be told.
   * `send` also hears when they first went out, as long as nobody knows whether that has arrived.
   *
   * Where the service takes only whole records, `latest` reads the record first, and `send` gets all of it
   * with the changes laid over: what others have changed since the user began isn't undone. A form without
   * changes then confirms the record as it is.
   */
  async function save<Sent extends Partial<Fields> = Partial<Fields>>(
    send: (fields: NoInfer<Sent>, sentAt?: number) => Promise<unknown>,
    failure: (error: unknown) => string | { title: string; message: string },
    { isShownInForm = true, latest }: { isShownInForm?: boolean; latest?: () => Promise<Sent> } = {},
  ): Promise<boolean> {
    let sent = read();
    if (sent.status === 'saving' || (isEmpty(sent) && !latest)) return false;
    const earlier = sent.sentAt;
    write({ ...sent, status: 'saving', sentAt: earlier ?? Date.now() });
    try {
      const now = latest && newest(recordKey, await latest());
      if (now) meet(now);
      sent = read();
      await send({ ...now, ...sent.changes } as Sent, sent.sentAt);
      noteWrite(recordKey, now, { ...now, ...sent.changes });
    } catch (error) {
      console.warn(`[Unsent] Could not save "${form}":`, error);
      const entry = read();
      write({ ...entry, status: 'failed', error, sentAt: mayHaveActed(error) ? entry.sentAt : earlier });
      if (owner === signedInUserId() && (!isShownInForm || !shown.get(key))) {
        const told = failure(error);
        let { title, message }: { title: string; message?: string } =
          typeof told === 'string' ? { title: told } : told;
        // The form's own words ask to try again.
        if (isFinal(error)) {
          if (!message) title = currentCopy(getFailuresCopy).notSaved;
          message = explainFailure(error);
        }
        // Whoever has left the form may be writing elsewhere.
        showAlert(title, message, undefined, { isUnasked: !shown.get(key) });
      }
      return false;
    }
    const rest = { changes: { ...read().changes }, before: { ...read().before } };
    for (const name of Object.keys(sent.changes) as (keyof Fields)[]) {
      if (isSame(rest.changes[name], sent.changes[name])) forget(rest, name);
      else rest.before[name] = sent.changes[name];
    }
    write({ ...rest, status: 'edited' });
    return owner === signedInUserId();
  }

  /** Brings the changes together with what the record holds by now. A failed save leaves both in the form. */
  function meet(now: Partial<Fields>) {
    const entry = read();
    const next = { ...entry, changes: { ...entry.changes }, before: { ...entry.before } };
    for (const name of Object.keys(entry.changes) as (keyof Fields)[]) {
      next.changes[name] = mergeChange(entry.changes[name], entry.before[name], now[name]);
      next.before[name] = now[name];
    }
    write(next);
  }

  return {
    store: { snapshot: read, subscribe: entries.subscribe } satisfies ReadOnlyStore<Unsent<Fields>>,
    change,
    save,
    discard: () => write(NOTHING),
    /** A save that a restart has cut off had arrived, if the record has it all. */
    settle(stored: Partial<Fields>) {
      const { changes, status, sentAt } = read();
      const names = Object.keys(changes) as (keyof Fields)[];
      if (sentAt && status === 'edited' && names.every((name) => isSame(changes[name], stored[name])))
        write(NOTHING);
    },
    whenRestored: () => restoreForms(record),
    /** For as long as the form is on screen, it tells of a failure itself. Returns how to end it. */
    show() {
      shown.set(key, (shown.get(key) ?? 0) + 1);
      if (!seen.has(key)) {
        seen.add(key);
        // Whoever asks whether something is unsent hears of it from now on.
        entries.set(new Map(entries.snapshot()));
      }
      tell();
      return () => {
        shown.set(key, (shown.get(key) ?? 1) - 1);
        tell();
      };
    },
  };
}

function forget<Fields>(entry: Pick<Unsent<Fields>, 'changes' | 'before'>, name: keyof Fields) {
  delete entry.changes[name];
  delete entry.before[name];
}

const isOf = (record: string) => (key: string) => key.startsWith(keyOf(signedInUserId(), record));

/** What can be read of the record's forms in which something waits. */
function ofForms<Value>(
  record: string,
  read: (forms: [key: string, Entry][]) => Value,
): ReadOnlyStore<Value> {
  void restoreForms(record);
  return {
    snapshot: () => read([...entries.snapshot()].filter(([key]) => isOf(record)(key))),
    subscribe: entries.subscribe,
  };
}

/**
 * Whether a form of the record holds something that isn't on its way to the service. What an earlier run of the app has
 * left there counts once its form has been on screen: nobody could say what is being asked about.
 */
export const unsentOf = (record: string) =>
  ofForms(record, (forms) => forms.some(([key, { status }]) => status !== 'saving' && seen.has(key)));

/** The first of the record's forms in which something waits. */
export const unsentFormOf = (record: string) => ofForms(record, ([first]) => first && partsOf(first[0]).form);

export function textsIn(value: unknown): string[] {
  if (typeof value === 'string') return value.trim() ? [value] : [];
  return typeof value === 'object' && value ? Object.values(value).flatMap(textsIn) : [];
}

/** What was written in the record's forms, or in one of them, for when they can't be shown any more. */
export const unsentTextOf = (record: string, form = '') =>
  ofForms(record, (forms) =>
    forms
      .filter(([key]) => !form || partsOf(key).form === form)
      .flatMap(([, { changes }]) => textsIn(changes))
      .join('\n\n'),
  );

export function discardUnsentOf(record: string) {
  const isGone = isOf(record);
  entries.set(new Map([...entries.snapshot()].filter(([key]) => !isGone(key))));
}
