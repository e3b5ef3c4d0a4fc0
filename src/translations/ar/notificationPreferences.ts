/*
 * Words notification preferences in Arabic, keeping push setup, permission and loading failures
 * apart.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';

/**
 * permissionDenied says that notifications are off in the device settings, while permissionFailed
 * says that the permission could not be checked. In muteDescription, selecting a channel blocks
 * it, so the wording must not read as opting in.
 */
export default {
  unsaved: 'تغييرات غير محفوظة',
  pushFailed: 'تعذّر إعداد الإشعارات الفورية على هذا الجهاز',
  permissionDenied: 'إشعارات Marrowtide متوقفة في إعدادات جهازك',
  openSettings: 'فتح إعدادات الجهاز',
  permissionFailed: 'تعذّر التحقق من إذن الإشعارات',
  unavailable: 'تعذّر تحميل إعدادات إشعاراتك',
  muteTitle: 'الكتم حسب الفئة',
  muteDescription: 'حدّد قناة لمنع وصول تلك الفئة إليك عبرها.',
  keepEditing: 'متابعة التعديل',
  discard: 'تجاهل التغييرات',
  done: 'تم',
} satisfies Translation<typeof getNotificationPreferencesCopy>;
