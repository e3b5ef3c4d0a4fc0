/*
 * Words the notification settings in Simplified Chinese, including unsaved changes and missing
 * device permission.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';

/**
 * The channel choices are worded as mutes: ticking a channel stops that category there, as
 * muteDescription explains.
 */
export default {
  unsaved: '有未保存的更改',
  pushFailed: '无法在此设备上设置推送通知',
  permissionDenied: '设备设置中已关闭 Marrowtide 的通知',
  openSettings: '打开设备设置',
  permissionFailed: '无法检查通知权限',
  unavailable: '无法加载你的通知设置',
  muteTitle: '按类别屏蔽',
  muteDescription: '勾选某个渠道后，将不再通过该渠道接收此类通知。',
  keepEditing: '继续编辑',
  discard: '放弃更改',
  done: '完成',
} satisfies Translation<typeof getNotificationPreferencesCopy>;
