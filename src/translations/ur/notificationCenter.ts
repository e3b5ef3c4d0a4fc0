/*
 * Holds the Urdu wording for a notification inbox and its settings screen as one nested object.
 * Fixed labels are plain strings, while the time zone note and the minutes label are functions
 * that place a runtime value inside the sentence. The object is checked at compile time against a
 * type built from getNotificationCenterCopy, and since both imports are type-only, none of that
 * code is loaded at runtime.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';

/**
 * Only the values are translated; keys such as inApp or digest are identifiers and must keep their
 * spelling. The satisfies check at the end also gives zone and count their parameter types, so
 * they need no annotations here.
 */
export default {
  bell: { inbox: 'ان باکس', settings: 'اطلاعات کی ترتیبات' },
  list: {
    loading: 'لوڈ ہو رہا ہے',
    allCaughtUp: 'آپ سب کچھ دیکھ چکے ہیں',
    allCaughtUpDescription: 'سیاق کی اہم سرگرمی، میٹنگز اور مکمل شدہ کام یہاں نظر آئیں گے۔',
    markAllRead: 'سب کو پڑھا ہوا نشان زد کریں',
    tryAgain: 'دوبارہ کوشش کریں',
    filterNotifications: 'اطلاعات فلٹر کریں',
    filters: {
      all: 'سب',
      contexts: 'سیاق',
      meetings: 'میٹنگز',
      automations: 'خودکار عمل',
      account: 'اکاؤنٹ',
      social: 'سماجی',
    },
    lanes: {
      needsYou: { title: 'آپ کی توجہ درکار' },
      upcoming: { title: 'جلد آنے والی' },
      updates: { title: 'اپ ڈیٹس' },
    },
  },
  group: { markRead: 'پڑھی ہوئی نشان زد کریں', snooze: '1 گھنٹے بعد یاد دلائیں', archive: 'آرکائیو کریں' },
  settings: {
    push: { title: 'پش اطلاعات', description: 'آپ کے رجسٹرڈ آلات پر فوری نوعیت کی اپ ڈیٹس' },
    delivery: { title: 'ترسیل' },
    email: { title: 'ای میل' },
    emailModes: { off: 'بند', important: 'صرف اہم', digest: 'صرف خلاصہ', all: 'تمام متعلقہ اپ ڈیٹس' },
    quietHours: {
      title: 'خاموشی کے اوقات',
      description: 'غیر فوری پش اطلاعات اس وقت تک روکیں جب تک آپ تیار نہ ہوں۔',
    },
    useQuietHours: 'خاموشی کے اوقات استعمال کریں',
    from: 'آغاز',
    until: 'اختتام',
    // The zone text is inserted unchanged in mid-sentence, so it must already be in the form the
    // reader should see.
    timesUse: (zone) => `اوقات ${zone} کے مطابق ہیں`,
    meetings: { title: 'میٹنگز' },
    remindBefore: 'میٹنگ سے پہلے یاد دلائیں',
    // One form serves all counts because the Urdu word for minute does not change: 1 and 15 differ
    // only in the digits.
    minutes: (count) => `${count} منٹ`,
    summaryPush: {
      title: 'خلاصہ تیار ہونے کی اطلاع',
      description: 'میٹنگ کا تجزیہ تیار ہونے پر مجھے بتائیں',
    },
    workspaces: { title: 'ورک اسپیسز اور خودکار عمل' },
    contextDigest: { title: 'سیاق کی سرگرمی کا خلاصہ' },
    digestModes: { off: 'بند', daily: 'روزانہ', weekly: 'ہفتہ وار' },
    automations: { title: 'خودکار عمل کی تکمیل' },
    automationModes: { off: 'بند', inApp: 'ان باکس', push: 'پش', email: 'ای میل' },
    social: { title: 'سماجی سرگرمی' },
    socialModes: { off: 'بند', inApp: 'ان باکس', digest: 'خلاصہ' },
    saved: 'ترجیحات محفوظ ہو گئیں',
    saveFailed: 'ترجیحات محفوظ نہیں ہو سکیں',
  },
} satisfies Translation<typeof getNotificationCenterCopy>;
