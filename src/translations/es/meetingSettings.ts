/*
 * Supplies the Spanish texts for connecting a calendar, recording meetings automatically and
 * confirming a disconnection.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingSettingsCopy } from '@/meetings/calendar/meetingSettings.copy';

export default {
  title: 'Ajustes de reuniones',
  calendarIntegration: 'Integración del calendario',
  connectGoogle: 'Conectar Google Calendar',
  autoRecord: 'Graba tus reuniones automáticamente',
  connectMicrosoft: 'Conectar Microsoft Calendar',
  syncing: 'Sincronizando el calendario…',
  // The word "Calendar" is already in the template, so the name must be the provider alone:
  // "Google" gives "Google Calendar conectado".
  connected: (name) => `${name} Calendar conectado`,
  autoRecordMeetings: 'Grabar reuniones automáticamente',
  disconnectTitle: '¿Desconectar el calendario?',
  disconnectBody: 'Tus eventos dejarán de sincronizarse.',
  cancel: 'Cancelar',
  disconnect: 'Desconectar',
  disconnecting: 'Desconectando…',
} satisfies Translation<typeof getMeetingSettingsCopy>;
