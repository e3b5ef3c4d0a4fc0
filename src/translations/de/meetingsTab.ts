/*
 * Provides German texts for a tab of upcoming and past meetings, including deletion, repeated
 * transcription, calendar connection and empty results. The two confirmation questions are
 * functions that quote the meeting title.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';

export default {
  upcoming: 'Anstehend',
  past: 'Vergangen',
  failedToLoad: 'Die Meetings konnten nicht geladen werden.',
  deleteMeeting: 'Meeting löschen',
  // The title goes in as given, so an empty one would leave bare quotation marks: "Teamrunde"
  // gives "Möchtest du „Teamrunde“ wirklich löschen?".
  deleteMeetingDescription: (title) => `Möchtest du „${title}“ wirklich löschen?`,
  cancel: 'Abbrechen',
  delete: 'Löschen',
  error: 'Fehler',
  failedToDelete: 'Das Meeting konnte nicht gelöscht werden.',
  retryTranscription: 'Transkription wiederholen?',
  // Quotes the title the same way, which keeps a title of several words apart from the verb that
  // follows it.
  retryTranscriptionDescription: (title) => `Transkription von „${title}“ wiederholen?`,
  retry: 'Wiederholen',
  retryStarted: 'Neuer Versuch gestartet',
  retryFailed: 'Neuer Versuch fehlgeschlagen',
  failedToRetry: 'Die Transkription konnte nicht wiederholt werden.',
  noUpcomingMeetings: 'Keine anstehenden Meetings',
  upcomingDescription: 'Deine anstehenden Termine erscheinen hier.',
  connectCalendar: 'Kalender verbinden',
  disconnectedCalendarDescription:
    'Verknüpfe Google Calendar, um anstehende Meetings zu sehen und automatisch aufzunehmen.',
  noMatchingMeetings: 'Keine passenden Meetings',
  adjustSearch: 'Passe deine Suche oder die Filter an.',
  creationDisabled: 'Das Erstellen von Meetings ist durch die Richtlinie deines Unternehmens deaktiviert.',
} satisfies Translation<typeof getMeetingsTabCopy>;
