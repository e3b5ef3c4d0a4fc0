/*
 * Gives the wording for unsent work: two headings, for what may be lost and what stays on the
 * device, and a text per kind, where `satisfies` makes a missing kind a type error.
 */
import { defineCopy } from '@/i18n/copy';
import type { UnsentKind } from './unsentWork';

export const getUnsentWorkCopy = defineCopy('unsentWork', {
  mayBeLost: 'Not saved yet, and may be lost:',
  waitsHere: 'Waits on this device until you sign in here again:',
  kinds: {
    call: 'What was said in a voice call',
    canvas: 'Text in the canvas',
    dictation: 'What you have just dictated',
    form: 'Something you wrote or chose',
    message: 'A message that wasn’t sent',
    plan: 'Your changes to a plan',
    recording: 'A meeting recording',
    upload: 'Files that are still uploading',
  } satisfies Record<UnsentKind, string>,
});
