/*
 * Provides the Japanese copy for notification settings, covering push setup, permission problems
 * and unsaved changes.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';

/**
 * In the muting table a tick turns delivery off, and muteDescription says so; a rewording must not
 * reverse that meaning.
 */
export default {
  unsaved: '未保存の変更',
  pushFailed: 'このデバイスでプッシュ通知を設定できませんでした',
  permissionDenied: 'デバイスの設定でMarrowtideの通知がオフになっています',
  openSettings: 'デバイスの設定を開く',
  permissionFailed: '通知の許可を確認できませんでした',
  unavailable: '通知設定を読み込めませんでした',
  muteTitle: 'カテゴリ別にミュート',
  muteDescription: 'チェックした配信方法では、そのカテゴリの通知が届かなくなります。',
  keepEditing: '編集を続ける',
  discard: '変更を破棄',
  done: '完了',
} satisfies Translation<typeof getNotificationPreferencesCopy>;
