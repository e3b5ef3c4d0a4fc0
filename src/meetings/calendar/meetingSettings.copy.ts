/*
 * Defines the texts for connecting and disconnecting a calendar and for recording meetings
 * automatically, under the key `meetingSettings`.
 */
import { defineCopy } from '@/i18n/copy';

export const getMeetingSettingsCopy = defineCopy('meetingSettings', {
  title: 'Meeting settings',
  calendarIntegration: 'Calendar integration',
  connectGoogle: 'Connect Google Calendar',
  autoRecord: 'Automatically record your meetings',
  connectMicrosoft: 'Connect Microsoft Calendar',
  linkOnPhone: 'Connect your calendar in the Marrowtide app on your phone. It then shows here as well.',
  syncing: 'Syncing calendar…',
  // Takes the provider's name without the word "Calendar", which the text adds: "Google" gives
  // "Google Calendar connected".
  connected: (name: string) => `${name} Calendar connected`,
  autoRecordMeetings: 'Automatically record meetings',
  disconnectTitle: 'Disconnect calendar?',
  disconnectBody: 'This will stop syncing your calendar events.',
  cancel: 'Cancel',
  disconnect: 'Disconnect',
  disconnecting: 'Disconnecting…',
});
