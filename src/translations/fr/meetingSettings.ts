/*
 * French copy for linking a calendar, recording meetings automatically and confirming a
 * disconnection.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingSettingsCopy } from '@/meetings/calendar/meetingSettings.copy';

export default {
  title: 'Paramètres des réunions',
  calendarIntegration: 'Intégration de l’agenda',
  connectGoogle: 'Connecter Google Calendar',
  autoRecord: 'Enregistrez automatiquement vos réunions',
  connectMicrosoft: 'Connecter Microsoft Calendar',
  syncing: 'Synchronisation de l’agenda…',
  // The word "Calendar" is added here, so name is the provider alone: "Google" gives "Google
  // Calendar connecté", whereas "Google Calendar" would repeat the word.
  connected: (name) => `${name} Calendar connecté`,
  autoRecordMeetings: 'Enregistrer automatiquement les réunions',
  disconnectTitle: 'Déconnecter l’agenda ?',
  disconnectBody: 'Les événements de votre agenda ne seront plus synchronisés.',
  cancel: 'Annuler',
  disconnect: 'Déconnecter',
  disconnecting: 'Déconnexion…',
} satisfies Translation<typeof getMeetingSettingsCopy>;
