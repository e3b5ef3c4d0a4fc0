/*
 * Words the calendar connection and automatic recording settings for meetings in Simplified
 * Chinese.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingSettingsCopy } from '@/meetings/calendar/meetingSettings.copy';

export default {
  title: '会议设置',
  calendarIntegration: '日历集成',
  connectGoogle: '连接 Google Calendar',
  autoRecord: '自动录制你的会议',
  connectMicrosoft: '连接 Microsoft Calendar',
  syncing: '正在同步日历…',
  // "Calendar" is part of the text, so the name is just the provider: 'Google' gives "已连接 Google
  // Calendar".
  connected: (name) => `已连接 ${name} Calendar`,
  autoRecordMeetings: '自动录制会议',
  disconnectTitle: '断开日历连接？',
  disconnectBody: '将停止同步你的日程。',
  cancel: '取消',
  disconnect: '断开连接',
  disconnecting: '正在断开…',
} satisfies Translation<typeof getMeetingSettingsCopy>;
