/*
 * German pieces for the suggestions of an empty chat: short words and nouns, action labels built
 * around a title, and a full prompt for preparing a meeting.
 */
import type { getChipEmptyStateCopy } from '@/chat/home/chipEmptyState.copy';
import type { Translation } from '@/i18n/copy';

export default {
  word: { upcoming: 'Anstehend', inProgress: 'Läuft', join: 'Teilnehmen' },
  noun: { sources: 'Quellen' },
  label: { nextMeeting: 'dein nächstes Meeting' },
  action: {
    // The colon lets a title of any gender follow unchanged.
    prepFor: (title) => `Als Nächstes: ${title}`,
    // Quotation marks set the title apart from the verb, which German puts last.
    resume: (title) => `„${title}“ fortsetzen`,
    // Passing the noun "Quellen" gives "Quellen entdecken".
    browse: (noun) => `${noun} entdecken`,
  },
  prompt: {
    // An empty when short-circuits and adds nothing; otherwise it is joined with its own leading
    // space, so "Montag" gives "… am Montag vorzubereiten".
    prepareMeeting: (title, when) =>
      `Hilf mir, mein anstehendes Meeting „${title}“${when && ` am ${when}`} vorzubereiten. Sieh dir Agenda und Teilnehmende an und nenne mir die wichtigsten Punkte, kluge Fragen und was ich vorbereiten sollte.`,
  },
} satisfies Translation<typeof getChipEmptyStateCopy>;
