/*
 * Defines the texts of the skills sheet and its drafts, with functions where a number or a name
 * goes into the sentence.
 */
import { defineCopy } from '@/i18n/copy';

export const getComposerSkillsCopy = defineCopy('composerSkills', {
  title: 'Skills',
  // The caller passes the limit, so the text can't disagree with it: 3 gives "Arm up to 3 for the
  // next message."
  hint: (count: number) => `Arm up to ${count} for the next message. They clear after you send.`,
  empty: 'None saved yet. Create one below — the assistant writes it from your brief.',
  create: 'Create a skill',
  createHint: 'Describe what you keep repeating and the assistant writes it',
  armed: (count: number) => `${count} armed`,
  waiting: 'Waiting for you',
  save: 'Save skill',
  discard: 'Discard',
  saveFailed: 'Could not save skill',
  discardFailed: 'Could not delete skill',
  review: 'Review',
  notInUse: 'Not in use yet — the assistant cannot reach it until you save it.',
  revises: (name: string) => `Changes ${name}, which keeps working until you save this.`,
  draftBadge: 'Draft',
  editBadge: 'Edit',
  back: 'Back',
});
