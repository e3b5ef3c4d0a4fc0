/*
 * Tests when the marks of running requests and the edited title are cleared in the drawer's store:
 * after overlapping requests of one kind, and when the drawer closes.
 */
import { patch } from '@/services/watchStores';
import { createDrawerStore, endTitleEditing, isBusy, resetAfterClosing, whileMarked } from './drawerState';

/**
 * Never settles, so its mark can't be cleared by the end of the request.
 */
const endless = new Promise(() => {});

test('the end of a request doesn’t affect the marker or the editor if another chat has them now', async () => {
  const drawer = createDrawerStore();
  const first = whileMarked(drawer, 'renaming', 'first', Promise.resolve());
  patch(drawer, { editedId: 'second' });
  void whileMarked(drawer, 'renaming', 'second', endless);
  // This promise includes the cleanup in `whileMarked`, which must find the second chat's id and
  // leave it.
  await first;
  endTitleEditing(drawer, 'first');
  expect(drawer.snapshot()).toMatchObject({ renaming: 'second', editedId: 'second' });
});

test('closing ends an edit and resets busy rows, except for one that is being removed from its folder', () => {
  const drawer = createDrawerStore();
  patch(drawer, { editedId: 'edited' });
  void whileMarked(drawer, 'starring', 'starred', endless);
  void whileMarked(drawer, 'unfiling', 'unfiled', endless);
  resetAfterClosing(drawer);
  const state = drawer.snapshot();
  expect([state.editedId, isBusy(state, 'starred'), isBusy(state, 'unfiled')]).toEqual([null, false, true]);
});
