/*
 * Translates live voice status and error sentences into Arabic, keyed by the English text.
 */
import type { Translation } from '@/i18n/copy';
import type { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';

/**
 * The ellipsis in 'Responding…' is a single character and the long GPT-Live key contains an em
 * dash; typing three dots or a hyphen instead would make a different key.
 */
export default {
  'End the active voice call first.': 'أنهِ المكالمة الصوتية الجارية أولًا.',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.':
    'يحتاج GPT-Live إلى إصدار أحدث من التطبيق، لذا تستخدم هذه المكالمة Gemini Live. حدّث من TestFlight، أو اختر Gemini Live في الإعدادات لإخفاء هذه الرسالة.',
  'Responding…': 'جارٍ الرد…',
  'Session lost': 'فُقدت الجلسة',
  'The live session dropped. Tap to reconnect.': 'انقطعت الجلسة المباشرة. اضغط لإعادة الاتصال.',
  'Voice Conversation': 'محادثة صوتية',
} satisfies Translation<typeof liveVoiceTexts>;
