/*
 * Holds Spanish labels for the meetings area, split into shared texts and the empty list message.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsCopy } from '@/meetings/meetings.copy';

/**
 * The "common" and "list" levels are part of the checked shape, so entries cannot be flattened.
 */
export default {
  common: {
    meetings: 'Reuniones',
    newMeeting: 'Nueva reunión',
    searchMeetings: 'Buscar reuniones…',
    all: 'Todo',
    renameMeeting: 'Renombrar reunión',
  },
  list: { noMeetingsYet: 'Aún no hay reuniones' },
} satisfies Translation<typeof getMeetingsCopy>;
