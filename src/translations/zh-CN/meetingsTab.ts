/*
 * Words the upcoming and past meeting lists in Simplified Chinese, with their empty states,
 * deletion and renewed transcription.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';

export default {
  upcoming: '即将开始',
  past: '已结束',
  failedToLoad: '加载会议失败。',
  deleteMeeting: '删除会议',
  // The quotation marks are added here, so the title is passed bare: '周会' gives "确定要删除“周会”吗？".
  deleteMeetingDescription: (title) => `确定要删除“${title}”吗？`,
  cancel: '取消',
  delete: '删除',
  error: '错误',
  failedToDelete: '删除会议失败。',
  retryTranscription: '重新转写？',
  // Asks about a new transcription, not a new recording, hence "重新转写".
  retryTranscriptionDescription: (title) => `重新转写“${title}”吗？`,
  retry: '重试',
  retryStarted: '已开始重试',
  retryFailed: '重试失败',
  failedToRetry: '重新转写失败。',
  noUpcomingMeetings: '没有即将开始的会议',
  upcomingDescription: '即将开始的日程会显示在这里。',
  connectCalendar: '连接日历',
  disconnectedCalendarDescription: '关联 Google Calendar，即可查看并自动录制即将开始的会议。',
  noMatchingMeetings: '没有匹配的会议',
  adjustSearch: '试试调整搜索词或筛选条件。',
  creationDisabled: '你的企业政策已禁止创建会议。',
} satisfies Translation<typeof getMeetingsTabCopy>;
