/*
 * Brazilian Portuguese copy for connecting a calendar, recording meetings automatically and
 * confirming a disconnect.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingSettingsCopy } from '@/meetings/calendar/meetingSettings.copy';

export default {
  title: 'Configurações de reuniões',
  calendarIntegration: 'Integração com a agenda',
  connectGoogle: 'Conectar o Google Calendar',
  autoRecord: 'Grave suas reuniões automaticamente',
  connectMicrosoft: 'Conectar o Microsoft Calendar',
  syncing: 'Sincronizando a agenda…',
  // The word Calendar is added here, so name must be the provider alone: 'Google' gives "Google
  // Calendar conectado", whereas 'Google Calendar' would repeat the word.
  connected: (name) => `${name} Calendar conectado`,
  autoRecordMeetings: 'Gravar reuniões automaticamente',
  disconnectTitle: 'Desconectar a agenda?',
  disconnectBody: 'Os eventos da sua agenda deixarão de ser sincronizados.',
  cancel: 'Cancelar',
  disconnect: 'Desconectar',
  disconnecting: 'Desconectando…',
} satisfies Translation<typeof getMeetingSettingsCopy>;
