/**
 * Keeps what the user enters into forms until the service has it, even if the form closes or the app restarts.
 * An entry is edited → saving → removed. If the save fails: saving → failed → saving.
 */

import { currentCopy } from '@/i18n/copy';
import { getFailuresCopy } from '@/i18n/failures.copy';
import { showAlert } from './alerts';
import { publishBusy } from './busyStore';
import { createStore, type ReadOnlyStore } from './createStore';
import { onForegroundChange } from './device/system/foreground';
import { explainFailure, isRetryPointless } from './failures';
import { mayHaveActed } from './makeOnce';
import { isSame, mergeChange } from './mergeChange';
import { asNumber, asRecord } from './parse';
import { newest, noteWrite } from './recentWrites';
import { recordsOfTabs } from './recordsOfTabs';
import { signedInUserId } from './session/userChange';
import { reportUnsentWork } from './unsentWork';

/** The changes in a form that the service doesn't have yet. */
export type Unsent<Fields> = {
  changes: Partial<Fields>;
  /** The stored values on which these changes are based. */
  before: Partial<Fields>;
  status: 'edited' | 'saving' | 'failed';
  error?: unknown;
  /** When the changes were first sent. Undefined once it is clear whether they arrived. */
  sentAt?: number;
};

type Entry = Unsent<Record<string, unknown>>;

/** By owner, record and form. The device stores each entry, even after a sign-out. */
const entries = createStore<ReadonlyMap<string, Entry>>(new Map());
const shownCounts = new Map<string, number>();
/** Forms that were shown or edited since the app started. */
const seenForms = new Set<string>();

const memoryOnlyFields = new Map<string, PropertyKey[]>();
/** Forms that count as unsent only while they are on screen. */
const formsCountedWhileShown = new Set<string>();
const formsNotStored = new Set<string>();

/** A key such as "user-1\ncontext-2\nname": the owner, the record's id, and the form. */
const keyOf = (owner: string | null, record: string, form = '') => [owner, record, form].join('\n');

function parseKey(key: string) {
  const [owner = '', record = '', form = ''] = key.split('\n');
  return { owner, record, form };
}

const ownerOf = (key: string) => parseKey(key).owner;

const storedForms = recordsOfTabs('unsent', { days: 1000, separator: '\n', idPattern: /.*\n.*\n.*/ });

function fieldsToStore({ changes, before, sentAt }: Entry, key: string) {
  const names = Object.keys(changes).filter((name) => !memoryOnlyFields.get(key)?.includes(name));
  const withoutMemoryOnly = (fields: object) =>
    Object.fromEntries(Object.entries(fields).filter(([name]) => names.includes(name)));
  return (
    names.length > 0 && { changes: withoutMemoryOnly(changes), before: withoutMemoryOnly(before), sentAt }
  );
}

const warn = (error: unknown) => console.warn('[Unsent] The device fails to keep a form:', error);

async function storeForm(key: string) {
  const owner = ownerOf(key);
  if (!owner) return;
  // Waits for the stored forms to be restored, because this would overwrite them.
  await restoredOwners.get(owner);
  const entry = entries.snapshot().get(key);
  const fields = entry && fieldsToStore(entry, key);
  const record = storedForms.at(key, owner);
  noteStored(key, fields ? await record.write(fields) : await record.remove().then(() => true));
}

function noteStored(key: string, isStored: boolean) {
  if (isStored === !formsNotStored.has(key)) return;
  if (isStored) formsNotStored.delete(key);
  else formsNotStored.add(key);
  reportUnsent();
}

const isFullyStored = (key: string, { changes }: Entry) =>
  ownerOf(key) !== '' &&
  !formsNotStored.has(key) &&
  !memoryOnlyFields.get(key)?.some((name) => Object.hasOwn(changes, name));

