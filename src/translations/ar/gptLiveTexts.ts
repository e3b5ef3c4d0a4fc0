/*
 * Maps English GPT-Live voice messages to Arabic, using the full English sentence as the key.
 */
import type { Translation } from '@/i18n/copy';
import type { gptLiveTexts } from '@/voice/gpt/gptLiveTexts.copy';

/**
 * A key has to be spelled exactly as in gptLiveTexts, final full stop included, because it is what
 * links the two languages; the Arabic value can be reworded freely. Names such as GPT-Live, Gemini
 * Live and TestFlight stay in Latin script inside the values.
 */
export default {
  'A voice command was rejected. Check the chat before relying on the answer.':
    'رُفض أمر صوتي. راجع الدردشة قبل الاعتماد على الإجابة.',
  'Camera input is available with Gemini Live.': 'إدخال الكاميرا متاح مع Gemini Live.',
  'Could not establish an audio connection.': 'تعذّر إنشاء اتصال صوتي.',
  'Could not negotiate the voice connection.': 'تعذّرت تهيئة الاتصال الصوتي.',
  'Could not send text to voice.': 'تعذّر إرسال النص إلى المحادثة الصوتية.',
  'Could not send the voice update.': 'تعذّر إرسال التحديث الصوتي.',
  'Could not start GPT-Live.': 'تعذّر بدء GPT-Live.',
  'Could not update voice sources.': 'تعذّر تحديث مصادر المحادثة الصوتية.',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.':
    'يحتاج GPT-Live إلى إصدار أحدث من التطبيق. حدّث من TestFlight، أو انتقل إلى Gemini Live في الإعدادات.',
  'Lookup sources': 'مصادر البحث',
  'Screen sharing is available with Gemini Live.': 'مشاركة الشاشة متاحة مع Gemini Live.',
  'Voice connection lost. Start a new call to continue.': 'انقطع الاتصال الصوتي. ابدأ مكالمة جديدة للمتابعة.',
  'Voice failed.': 'فشلت المحادثة الصوتية.',
} satisfies Translation<typeof gptLiveTexts>;
