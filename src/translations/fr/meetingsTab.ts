/*
 * French copy for the meetings tab: upcoming and past lists, deletion, transcription retries and
 * calendar connection. Only the two confirmation questions take a value, the meeting title.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';

/**
 * "Passées" is feminine plural to agree with "réunions". retryFailed is a short heading-like text,
 * while failedToRetry is a full sentence.
 */
export default {
  upcoming: 'À venir',
  past: 'Passées',
  failedToLoad: 'Impossible de charger les réunions.',
  deleteMeeting: 'Supprimer la réunion',
  // The title is quoted unchanged, with no-break spaces inside the marks: "Point hebdo" gives
  // "Voulez-vous vraiment supprimer « Point hebdo » ?".
  deleteMeetingDescription: (title) => `Voulez-vous vraiment supprimer «\u00a0${title}\u00a0» ?`,
  cancel: 'Annuler',
  delete: 'Supprimer',
  error: 'Erreur',
  failedToDelete: 'Impossible de supprimer la réunion.',
  retryTranscription: 'Relancer la transcription ?',
  // Names the meeting, which the fixed retryTranscription text does not.
  retryTranscriptionDescription: (title) => `Relancer la transcription de «\u00a0${title}\u00a0» ?`,
  retry: 'Réessayer',
  retryStarted: 'Nouvel essai lancé',
  retryFailed: 'Échec du nouvel essai',
  failedToRetry: 'Impossible de relancer la transcription.',
  noUpcomingMeetings: 'Aucune réunion à venir',
  upcomingDescription: 'Les prochains événements de votre agenda apparaîtront ici.',
  connectCalendar: 'Connecter un agenda',
  disconnectedCalendarDescription:
    'Associez Google Calendar pour voir vos prochaines réunions et les enregistrer automatiquement.',
  noMatchingMeetings: 'Aucune réunion correspondante',
  adjustSearch: 'Essayez de modifier la recherche ou les filtres.',
  creationDisabled: 'La création de réunions est désactivée par la politique de votre entreprise.',
} satisfies Translation<typeof getMeetingsTabCopy>;
