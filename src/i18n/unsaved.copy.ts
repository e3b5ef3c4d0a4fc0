import { defineCopy } from './copy';

/** Asks the user before unsaved changes are discarded. */
export const getUnsavedCopy = defineCopy('unsaved', {
  question: 'Discard changes?',
  unsavedIn: (form: string) => `What you changed in “${form}” hasn’t been saved.`,
  keepEditing: 'Keep editing',
  discard: 'Discard',
});