function reportUnsent() {
  const forms = [...entries.snapshot()].filter(
    ([key]) => !formsCountedWhileShown.has(key) || shownCounts.get(key),
  );
  reportUnsentWork(
    'forms',
    forms.map(([key, entry]) => ({
      kind: 'form',
      owner: ownerOf(key) || null,
      // After a restart, it would be unknown whether a running save has arrived.
      state: isFullyStored(key, entry) && entry.status !== 'saving' ? 'waiting' : 'inMemory',
    })),
  );
  publishBusy('forms', { composing: forms.some(([key]) => shownCounts.get(key)) });
}

let previousEntries = entries.snapshot();
entries.subscribe(() => {
  const [before, now] = [previousEntries, entries.snapshot()];
  previousEntries = now;
  for (const key of new Set([...before.keys(), ...now.keys()]))
    if (now.get(key) !== before.get(key))
      storeForm(key).catch((error) => {
        warn(error);
        noteStored(key, false);
      });
  reportUnsent();
});

const isEmpty = ({ changes }: Unsent<object>) => Object.keys(changes).length === 0;
const NO_CHANGES = { changes: {}, before: {}, status: 'edited' } as const satisfies Entry;

function setEntry(key: string, entry: Entry) {
  const next = new Map(entries.snapshot());
  // A save with `loadLatest` may begin without changes. Its entry shows that it is running.
  if (isEmpty(entry) && entry.status !== 'saving') next.delete(key);
  else next.set(key, entry);
  entries.set(next);
}

/** By owner: resolves when the forms of this tab are restored. */
const restoredOwners = new Map<string, Promise<void>>();
/** By owner and record: resolves when the forms of closed tabs are restored. */
const takenOverRecords = new Map<string, Promise<void>>();

/** Restores all of this tab's forms at once, so that the user of a deleted record finds what they wrote for it. */
async function restoreForms(record: string) {
  const owner = signedInUserId();
  if (!owner) return;
  const keyPrefix = keyOf(owner, record);
  if (!restoredOwners.has(owner)) restoredOwners.set(owner, restoreFormsOfTab(owner).catch(warn));
  if (!takenOverRecords.has(keyPrefix))
    takenOverRecords.set(keyPrefix, takeOverForms(owner, keyPrefix).catch(warn));
  await takenOverRecords.get(keyPrefix);
}

async function restoreFormsOfTab(owner: string) {
  for (const key of await storedForms.ownIds())
    if (ownerOf(key) === owner) addStoredFields(key, await storedForms.at(key, owner).read());
}

async function takeOverForms(owner: string, keyPrefix: string) {
  await restoredOwners.get(owner);
  for (const key of await storedForms.ids())
    if (key.startsWith(keyPrefix) && !entries.snapshot().has(key))
      addStoredFields(key, await storedForms.at(key, owner).takeOver());
}

// The user may have closed another tab just before coming to this one.
onForegroundChange((isActive) => {
  if (!isActive) return;
  takenOverRecords.clear();
  for (const [key, count] of shownCounts) if (count > 0) void restoreForms(parseKey(key).record);
});

/** Adds the stored fields, but keeps what was typed since the start. */
function addStoredFields(key: string, stored: Record<string, unknown> | null) {
  if (!stored) return;
  const { changes, before, status, sentAt }: Entry = entries.snapshot().get(key) ?? NO_CHANGES;
  setEntry(key, {
    changes: { ...asRecord(stored.changes), ...changes },
    before: { ...asRecord(stored.before), ...before },
    status,
    sentAt: sentAt ?? asNumber(stored.sentAt) ?? undefined,
  });
}

export type UnsentOptions = {
  /** Fields that the device doesn't store, such as a password, or a file's address that ends with the app. */
  memoryOnly?: string[];
  /** Counts the form as unsent only while it is on screen, for choices that are quickly made again. */
  countsOnlyWhileShown?: boolean;
};

/**
 * Gives access to a form's unsent changes. `record` is the id of their record, or a name if it doesn't exist yet.
 * `form` distinguishes the forms of one record.
 */
