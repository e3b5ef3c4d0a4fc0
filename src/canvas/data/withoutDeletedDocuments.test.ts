/*
 * Deletes ids from a canvas with three open tabs and a closed one, and checks which tab becomes
 * active and whether the canvas stays open.
 */
import { withoutDeletedDocuments } from './withoutDeletedDocuments';

const canvas = {
  tabs: [{ id: 'a' }, { id: 'b' }, { id: 'c' }],
  closedTabs: [{ id: 'd' }],
  activeTabId: 'c',
  isOpen: true,
  isMaximized: true,
};

test.each([
  ['nothing deleted', [], { ...canvas, deletedDocumentIds: undefined }],
  ['another tab', ['a', 'd'], { tabs: [{ id: 'b' }, { id: 'c' }], closedTabs: [], activeTabId: 'c' }],
  ['the active tab: the last one takes its place', ['c'], { activeTabId: 'b', deletedDocumentIds: ['c'] }],
  [
    'all open tabs: the closed ones keep the canvas open',
    ['a', 'b', 'c'],
    { activeTabId: null, isOpen: true },
  ],
  ['everything', ['a', 'b', 'c', 'd'], { activeTabId: null, isOpen: false, isMaximized: true }],
])('%s', (_, deletedIds, expected) => {
  // The canvas already remembers `old`, so the rows also show that new ids replace that list:
  // `['c']` gives `['c']`, and no ids give `undefined`.
  expect(withoutDeletedDocuments({ ...canvas, deletedDocumentIds: ['old'] }, deletedIds)).toMatchObject(
    expected,
  );
});
