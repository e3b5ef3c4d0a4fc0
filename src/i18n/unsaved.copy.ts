import { defineCopy } from './copy';

/** What is said before something written is thrown away. */
export const getUnsavedCopy = defineCopy('unsaved', {
  question: 'Discard changes?',
  keepEditing: 'Keep editing',
  discard: 'Discard',
});
