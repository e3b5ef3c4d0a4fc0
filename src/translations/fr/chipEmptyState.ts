/*
 * French text for the suggestion chips on an empty chat home.
 */
import type { getChipEmptyStateCopy } from '@/chat/home/chipEmptyState.copy';
import type { Translation } from '@/i18n/copy';

export default {
  word: { upcoming: 'À venir', inProgress: 'En cours', join: 'Rejoindre' },
  noun: { sources: 'sources' },
  label: { nextMeeting: 'votre prochaine réunion' },
  action: {
    // 'Budget' gives 'À suivre : Budget'.
    prepFor: (title) => `À suivre : ${title}`,
    // No-break spaces keep the guillemets attached to the title.
    resume: (title) => `Reprendre «\u00a0${title}\u00a0»`,
    // The article is fixed as 'les', so noun must be plural, like noun.sources.
    browse: (noun) => `Explorer les ${noun}`,
  },
  prompt: {
    // An empty when drops the ' du …' part; undefined would print as text.
    prepareMeeting: (title, when) =>
      `Aide-moi à préparer ma prochaine réunion «\u00a0${title}\u00a0»${when && ` du ${when}`}. Examine l’ordre du jour et les participants, puis donne-moi les points clés, des questions pertinentes et ce que je dois préparer.`,
  },
} satisfies Translation<typeof getChipEmptyStateCopy>;
