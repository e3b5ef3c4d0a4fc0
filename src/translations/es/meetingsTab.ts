/*
 * Provides the Spanish texts for a meetings list: upcoming and past sections, deletion,
 * transcription retries, calendar connection and empty states. The two confirmation descriptions
 * are functions because they quote the meeting's title; the rest are fixed strings.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';

export default {
  upcoming: 'Próximas',
  past: 'Pasadas',
  failedToLoad: 'No se pudieron cargar las reuniones.',
  deleteMeeting: 'Eliminar reunión',
  // The title is inserted unchanged between curly quotes: "Ventas" gives "¿Seguro que quieres
  // eliminar “Ventas”?". A null title would print as the word "null".
  deleteMeetingDescription: (title) => `¿Seguro que quieres eliminar “${title}”?`,
  cancel: 'Cancelar',
  delete: 'Eliminar',
  error: 'Error',
  failedToDelete: 'No se pudo eliminar la reunión.',
  retryTranscription: '¿Reintentar la transcripción?',
  // Goes with the retryTranscription heading and repeats the question with the title, so the user
  // sees which meeting is affected.
  retryTranscriptionDescription: (title) => `¿Reintentar la transcripción de “${title}”?`,
  retry: 'Reintentar',
  retryStarted: 'Reintento iniciado',
  retryFailed: 'El reintento falló',
  failedToRetry: 'No se pudo reintentar la transcripción.',
  noUpcomingMeetings: 'No hay próximas reuniones',
  upcomingDescription: 'Aquí aparecerán los próximos eventos de tu calendario.',
  connectCalendar: 'Conectar calendario',
  disconnectedCalendarDescription:
    'Vincula Google Calendar para ver tus próximas reuniones y grabarlas automáticamente.',
  noMatchingMeetings: 'Ninguna reunión coincide',
  adjustSearch: 'Prueba a cambiar la búsqueda o los filtros.',
  creationDisabled: 'La política de tu empresa ha desactivado la creación de reuniones.',
} satisfies Translation<typeof getMeetingsTabCopy>;
