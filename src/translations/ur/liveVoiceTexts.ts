/*
 * Translates live voice call states and warnings into Urdu under their English phrases. The
 * rebuilt-app notice says which service the call is using and how to hide the message, so both
 * parts matter when it is reworded.
 */
import type { Translation } from '@/i18n/copy';
import type { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';

export default {
  'End the active voice call first.': 'پہلے جاری صوتی کال ختم کریں۔',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.':
    'GPT-Live کو ایپ کا نیا بلڈ درکار ہے، اس لیے یہ کال Gemini Live پر ہے۔ TestFlight سے اپ ڈیٹ کریں، یا یہ پیغام چھپانے کے لیے ترتیبات میں Gemini Live چنیں۔',
  'Responding…': 'جواب دے رہا ہے…',
  'Session lost': 'سیشن ٹوٹ گیا',
  'The live session dropped. Tap to reconnect.': 'لائیو سیشن منقطع ہو گیا۔ دوبارہ رابطے کے لیے ٹیپ کریں۔',
  'Voice Conversation': 'صوتی گفتگو',
} satisfies Translation<typeof liveVoiceTexts>;
