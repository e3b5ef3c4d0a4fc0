/*
 * Holds the Arabic texts around a chat: live voice, the agent's progress, connection errors,
 * counts and the connecting of apps. `ChatChromeCopy` is itself the type of the table, so nothing
 * is derived from the English copy here.
 */
import type { ChatChromeCopy } from '@/i18n/chatChrome.copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('ar');

export default {
  scrollToBottom: 'التمرير إلى الأسفل',
  liveVoice: 'الصوت المباشر',
  speaking: 'يتحدث…',
  muted: 'مكتوم',
  listening: 'يستمع…',
  openLiveVoice: 'فتح الصوت المباشر',
  muteMicrophone: 'كتم الميكروفون',
  unmuteMicrophone: 'إلغاء كتم الميكروفون',
  endVoiceSession: 'إنهاء الجلسة الصوتية',
  agentThinking: 'جارٍ التفكير',
  agentAnalyzing: 'جارٍ التحليل',
  agentPlanning: 'جارٍ التخطيط',
  agentResponding: 'جارٍ الرد',
  reconnectFailed: 'تعذّرت إعادة الاتصال. حاول مرة أخرى.',
  liveSessionExpired: 'انتهت الجلسة المباشرة. أعد الاتصال للمتابعة.',
  liveDevBuildRequired: 'يتطلب الوضع المباشر أحدث إصدار من التطبيق.',
  connectionLost: 'انقطع الاتصال. تحقق من شبكتك.',
  connectionFailed: 'تعذّر الاتصال. حاول مرة أخرى.',
  screenShareDevBuildRequired: 'تتطلب مشاركة الشاشة أحدث إصدار من التطبيق.',
  // The preposition “بـ” governs the noun, so 2 takes the genitive dual, “باستعلامين”. Before
  // digits the preposition is written with a joining stroke, as in “بحث بـ3 استعلامات”.
  searchedQueries: (count) =>
    plural(count, {
      one: `بحث باستعلام واحد`,
      two: `بحث باستعلامين`,
      few: `بحث بـ${count} استعلامات`,
      many: `بحث بـ${count} استعلامًا`,
      other: `بحث بـ${count} استعلام`,
    }),
  ragMetadataOnly: 'لم يجد الاسترجاع سوى البيانات الوصفية للمستند، وقد لا تعكس الإجابة المستند كاملًا.',
  // No preposition comes first, so 2 gives the nominative “مستندان”, unlike the dual in
  // `searchedQueries`.
  documents: (count) =>
    plural(count, {
      one: `مستند واحد`,
      two: `مستندان`,
      few: `${count} مستندات`,
      many: `${count} مستندًا`,
      other: `${count} مستند`,
    }),
  allMeetings: 'كل الاجتماعات',
  removeItem: (name) => `إزالة ${name}`,
  appConnected: (name) => `تم ربط ${name}`,
  integrationReady: 'يمكنك الآن استخدام هذا التكامل.',
  connectAccountHint: 'اضغط لربط حسابك.',
  done: 'تم',
  connect: 'ربط',
  returnAfterConnecting: 'بعد الربط، عد وقل «تم».',
} satisfies ChatChromeCopy;
