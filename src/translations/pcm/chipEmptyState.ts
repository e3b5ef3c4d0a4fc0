/*
 * Nigerian Pidgin building blocks for the suggestions on an empty chat screen, from single words
 * up to a full prompt.
 */
import type { getChipEmptyStateCopy } from '@/chat/home/chipEmptyState.copy';
import type { Translation } from '@/i18n/copy';

export default {
  word: { upcoming: 'Wey dey come', inProgress: 'E dey go on', join: 'Join' },
  noun: { sources: 'sources' },
  label: { nextMeeting: 'your next meeting' },
  action: {
    // The trim drops the trailing space left by an empty title, giving “Prepare for”.
    prepFor: (title) => `Prepare for ${title}`.trim(),
    // An empty title would leave bare quotation marks here.
    resume: (title) => `Continue “${title}”`,
    // The noun is expected in its final form, as in “Look sources”.
    browse: (noun) => `Look ${noun}`,
  },
  prompt: {
    // An empty when adds nothing after “wey dey come”; “Monday” adds “ on Monday”, leading space
    // included.
    prepareMeeting: (title, when) =>
      `Help me prepare for my meeting “${title}” wey dey come${when && ` on ${when}`}. Check the agenda and the people wey go attend, then give me the main points to talk, better questions to ask, and wetin I suppose prepare.`,
  },
} satisfies Translation<typeof getChipEmptyStateCopy>;
