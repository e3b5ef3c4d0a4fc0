/*
 * Texts for the composer's details, such as its attached sources.
 */
import { defineCopy } from '@/i18n/copy';

export const getComposerDetailCopy = defineCopy('composerDetail', {
  sources: 'Attached sources',
  tasks: 'Tasks',
  more: 'View all',
});
