/*
 * Tests how unsent form changes are kept, saved, restored and passed between tabs, with device
 * storage, locks and tab memory mocked by plain maps and sets. The first tests use the modules
 * imported here, mostly with the record 'p1' and the user 'u1'. The later ones call `startApp`,
 * which loads a separate copy of the modules for each tab. All tabs share the stored entries and
 * the locks, but each has its own tab memory. A restart therefore means releasing the tab's lock
 * and loading the modules again with the same memory.
 */
import { registerHost } from './alerts';
import { busySnapshot } from './busyStore';
import { noteSignedInUser } from './session/userChange';
import { wait } from './timing';
import { discardUnsentForms, hasUnsentForms, unsentForm, unsentTextOf } from './unsent';
import { endangeredWork } from './unsentWork';

/**
 * Jest moves the `jest.mock` calls above the imports, and lets their factories use this file's
 * variables only if the names begin with `mock`.
 */
const mockStored = new Map<string, string>();
const mockLocks = new Set<string>();
/**
 * The mock looks this variable up at each call, so it serves the tab that was started last.
 */
let mockMemory = new Map<string, string>();
/**
 * Goes up with each `countTabs` call. `beforeEach` doesn't reset it, so later tests continue with
 * higher numbers.
 */
let mockTabs = 0;

jest.mock('./device/storage/keyValueStore', () => ({
  keyValueStore: {
    getItem: async (key: string) => mockStored.get(key) ?? null,
    setItem: async (key: string, value: string) => mockStored.set(key, value),
    removeItem: async (key: string) => mockStored.delete(key),
    getAllKeys: async () => [...mockStored.keys()],
  },
}));
jest.mock('./device/storage/exclusive', () => ({
  async tryLock(name: string) {
    // Null tells the caller that another tab holds the name. Nothing is awaited between this check
    // and the `add`, so two tabs can't both get it.
    if (mockLocks.has(name)) return null;
    mockLocks.add(name);
    return () => mockLocks.delete(name);
  },
}));
/**
 * Gathers the listeners of all tabs that a test starts. Nothing unsubscribes them, so a tab that
 * has ended is still called until `beforeEach` clears the set.
 */
const mockListeners = new Set<(isActive: boolean) => void>();
jest.mock('./device/system/foreground', () => ({
  onForegroundChange: (listener: (isActive: boolean) => void) =>
    // The module that this file itself imports is loaded before `mockListeners` exists.
    void mockListeners?.add(listener),
}));
// Only read when a tab starts, for which `startApp` sets the memory.
jest.mock('./device/storage/tabMemory', () => ({
  tabMemory: {
    get: (key: string) => mockMemory.get(key) ?? null,
    set: (key: string, value: string) => mockMemory.set(key, value),
    countTabs: () => mockTabs++,
    isInUse: () => false,
  },
}));

type Profile = { name: string; bio: string; tags: string[] };
const stored: Profile = { name: 'Asha', bio: 'Writer', tags: ['a'] };

const alerts: string[] = [];
const messages: unknown[] = [];
beforeAll(() =>
  registerHost(({ title, message }) => {
    alerts.push(title);
    messages.push(message);
  }),
);
beforeEach(async () => {
  // Lets writes that the last test left pending finish before the storage is emptied. Otherwise
  // they could turn up in the next test.
  await wait(0);
  for (const device of [mockStored, mockLocks, mockListeners]) device.clear();
  alerts.length = messages.length = 0;
  // Comes before the discard, because unsent changes belong to a user, and the last test may have
  // ended with another one.
  noteSignedInUser('u1');
  discardUnsentForms('p1');
});

/**
 * Each call gives access to the same changes, so calling it again stands for opening the form
 * again.
 */
const open = () => unsentForm<Profile>('p1', 'profile');
const failure = () => 'Not saved';

test('what was written for a record can be read without its forms', () => {
  open().change({ bio: 'Editor', tags: ['a', 'b'] }, stored);
  // A changed list counts as a whole: 'a' is part of the text although it was stored before.
  expect(unsentTextOf('p1').snapshot()).toBe('Editor\n\na\n\nb');
  // 'file' is only the end of the name 'profile', and must not match it.
  expect([unsentTextOf('p2').snapshot(), unsentTextOf('p1', 'file').snapshot()]).toEqual(['', '']);
  expect(unsentTextOf('p1', 'profile').snapshot()).toContain('Editor');
});

