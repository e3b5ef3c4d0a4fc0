import { showAlert } from './alerts';
import { publishBusy } from './busyStore';
import { createStore, type ReadOnlyStore } from './createStore';
import { holdPage } from './device/navigation/pageHold';
import { signedInUserId } from './session/userChange';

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
 * By owner, record and form. It lives in memory: a form may close and open again, also after its user has
 * signed out and in, and a restart of the app is asked about.
 */
const entries = createStore<ReadonlyMap<string, Entry>>(new Map());
/** How many times a form is on screen. */
const shown = new Map<string, number>();

entries.subscribe(() => {
  const isHeld = entries.snapshot().size > 0;
  holdPage('unsent forms', isHeld);
  publishBusy('unsent forms', { composing: isHeld });
});

const NOTHING = { changes: {}, before: {}, status: 'edited' } as const satisfies Entry;
const isSame = (a: unknown, b: unknown) => Object.is(a, b) || JSON.stringify(a) === JSON.stringify(b);

/**
 * A form's unsent fields. `record` is the id of what they belong to, or a name for what is yet to be
 * made; `form` tells the record's forms apart.
 */
export function unsentForm<Fields extends object>(record: string, form: string) {
  const owner = signedInUserId();
  const key = [owner, record, form].join('\n');
  const read = () => (entries.snapshot().get(key) ?? NOTHING) as Unsent<Fields>;

  function write(entry: Unsent<Fields>) {
    const next = new Map(entries.snapshot());
    if (Object.keys(entry.changes).length > 0) next.set(key, entry as Entry);
    else next.delete(key);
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
   */
  async function save(
    send: (changes: Partial<Fields>, before: Partial<Fields>) => Promise<unknown>,
    failure: (error: unknown) => string | { title: string; message: string },
    { isShownInForm = true } = {},
  ): Promise<boolean> {
    const sent = read();
    if (sent.status === 'saving' || Object.keys(sent.changes).length === 0) return false;
    write({ ...sent, status: 'saving' });
    try {
      await send(sent.changes, sent.before);
    } catch (error) {
      console.warn(`[Unsent] Could not save "${form}":`, error);
      write({ ...read(), status: 'failed', error });
      if (owner === signedInUserId() && (!isShownInForm || !shown.get(key))) {
        const told = failure(error);
        if (typeof told === 'string') showAlert(told);
        else showAlert(told.title, told.message);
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

  return {
    store: { snapshot: read, subscribe: entries.subscribe } satisfies ReadOnlyStore<Unsent<Fields>>,
    change,
    save,
    discard: () => write(NOTHING),
    /** For as long as the form is on screen, it tells of a failure itself. Returns how to end it. */
    show() {
      shown.set(key, (shown.get(key) ?? 0) + 1);
      return () => {
        shown.set(key, (shown.get(key) ?? 1) - 1);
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

export function discardUnsentOf(record: string) {
  const isGone = isOf(record);
  entries.set(new Map([...entries.snapshot()].filter(([key]) => !isGone(key))));
}
