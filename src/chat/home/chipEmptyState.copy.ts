/*
 * Holds labels and a meeting prompt for the home screen, with functions where a title, noun or
 * time is inserted.
 */
import { defineCopy } from '@/i18n/copy';

export const getChipEmptyStateCopy = defineCopy('chipEmptyState', {
  word: { upcoming: 'Upcoming', inProgress: 'In progress', join: 'Join' },
  noun: { sources: 'sources' },
  label: { nextMeeting: 'your next meeting' },
  action: {
    // With an empty title, `trim` removes the space after “for”.
    prepFor: (title: string) => `Prep for ${title}`.trim(),
    resume: (title: string) => `Resume “${title}”`,
    browse: (noun: string) => `Browse ${noun}`,
  },
  prompt: {
    // An empty `when` also leaves out the word “on”.
    prepareMeeting: (title: string, when: string) =>
      `Help me prepare for my upcoming meeting “${title}”${when && ` on ${when}`}. Review the agenda and attendees, then give me key talking points, smart questions, and what I should prepare.`,
  },
});