test('a form that is opened again still has its changes, and sends only the changed fields', async () => {
  open().change({ name: 'Asha K.', bio: 'Editor', tags: ['a'] }, stored);
  // Writing the stored text back removes `bio` from the changes. `tags` is a new array with equal
  // content, so it doesn't count as changed either, and only `name` is left to send.
  open().change({ bio: 'Writer' }, stored);
  const hide = open().show();
  expect(busySnapshot().composing).toBe(true);

  const sent: unknown[] = [];
  const isSaved = await open().save(async (changes) => sent.push(changes), failure);
  expect(isSaved).toBe(true);
  expect(sent).toEqual([{ name: 'Asha K.' }]);
  expect(hasUnsentForms('p1').snapshot()).toBe(false);
  expect(busySnapshot().composing).toBe(false);
  hide();
});

test('text that is written during a save stays, even if it is the stored text again', async () => {
  open().change({ name: 'B', bio: 'C' }, stored);
  let end = () => {};
  const save = open().save(() => new Promise<void>((resolve) => (end = resolve)), failure);
  // A save that is already running makes this one resolve to false.
  expect(await open().save(async () => {}, failure)).toBe(false);
  // 'Asha' equals the stored name, but the running save is about to replace that with 'B'. So it
  // must remain as a change, now compared with 'B', while `bio` is done.
  open().change({ name: 'Asha' }, stored);
  end();
  expect(await save).toBe(true);
  expect(open().store.snapshot()).toEqual({
    changes: { name: 'Asha' },
    before: { name: 'B' },
    status: 'edited',
  });
});

test('a save without changes is shown as running, and a second press doesn’t repeat it', async () => {
  const send = jest.fn(async () => {});
  const save = () => open().save(send, failure, { loadLatest: async () => stored });
  const saves = [save(), save()];
  // Read before anything is awaited, so the status must change within the call to `save` itself.
  expect(open().store.snapshot().status).toBe('saving');
  expect(await Promise.all(saves)).toEqual([true, false]);
  expect([send.mock.calls.length, open().store.snapshot()]).toEqual([
    1,
    { changes: {}, before: {}, status: 'edited' },
  ]);
});

test('a record that is sent as a whole keeps the changes of others, also after a failure', async () => {
  open().change({ bio: 'Editor', tags: ['a', 'mine'] }, stored);
  // Compared with the stored tags, the user added 'mine', while others removed 'a' and added
  // 'theirs'. Both edits are merged into ['mine', 'theirs']. For `bio`, which both changed, the
  // user's text wins, and the new name of the others stays.
  const latest = async () => ({ name: 'Asha K.', bio: 'Poet', tags: ['theirs'] });
  const whole = { name: 'Asha K.', bio: 'Editor', tags: ['mine', 'theirs'] };
  const sent: Profile[] = [];
  const send = async (profile: Profile) => {
    // `push` returns the new length, so only the first try fails.
    if (sent.push(profile) === 1) throw new Error('503');
  };
  expect(await open().save(send, failure, { loadLatest: latest })).toBe(false);
  // The failed try leaves the merged tags as the user's change. Merging them with the same latest
  // record again must not add 'theirs' twice.
  expect(open().store.snapshot().changes).toEqual({ bio: 'Editor', tags: ['mine', 'theirs'] });
  expect(await open().save(send, failure, { loadLatest: latest })).toBe(true);
  expect(sent).toEqual([whole, whole]);
});

test.each([true, false])(
  'a failed save keeps the text, and is reported once (form on screen: %p)',
  async (isShown) => {
    open().change({ name: 'B' }, stored);
    const hide = isShown ? open().show() : () => {};
    await open().save(() => Promise.reject(new Error('503')), failure);
    hide();
    expect(open().store.snapshot()).toMatchObject({ changes: { name: 'B' }, status: 'failed' });
    // While the form is on screen, its 'failed' status is enough. Hiding it afterwards must not
    // bring up a late alert.
    expect(alerts).toEqual(isShown ? [] : ['Not saved']);
  },
);

