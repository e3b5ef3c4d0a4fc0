import { registerHost } from './alerts';
import { busySnapshot } from './busyStore';
import { keptRecords } from './kept';
import { noteSignedInUser } from './session/userChange';
import { wait } from './timing';
import { discardUnsentOf, unsentForm, unsentOf, unsentTextOf } from './unsent';
import { endangeredWork } from './unsentWork';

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
beforeEach(() => {
  alerts.length = messages.length = 0;
  noteSignedInUser('u1');
  discardUnsentOf('p1');
});

const open = () => unsentForm<Profile>('p1', 'profile');
const failure = () => 'Not saved';

test('what was written for a record can be read without its forms', () => {
  open().change({ bio: 'Editor', tags: ['a', 'b'] }, stored);
  expect(unsentTextOf('p1').snapshot()).toBe('Editor\n\na\n\nb');
  expect([unsentTextOf('p2').snapshot(), unsentTextOf('p1', 'file').snapshot()]).toEqual(['', '']);
  expect(unsentTextOf('p1', 'profile').snapshot()).toContain('Editor');
});

test('a form finds what it left, and sends only what was changed', async () => {
  open().change({ name: 'Asha K.', bio: 'Editor', tags: ['a'] }, stored);
  open().change({ bio: 'Writer' }, stored);
  expect(busySnapshot().composing).toBe(true);

  const sent: unknown[] = [];
  const isSaved = await open().save(async (changes) => sent.push(changes), failure);
  expect(isSaved).toBe(true);
  expect(sent).toEqual([{ name: 'Asha K.' }]);
  expect(unsentOf('p1').snapshot()).toBe(false);
  expect(busySnapshot().composing).toBe(false);
});

test('what is written while a save runs stays, also when it is the stored text again', async () => {
  open().change({ name: 'B', bio: 'C' }, stored);
  let end = () => {};
  const save = open().save(() => new Promise<void>((resolve) => (end = resolve)), failure);
  expect(await open().save(async () => {}, failure)).toBe(false);
  open().change({ name: 'Asha' }, stored);
  end();
  expect(await save).toBe(true);
  expect(open().store.snapshot()).toEqual({
    changes: { name: 'Asha' },
    before: { name: 'B' },
    status: 'edited',
  });
});

test('a record that is sent whole keeps what others have changed since, also after a failure', async () => {
  open().change({ bio: 'Editor', tags: ['a', 'mine'] }, stored);
  const latest = async () => ({ name: 'Asha K.', bio: 'Poet', tags: ['theirs'] });
  const whole = { name: 'Asha K.', bio: 'Editor', tags: ['mine', 'theirs'] };
  const sent: Profile[] = [];
  const send = async (profile: Profile) => {
    if (sent.push(profile) === 1) throw new Error('503');
  };
  expect(await open().save(send, failure, { latest })).toBe(false);
  expect(open().store.snapshot().changes).toEqual({ bio: 'Editor', tags: ['mine', 'theirs'] });
  expect(await open().save(send, failure, { latest })).toBe(true);
  expect(sent).toEqual([whole, whole]);
});

test.each([true, false])(
  'a failed save keeps the text, and tells it (form on screen: %p)',
  async (isShown) => {
    open().change({ name: 'B' }, stored);
    const hide = isShown ? open().show() : () => {};
    await open().save(() => Promise.reject(new Error('503')), failure);
    hide();
    expect(open().store.snapshot()).toMatchObject({ changes: { name: 'B' }, status: 'failed' });
    expect(alerts).toEqual(isShown ? [] : ['Not saved']);
  },
);

test('nobody is asked to try again where the record is gone', async () => {
  open().change({ name: 'B' }, stored);
  const send = () => Promise.reject({ httpStatus: 404 });
  const ask = () => ({ title: 'Error', message: 'Please try again.' });
  await open().save(send, ask, { isShownInForm: false });
  expect(alerts).toEqual(['Error']);
  expect(messages).toEqual(['It may have been deleted.']);
});

test('the next user sees nothing of it; its own user finds it again', () => {
  open().change({ name: 'B' }, stored);
  noteSignedInUser('u2');
  expect([open().store.snapshot().changes, unsentOf('p1').snapshot()]).toEqual([{}, false]);
  noteSignedInUser('u1');
  expect(open().store.snapshot().changes).toEqual({ name: 'B' });
});

test('a form that the device keeps is found after a restart, which needs no question', async () => {
  const record = keptRecords('unsent:', { days: 30 }).at('u1\np2\nprofile');
  await record.write({ changes: { name: 'B' }, before: { name: 'Asha' } });
  const form = unsentForm<Profile>('p2', 'profile', { isKept: true });
  form.change({ bio: 'Editor' }, stored);
  await record.read();
  expect(form.store.snapshot().changes).toEqual({ name: 'B', bio: 'Editor' });
  expect(endangeredWork()).toEqual([]);

  expect(await record.read()).toMatchObject({ changes: { name: 'B', bio: 'Editor' } });
  form.discard();
  await wait(0);
  expect(await record.read()).toBeNull();
});

test('a form whose choices are soon made again is asked about only while it is on screen', () => {
  const form = unsentForm<{ files: string[] }>('p3', 'files', { asksWhileShown: true });
  form.change({ files: ['boat.jpg'] }, { files: [] });
  expect(endangeredWork()).toEqual([]);
  const hide = form.show();
  expect(endangeredWork()).toHaveLength(1);
  hide();
  expect([endangeredWork(), form.store.snapshot().changes]).toEqual([[], { files: ['boat.jpg'] }]);
});