export function unsentForm<Fields extends object>(
  record: string,
  form: string,
  { memoryOnly, countsOnlyWhileShown = false }: UnsentOptions = {},
) {
  const owner = signedInUserId();
  const key = keyOf(owner, record, form);
  const recordKey = ['unsent', owner, record];
  const read = () => (entries.snapshot().get(key) ?? NO_CHANGES) as Unsent<Fields>;
  const write = (entry: Unsent<Fields>) => setEntry(key, entry as Entry);
  if (countsOnlyWhileShown) formsCountedWhileShown.add(key);
  if (memoryOnly) memoryOnlyFields.set(key, memoryOnly);
  void restoreForms(record);

  /** Adds fields to the changes. A field that has its `stored` value again counts as unchanged. */
  function change(fields: Partial<Fields>, stored: Partial<Fields>) {
    const { changes, before, status, sentAt } = read();
    seenForms.add(key);
    const next = { changes: { ...changes }, before: { ...before }, sentAt };
    for (const name of Object.keys(fields) as (keyof Fields)[]) {
      if (!Object.hasOwn(before, name)) next.before[name] = stored[name];
      next.changes[name] = fields[name];
      // A running save is about to replace the stored value.
      if (status !== 'saving' && isSame(fields[name], stored[name])) removeField(next, name);
    }
    write({ ...next, status: status === 'saving' ? status : 'edited' });
  }

  /**
   * Sends the changed fields, and removes them once `send` has succeeded. What the user enters meanwhile stays.
   * Resolves to true if the changes are saved and their user is still signed in. If the save fails after the form has
   * closed, or with `isFailureShownInForm: false`, an alert shows the `failure` text. `send` also receives the time of
   * the first try that may have arrived, which can be this one. If the service accepts only whole records, `loadLatest`
   * loads the record, and `send` receives it with the changes applied.
   */
  async function save<Sent extends Partial<Fields> = Partial<Fields>>(
    send: (fields: NoInfer<Sent>, sentAt?: number) => Promise<unknown>,
    failure: (error: unknown) => string | { title: string; message: string },
    {
      isFailureShownInForm = true,
      loadLatest,
    }: { isFailureShownInForm?: boolean; loadLatest?: () => Promise<Sent> } = {},
  ): Promise<boolean> {
    let sent = read();
    if (sent.status === 'saving' || (isEmpty(sent) && !loadLatest)) return false;
    const earlierSentAt = sent.sentAt;
    write({ ...sent, status: 'saving', sentAt: earlierSentAt ?? Date.now() });
    try {
      const current = loadLatest && newest(recordKey, await loadLatest());
      if (current) mergeWith(current);
      sent = read();
      await send({ ...current, ...sent.changes } as Sent, sent.sentAt);
      noteWrite(recordKey, current, { ...current, ...sent.changes });
    } catch (error) {
      console.warn(`[Unsent] Could not save "${form}":`, error);
      const entry = read();
      write({
        ...entry,
        status: 'failed',
        error,
        sentAt: mayHaveActed(error) ? entry.sentAt : earlierSentAt,
      });
      if (owner === signedInUserId() && (!isFailureShownInForm || !shownCounts.get(key))) {
        const text = failure(error);
        let { title, message }: { title: string; message?: string } =
          typeof text === 'string' ? { title: text } : text;
        // The form's own text asks the user to try again, which can't help here.
        if (isRetryPointless(error)) {
          if (!message) title = currentCopy(getFailuresCopy).notSaved;
          message = explainFailure(error);
        }
        // The user may be typing somewhere else.
        showAlert(title, message, undefined, { isUnexpected: !shownCounts.get(key) });
      }
      return false;
    }
    const unsent = { changes: { ...read().changes }, before: { ...read().before } };
    for (const name of Object.keys(sent.changes) as (keyof Fields)[]) {
      if (isSame(unsent.changes[name], sent.changes[name])) removeField(unsent, name);
      else unsent.before[name] = sent.changes[name];
    }
    write({ ...unsent, status: 'edited' });
    return owner === signedInUserId();
  }

  function mergeWith(current: Partial<Fields>) {
    const entry = read();
    const next = { ...entry, changes: { ...entry.changes }, before: { ...entry.before } };
    for (const name of Object.keys(entry.changes) as (keyof Fields)[]) {
      next.changes[name] = mergeChange(entry.changes[name], entry.before[name], current[name]);
      next.before[name] = current[name];
    }
    write(next);
  }

  return {
    store: { snapshot: read, subscribe: entries.subscribe } satisfies ReadOnlyStore<Unsent<Fields>>,
    change,
    save,
    discard: () => write(NO_CHANGES),
    /** Removes changes that have arrived although a restart interrupted their save. */
    discardIfSaved(stored: Partial<Fields>) {
      const { changes, status, sentAt } = read();
      const names = Object.keys(changes) as (keyof Fields)[];
      if (sentAt && status === 'edited' && names.every((name) => isSame(changes[name], stored[name])))
        write(NO_CHANGES);
    },
    whenRestored: () => restoreForms(record),
    /**
     * Marks the form as being on screen, where it shows a failed save itself, until the returned function is called.
     */
    show() {
      shownCounts.set(key, (shownCounts.get(key) ?? 0) + 1);
      if (!seenForms.has(key)) {
        seenForms.add(key);
        // Notifies the stores of `hasUnsentForms`, which count this form from now on.
        entries.set(new Map(entries.snapshot()));
      }
      reportUnsent();
      return () => {
        shownCounts.set(key, (shownCounts.get(key) ?? 1) - 1);
        reportUnsent();
      };
    },
  };
}