test('the user isn’t asked to try again if the record is gone', async () => {
  open().change({ name: 'B' }, stored);
  const send = () => Promise.reject({ httpStatus: 404 });
  const ask = () => ({ title: 'Error', message: 'Please try again.' });
  await open().save(send, ask, { isFailureShownInForm: false });
  expect(alerts).toEqual(['Error']);
  // The title from `ask` is kept, but for a 404 this text replaces the advice to try again.
  expect(messages).toEqual(['It may have been deleted.']);
});

test('another user doesn’t see the changes, and their owner finds them again', () => {
  open().change({ name: 'B' }, stored);
  noteSignedInUser('u2');
  expect([open().store.snapshot().changes, hasUnsentForms('p1').snapshot()]).toEqual([{}, false]);
  noteSignedInUser('u1');
  expect(open().store.snapshot().changes).toEqual({ name: 'B' });
});

/** Starts a tab of the app. To start the same tab again, pass its memory. */
async function startApp(memory = new Map<string, string>()) {
  const tab: { unsent?: typeof import('./unsent'); work?: typeof import('./unsentWork') } = {};
  mockMemory = memory;
  // Gives the tab fresh module state, while the mocks go on using the maps and sets of this file.
  jest.isolateModules(() => {
    // The tab has its own copy of `userChange`, which the sign-in in `beforeEach` doesn't reach.
    require('./session/userChange').noteSignedInUser('u1');
    tab.unsent = require('./unsent');
    tab.work = require('./unsentWork');
  });
  const { unsent, work } = tab;
  if (!unsent || !work) throw new Error('The app didn’t start.');
  const open = () => unsent.unsentForm<Profile>('p2', 'profile', { memoryOnly: ['tags'] });
  // Restoring is asynchronous. After this, tests can read the tab's changes at once.
  await open().whenRestored();
  return {
    ...unsent,
    ...work,
    open,
    // Releases the lock that carries the tab's number, as closing the tab would. Its memory and
    // the stored changes stay for a restart.
    end: () => mockLocks.delete(`unsent ${memory.get('unsent')}`),
    startAgain: () => startApp(memory),
  };
}

test('unsent text survives a restart, so the app doesn’t ask before it ends', async () => {
  const first = await startApp();
  first.open().change({ bio: 'Editor' }, stored);
  await wait(0);
  expect(first.endangeredWork()).toEqual([]);
  // `tags` is listed in `memoryOnly`, so this change is never written to storage and would be lost
  // with the tab. That is why it counts as endangered, unlike `bio`.
  first.open().change({ tags: ['secret'] }, stored);
  await wait(0);
  expect(first.endangeredWork()).toHaveLength(1);
  expect([...mockStored.values()].join()).not.toContain('secret');
  first.end();

  const next = await first.startAgain();
  expect(next.unsentTextOf('p2').snapshot()).toBe('Editor');
  // The form hasn't been on screen, so the user wouldn't understand a question about it.
  expect(next.hasUnsentForms('p2').snapshot()).toBe(false);
  next.open().show();
  expect(next.hasUnsentForms('p2').snapshot()).toBe(true);
  expect(await next.open().save(async () => {}, failure)).toBe(true);
  await wait(0);
  next.end();

  // Shows that the save also removed the stored copy, not just the one in memory.
  const last = await next.startAgain();
  expect(last.open().store.snapshot().changes).toEqual({});
});

const comeToForeground = async () => {
  for (const listener of mockListeners) listener(true);
  // Leaves the tabs time to look for changes that a closed tab has left.
  await wait(100);
};
const changesIn = (tabs: Awaited<ReturnType<typeof startApp>>[]) =>
  tabs.map((tab) => tab.open().store.snapshot().changes);

test('each tab has its own changes, and the next tab in use takes over those of a closed one', async () => {
  const one = await startApp();
  const two = await startApp();
  one.open().change({ bio: 'One' }, stored);
  await wait(0);
  const three = await startApp();
  await comeToForeground();
  // The first tab still holds its lock, so neither of the others may take its changes.
  expect(changesIn([two, three])).toEqual([{}, {}]);

  one.end();
  const four = await startApp();
  await comeToForeground();
  // The new tab has taken over the changes, and `two` must not get a second copy of them.
  expect(changesIn([four, two])).toEqual([{ bio: 'One' }, {}]);
  four.end();
  // This tab was open the whole time.
  two.open().show();
  await comeToForeground();
  expect(changesIn([two])).toEqual([{ bio: 'One' }]);
  two.open().discard();
  await wait(0);
  // The changes passed through three tabs. An empty storage shows that no tab left a copy behind.
  expect([...mockStored.keys()]).toEqual([]);
});

