/*
 * Drains the queue of unsent versions as a save does, taking the next due one and marking it
 * saved, to check that waiting versions keep their document's order without holding up other
 * documents.
 */
import type { CanvasTab } from './canvasTabs';
import { createPendingVersions } from './pendingVersions';

const text = (id: string, code: string): CanvasTab => ({ id, type: 'markdown', title: id, code });

test('the versions of a document are sent in the order in which they were written', () => {
  const versions = createPendingVersions();
  const send = () => {
    const version = versions.nextDue();
    if (version) versions.markSaved(version.tab, version);
    return version?.tab.code;
  };
  const revised = text('list', 'revised');
  versions.addFromReply(text('list', 'delivered'), 'm1');
  expect(send()).toBe('delivered');

  // The second version with the same reason has to wait, and so has the user's edit of it.
  versions.addFromReply(revised, 'm2');
  versions.addEditedText(revised, text('list', 'mine'));
  versions.addEditedText(text('notes', 'a'), text('notes', 'another document'));
  const sent = [send(), send(), send()];
  expect(sent).toContain('another document');
  // No manual edit of `list` has been saved yet, so only its place behind `revised` holds `mine`
  // back.
  expect(sent).not.toContain('mine');
  // Lifts the wait but not the order.
  versions.makeAllDue();
  expect([send(), send(), send()]).toEqual(['revised', 'mine', undefined]);
});
