/*
 * Supplies the Japanese copy for calendar connection and automatic recording, including the
 * disconnect confirmation.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingSettingsCopy } from '@/meetings/calendar/meetingSettings.copy';

export default {
  title: '会議の設定',
  calendarIntegration: 'カレンダー連携',
  connectGoogle: 'Google Calendarに接続',
  autoRecord: '会議を自動で録音します',
  connectMicrosoft: 'Microsoft Calendarに接続',
  syncing: 'カレンダーを同期中…',
  // The word Calendar is added here, so pass only the provider name: Google gives Google
  // Calendarに接続済み.
  connected: (name) => `${name} Calendarに接続済み`,
  autoRecordMeetings: '会議を自動で録音',
  disconnectTitle: 'カレンダーの接続を解除しますか？',
  disconnectBody: 'カレンダーの予定が同期されなくなります。',
  cancel: 'キャンセル',
  disconnect: '接続を解除',
  disconnecting: '接続を解除中…',
} satisfies Translation<typeof getMeetingSettingsCopy>;
