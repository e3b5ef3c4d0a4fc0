import { currentCopy } from '@/i18n/copy';
import { getFailuresCopy } from '@/i18n/failures.copy';
import { showAlert } from './alerts';
import { publishBusy } from './busyStore';
import { createStore, type ReadOnlyStore } from './createStore';
import { explainFailure, isFinal } from './failures';
import { keptRecords } from './kept';
import { isSame, mergeChange } from './mergeChange';
import { asRecord } from './parse';
import { newest, noteWrite } from './recentWrites';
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
};

type Entry = Unsent<Record<string, unknown>>;

/**
 * By owner, record and form. They live in memory: a form may close and open again, also after its user has
 * signed out and in. A restart of the app is asked about, except where the device keeps the form too.
 */
const entries = createStore<ReadonlyMap<string, Entry>>(new Map());
/** How many times a form is on screen. */
const shown = new Map<string, number>();

const kept = keptRecords('unsent:', { days: 30 });
/** The forms that the device keeps. */
const records = new Map<string, ReturnType<typeof kept.at>>();
/** What the device had of them is in memory. */
const restored = new Map<string, Promise<void>>();

/** The forms about which a restart asks only while they are on screen. */
const fleeting = new Set<string>();

function tell() {
  const forms = [...entries.snapshot()].filter(([key]) => !fleeting.has(key) || shown.get(key));
  tellUnsent(
    'forms',
    forms.map(([key, { status }]) => ({
      kind: 'form',
      owner: key.split('\n')[0] || null,
      // Whether a save that a restart cuts off has arrived, nobody would know.
      state: records.has(key) && status !== 'saving' ? 'waiting' : 'unkept',
    })),
  );
  publishBusy('forms', { composing: forms.some(([key]) => shown.get(key)) });
}

let told = entries.snapshot();
entries.subscribe(() => {
  const now = entries.snapshot();
  for (const [key, record] of records) {
    const entry = now.get(key);
    if (entry === told.get(key)) continue;
    void (entry ? record.write({ changes: entry.changes, before: entry.before }) : record.remove());
  }
  told = now;
  tell();
});

const isEmpty = ({ changes }: Unsent<object>) => Object.keys(changes).length === 0;
const NOTHING = { changes: {}, before: {}, status: 'edited' } as const satisfies Entry;

export type UnsentOptions = {
  /**
   * The device keeps it beyond a restart: for a form that may be left half-written. It must hold no secret,
   * and nothing that a restart makes worthless, such as a picked file's address.
   */
  isKept?: boolean;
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
  { isKept = false, asksWhileShown = false }: UnsentOptions = {},
) {
  const owner = signedInUserId();
  const key = [owner, record, form].join('\n');
  const recordKey = ['unsent', owner, record];
  const read = () => (entries.snapshot().get(key) ?? NOTHING) as Unsent<Fields>;
  if (asksWhileShown) fleeting.add(key);
  if (isKept && owner && !records.has(key)) {
    const onDevice = kept.at(key);
    records.set(key, onDevice);
    restored.set(key, onDevice.read().then(restore));
  }

  /** What has been typed since the start stays on top. */
  function restore(stored: Record<string, unknown> | null) {
    if (!stored) return;
    const { changes, before, status } = read();
    write({
      changes: { ...(asRecord(stored.changes) as Partial<Fields>), ...changes },
      before: { ...(asRecord(stored.before) as Partial<Fields>), ...before },
      status,
    });
  }

  function write(entry: Unsent<Fields>) {
    const next = new Map(entries.snapshot());
    if (isEmpty(entry)) next.delete(key);
    else next.set(key, entry as Entry);
    entries.set(next);
  }

  /** Lays the fields over what `stored` holds. One that is as stored again counts as unchanged. */
  function change(fields: Partial<Fields>, stored: Partial<Fields>) {
    const { changes, before, status } = read();
    const next = { changes: { ...changes }, before: { ...before } };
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
   *
   * Where the service takes only whole records, `latest` reads the record first, and `send` gets all of it
   * with the changes laid over: what others have changed since the user began isn't undone. A form without
   * changes then confirms the record as it is.
   */
  async function save<Sent extends Partial<Fields> = Partial<Fields>>(
    send: (fields: NoInfer<Sent>) => Promise<unknown>,
    failure: (error: unknown) => string | { title: string; message: string },
    { isShownInForm = true, latest }: { isShownInForm?: boolean; latest?: () => Promise<Sent> } = {},
  ): Promise<boolean> {
    let sent = read();
    if (sent.status === 'saving' || (isEmpty(sent) && !latest)) return false;
    write({ ...sent, status: 'saving' });
    try {
      const now = latest && newest(recordKey, await latest());
      if (now) meet(now);
      sent = read();
      await send({ ...now, ...sent.changes } as Sent);
      noteWrite(recordKey, now, { ...now, ...sent.changes });
    } catch (error) {
      console.warn(`[Unsent] Could not save "${form}":`, error);
      write({ ...read(), status: 'failed', error });
      if (owner === signedInUserId() && (!isShownInForm || !shown.get(key))) {
        const told = failure(error);
        const { title, message } = typeof told === 'string' ? { title: told, message: undefined } : told;
        // The form's own words ask to try again.
        if (!isFinal(error)) showAlert(title, message);
        else showAlert(message ? title : currentCopy(getFailuresCopy).notSaved, explainFailure(error));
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
    whenRestored: async () => restored.get(key),
    /** For as long as the form is on screen, it tells of a failure itself. Returns how to end it. */
    show() {
      shown.set(key, (shown.get(key) ?? 0) + 1);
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

const isOf = (record: string) => (key: string) => key.startsWith([signedInUserId(), record, ''].join('\n'));

/** Whether a form of the record holds something that isn't on its way to the service. */
export const unsentOf = (record: string): ReadOnlyStore<boolean> => ({
  snapshot: () =>
    [...entries.snapshot()].some(([key, { status }]) => status !== 'saving' && isOf(record)(key)),
  subscribe: entries.subscribe,
});

function textsIn(value: unknown): string[] {
  if (typeof value === 'string') return value.trim() ? [value] : [];
  return typeof value === 'object' && value ? Object.values(value).flatMap(textsIn) : [];
}

/** What was written in the record's forms, or in one of them, for when they can't be shown any more. */
export const unsentTextOf = (record: string, form?: string): ReadOnlyStore<string> => ({
  snapshot: () =>
    [...entries.snapshot()]
      .filter(([key]) => isOf(record)(key) && (!form || key.endsWith(`\n${form}`)))
      .flatMap(([, { changes }]) => textsIn(changes))
      .join('\n\n'),
  subscribe: entries.subscribe,
});

export function discardUnsentOf(record: string) {
  const isGone = isOf(record);
  entries.set(new Map([...entries.snapshot()].filter(([key]) => !isGone(key))));
}
