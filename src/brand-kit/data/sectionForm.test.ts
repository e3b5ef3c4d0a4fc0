/*
 * Plays an editor's typing, saving and leaving against a fake service whose requests end when the
 * test says so. `openEditor` records each change that is sent and keeps the callbacks of the
 * latest request, which `endSave` then settles. The tests use different context ids, because
 * unsaved changes outlive the form that made them.
 */
import type { ContextId } from '@/services/ids';
import { noteSignedInUser } from '@/services/session/userChange';
import type { BrandKitChange } from './brandKit';
import { openSectionForm } from './sectionForm';

const stored = { name: 'Harbour', description: '' };

function openEditor(id: string) {
  noteSignedInUser('u1');
  const sent: BrandKitChange[] = [];
  let running = { end: () => {}, fail: (_: Error) => {} };
  const send = (change: BrandKitChange) =>
    new Promise<void>((end, fail) => {
      sent.push(change);
      running = { end, fail };
    });
  const section = openSectionForm(id as ContextId, 'identity', stored);
  return {
    section,
    sent,
    type: (name: string) => section.edit((now) => ({ ...now, name })),
    flush: (isValid = true) => section.flush({ send, maySave: () => isValid }),
    async endSave(error?: Error) {
      if (error) running.fail(error);
      else running.end();
      // A timer runs after the pending promise callbacks, so the form has reacted to the result
      // before the test goes on.
      await new Promise((resolve) => setTimeout(resolve));
    },
  };
}

test('text that is typed during a save is saved right after it, and leaving waits for both saves', async () => {
  const { section, sent, type, flush, endSave } = openEditor('a');
  type('Harbour s');
  const leave = jest.fn();
  void flush().then(leave);
  type('Harbour sea');
  // This second flush meets the running save and has to wait. The list of sent changes below
  // proves that it doesn't send anything twice.
  void flush();
  expect(section.discard()).toBe(false);
  await endSave();
  expect(leave).not.toHaveBeenCalled();
  await endSave();
  expect(leave).toHaveBeenCalledWith(true);
  expect(sent).toMatchObject([
    { name: 'Harbour s', before: { name: 'Harbour' } },
    { name: 'Harbour sea', before: { name: 'Harbour s' } },
  ]);
});

test('unsaved changes stay, and appear in an editor that opens later', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { sent, type, flush, endSave } = openEditor('b');
  // An empty name isn't allowed to be saved here, so `flush` returns false without a request.
  type('');
  expect(await flush(false)).toBe(false);
  type('Sea');
  const saving = flush();
  await endSave(new Error('Refused'));
  expect(await saving).toBe(false);
  expect(sent).toHaveLength(1);

  const later = openEditor('b');
  expect(later.section.draft.snapshot()).toEqual({ name: 'Sea', description: '' });
  expect(later.section.discard()).toBe(true);
  // Nothing is left to save after the discard, so this succeeds without a request.
  expect(await later.flush()).toBe(true);
});