function removeField<Fields>(entry: Pick<Unsent<Fields>, 'changes' | 'before'>, name: keyof Fields) {
  delete entry.changes[name];
  delete entry.before[name];
}

const belongsTo = (record: string) => (key: string) => key.startsWith(keyOf(signedInUserId(), record));

/** `read` receives the record's forms with unsent changes. */
function storeOfForms<Value>(
  record: string,
  read: (forms: [key: string, Entry][]) => Value,
): ReadOnlyStore<Value> {
  void restoreForms(record);
  return {
    snapshot: () => read([...entries.snapshot()].filter(([key]) => belongsTo(record)(key))),
    subscribe: entries.subscribe,
  };
}

/**
 * Whether a form of the record has changes that aren't being saved. Restored forms count only after they were shown, or
 * the user wouldn't understand a question about them.
 */
export const hasUnsentForms = (record: string) =>
  storeOfForms(record, (forms) =>
    forms.some(([key, { status }]) => status !== 'saving' && seenForms.has(key)),
  );

export const unsentFormOf = (record: string) =>
  storeOfForms(record, ([first]) => first && parseKey(first[0]).form);

export function textsIn(value: unknown): string[] {
  if (typeof value === 'string') return value.trim() ? [value] : [];
  return typeof value === 'object' && value ? Object.values(value).flatMap(textsIn) : [];
}

/** What the user has written in the record's forms, or in one, for when the forms can't be shown any more. */
export const unsentTextOf = (record: string, form = '') =>
  storeOfForms(record, (forms) =>
    forms
      .filter(([key]) => !form || parseKey(key).form === form)
      .flatMap(([, { changes }]) => textsIn(changes))
      .join('\n\n'),
  );

/**
 * What the user has written in the forms with this name, except for those of `records`. For forms that can't be opened
 * any more because a list has dropped their record.
 */
export function unsentTextsElsewhere(form: string, records: string[]) {
  // Without a record, this restores only this tab's forms.
  void restoreForms('');
  const isElsewhere = ([key]: [string, Entry]) => {
    const { owner, record, form: name } = parseKey(key);
    return owner === (signedInUserId() ?? '') && name === form && !records.includes(record);
  };
  return {
    subscribe: entries.subscribe,
    snapshot: () =>
      [...entries.snapshot()]
        .filter(isElsewhere)
        .flatMap(([, { changes }]) => textsIn(changes))
        .join('\n\n'),
    discard: () => entries.set(new Map([...entries.snapshot()].filter((entry) => !isElsewhere(entry)))),
  };
}

export function discardUnsentForms(record: string) {
  const isOfRecord = belongsTo(record);
  entries.set(new Map([...entries.snapshot()].filter(([key]) => !isOfRecord(key))));
}
