/*
 * Words the meetings tab in Japanese: upcoming and past lists, deletion, transcription retries and
 * empty states. Confirmation texts that name a meeting are functions of its title.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';

export default {
  upcoming: '予定',
  past: '過去',
  failedToLoad: '会議を読み込めませんでした。',
  deleteMeeting: '会議を削除',
  // Quoting the title in 「」 shows which meeting the deletion applies to.
  deleteMeetingDescription: (title) => `「${title}」を削除してもよろしいですか？`,
  cancel: 'キャンセル',
  delete: '削除',
  error: 'エラー',
  failedToDelete: '会議を削除できませんでした。',
  retryTranscription: '文字起こしを再試行しますか？',
  // Asks about the named meeting, while retryTranscription above is the general form without a
  // title.
  retryTranscriptionDescription: (title) => `「${title}」の文字起こしを再試行しますか？`,
  retry: '再試行',
  retryStarted: '再試行を開始しました',
  retryFailed: '再試行に失敗しました',
  failedToRetry: '文字起こしを再試行できませんでした。',
  noUpcomingMeetings: '予定されている会議はありません',
  upcomingDescription: 'カレンダーの今後の予定がここに表示されます。',
  connectCalendar: 'カレンダーに接続',
  disconnectedCalendarDescription: 'Google Calendarと連携すると、今後の会議を確認して自動で録音できます。',
  noMatchingMeetings: '一致する会議はありません',
  adjustSearch: '検索語句やフィルタを変えてみてください。',
  creationDisabled: '組織のポリシーにより、会議の作成は無効になっています。',
} satisfies Translation<typeof getMeetingsTabCopy>;
