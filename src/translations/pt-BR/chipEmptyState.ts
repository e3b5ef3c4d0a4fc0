/*
 * Brazilian Portuguese texts for the suggestion chips on an empty chat, plus the longer prompt
 * that asks for meeting preparation.
 */
import type { getChipEmptyStateCopy } from '@/chat/home/chipEmptyState.copy';
import type { Translation } from '@/i18n/copy';

export default {
  word: { upcoming: 'Próximas', inProgress: 'Em andamento', join: 'Participar' },
  noun: { sources: 'fontes' },
  label: { nextMeeting: 'sua próxima reunião' },
  action: {
    // "Planejamento" gives "A seguir: Planejamento".
    prepFor: (title) => `A seguir: ${title}`,
    resume: (title) => `Retomar “${title}”`,
    // The noun follows the verb directly, without an article, so "fontes" gives "Explorar fontes".
    browse: (noun) => `Explorar ${noun}`,
  },
  prompt: {
    // An empty string for when removes the time phrase, because the && then yields that empty
    // string; "10h" adds " em 10h" after the title. Pass an empty string rather than undefined,
    // which a template would print as a word.
    prepareMeeting: (title, when) =>
      `Ajude-me a preparar minha próxima reunião “${title}”${when && ` em ${when}`}. Analise a pauta e os participantes e me diga os pontos principais, boas perguntas e o que devo preparar.`,
  },
} satisfies Translation<typeof getChipEmptyStateCopy>;