test('a tab that is opened again finds nothing if another tab has taken over its changes', async () => {
  const first = await startApp();
  first.open().change({ bio: 'Editor' }, stored);
  await wait(0);
  first.end();
  const other = await startApp();
  const back = await first.startAgain();
  // `back` has its old number again, but its changes now belong to `other`, which started while
  // the lock was free.
  expect(changesIn([back, other])).toEqual([{}, { bio: 'Editor' }]);
  other.end();
  // The restart shows that `other` also stored what it took over.
  expect(changesIn([await other.startAgain()])).toEqual([{ bio: 'Editor' }]);
});

test('changes that a second tab stored with an earlier version are found', async () => {
  const left = { changes: { bio: 'Editor' }, before: { bio: 'Writer' }, keptBy: 'u1', keptAt: Date.now() };
  // Written straight to storage, with the user, the record and the form on separate lines of the
  // key. No open tab holds these changes, so the next one to start finds them.
  mockStored.set('unsent:u1\np2\nprofile\n1', JSON.stringify(left));
  expect(changesIn([await startApp()])).toEqual([{ bio: 'Editor' }]);
});

test('a form is restored even if its name is a number, as for a speaker', async () => {
  // Makes `countTabs` report no earlier tabs, whichever tests ran before.
  mockTabs = 0;
  const first = await startApp();
  first.unsentForm('speakers', '1').change({ name: 'Asha' }, {});
  await wait(0);
  first.end();
  expect((await first.startAgain()).unsentTextOf('speakers').snapshot()).toBe('Asha');
});

test('after a restart of the browser, each tab finds its own changes', async () => {
  // The tabs start one after the other, as `mockMemory` can serve only one starting tab at a time.
  const [one, two] = [await startApp(), await startApp()];
  two.open().change({ bio: 'Two' }, stored);
  await wait(0);
  // Both locks are free before either tab returns. So `one` starts while the changes of `two` seem
  // abandoned, and must still leave them to `two`.
  for (const tab of [one, two]) tab.end();
  const back = [await one.startAgain(), await two.startAgain()];
  expect(changesIn(back)).toEqual([{}, { bio: 'Two' }]);
});

test('a save that was interrupted by a restart counts as done once the record has the changes', async () => {
  const first = await startApp();
  first.open().change({ bio: 'Editor' }, stored);
  // Never settles, like a request whose response is cut off by the restart.
  const sendWithoutResponse = jest.fn(() => new Promise(() => {}));
  void first.open().save(sendWithoutResponse, failure);
  await wait(0);
  first.end();

  const next = await first.startAgain();
  next.open().discardIfSaved(stored);
  // The record still has 'Writer', so the interrupted save can't count as done, and the changes
  // stay.
  expect(next.open().store.snapshot().changes).toEqual({ bio: 'Editor' });
  const send = jest.fn(() => Promise.reject(new TypeError('Failed to fetch')));
  await next.open().save(send, failure);
  // Both calls received the time of the first try.
  expect(sendWithoutResponse).toHaveBeenCalledWith({ bio: 'Editor' }, expect.any(Number));
  expect(send.mock.calls).toEqual(sendWithoutResponse.mock.calls);
  await wait(0);
  next.end();

  const last = await next.startAgain();
  // Now the record has the same text as the change, so there is nothing left to send.
  last.open().discardIfSaved({ ...stored, bio: 'Editor' });
  expect(last.open().store.snapshot().changes).toEqual({});
});

test('a form with `countsOnlyWhileShown` counts as unsent only while it is on screen', () => {
  const form = unsentForm<{ files: string[] }>('p3', 'files', {
    memoryOnly: ['files'],
    countsOnlyWhileShown: true,
  });
  form.change({ files: ['boat.jpg'] }, { files: [] });
  // The files are kept only in memory, which would normally count as endangered, but the form
  // isn't on screen yet.
  expect(endangeredWork()).toEqual([]);
  const hide = form.show();
  expect(endangeredWork()).toHaveLength(1);
  hide();
  // Hiding the form ends the warning, but doesn't discard the files.
  expect([endangeredWork(), form.store.snapshot().changes]).toEqual([[], { files: ['boat.jpg'] }]);
});
