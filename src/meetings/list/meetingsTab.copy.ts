/*
 * Defines the tab's texts under the name 'meetingsTab': plain strings, and functions for the two
 * questions that quote a meeting's title.
 */
import { defineCopy } from '@/i18n/copy';

/** Texts that only the tab uses. */
export const getMeetingsTabCopy = defineCopy('meetingsTab', {
  upcoming: 'Upcoming',
  past: 'Past',
  failedToLoad: 'Failed to load meetings.',
  deleteMeeting: 'Delete Meeting',
  // The quotation marks belong to this text, so the caller passes the bare title.
  deleteMeetingDescription: (title: string) => `Are you sure you want to delete “${title}”?`,
  cancel: 'Cancel',
  delete: 'Delete',
  error: 'Error',
  failedToDelete: 'Failed to delete meeting.',
  retryTranscription: 'Retry transcription?',
  // The title is inserted as it is. An empty one would leave a bare pair of quotation marks in the
  // question.
  retryTranscriptionDescription: (title: string) => `Retry transcription for “${title}”?`,
  retry: 'Retry',
  retryStarted: 'Retry started',
  retryFailed: 'Retry failed',
  failedToRetry: 'Failed to retry transcription.',
  noUpcomingMeetings: 'No upcoming meetings',
  upcomingDescription: 'Your upcoming calendar events will appear here.',
  connectCalendar: 'Connect Calendar',
  disconnectedCalendarDescription: 'Link Google Calendar to see upcoming meetings and auto-record them.',
  noMatchingMeetings: 'No matching meetings',
  adjustSearch: 'Try adjusting your search or filters.',
  creationDisabled: 'Meeting creation is disabled by your enterprise policy.',
});
