/*
 * Spanish wording for the suggestions in an empty chat, from short status words to a complete
 * prompt for preparing a meeting.
 */
import type { getChipEmptyStateCopy } from '@/chat/home/chipEmptyState.copy';
import type { Translation } from '@/i18n/copy';

export default {
  word: { upcoming: 'Próximas', inProgress: 'En curso', join: 'Unirse' },
  noun: { sources: 'fuentes' },
  label: { nextMeeting: 'tu próxima reunión' },
  action: {
    prepFor: (title) => `A continuación: ${title}`,
    resume: (title) => `Retomar “${title}”`,
    // The noun goes in without an article, so 'fuentes' gives 'Explorar fuentes'.
    browse: (noun) => `Explorar ${noun}`,
  },
  prompt: {
    // An empty when makes the && yield an empty string, which drops the date phrase; 'lunes' adds
    // ' del lunes' with its own leading space.
    prepareMeeting: (title, when) =>
      `Ayúdame a preparar mi próxima reunión “${title}”${when && ` del ${when}`}. Revisa la agenda y los asistentes, y dame los puntos clave, buenas preguntas y lo que debería preparar.`,
  },
} satisfies Translation<typeof getChipEmptyStateCopy>;
