import { defineCopy } from './copy';

/** What is said before something written is thrown away. */
export const getUnsavedCopy = defineCopy('unsaved', {
  question: 'Discard changes?',
  unsavedIn: (form: string) => `What you changed in “${form}” hasn’t been saved.`,
  keepEditing: 'Keep editing',
  discard: 'Discard',
});
