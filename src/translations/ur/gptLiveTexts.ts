/*
 * Translates GPT-Live voice errors and notices into Urdu, keyed by the full English sentence.
 * Several entries tell the reader what to do next, such as checking the chat, updating the app or
 * starting a new call, and that instruction has to survive any rewording. Product names including
 * Gemini Live and TestFlight stay in Latin script inside the Urdu sentences, so they match the
 * names readers meet elsewhere.
 */
import type { Translation } from '@/i18n/copy';
import type { gptLiveTexts } from '@/voice/gpt/gptLiveTexts.copy';

export default {
  'A voice command was rejected. Check the chat before relying on the answer.':
    'ایک صوتی حکم مسترد ہو گیا۔ جواب پر بھروسا کرنے سے پہلے چیٹ دیکھ لیں۔',
  'Camera input is available with Gemini Live.': 'کیمرا ان پٹ Gemini Live کے ساتھ دستیاب ہے۔',
  'Could not establish an audio connection.': 'آڈیو رابطہ قائم نہیں ہو سکا۔',
  'Could not negotiate the voice connection.': 'صوتی رابطہ طے نہیں ہو سکا۔',
  'Could not send text to voice.': 'صوتی گفتگو میں متن نہیں بھیجا جا سکا۔',
  'Could not send the voice update.': 'صوتی اپ ڈیٹ نہیں بھیجی جا سکی۔',
  'Could not start GPT-Live.': 'GPT-Live شروع نہیں ہو سکا۔',
  'Could not update voice sources.': 'صوتی گفتگو کے مآخذ اپ ڈیٹ نہیں ہو سکے۔',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.':
    'GPT-Live کو ایپ کا نیا ورژن درکار ہے۔ TestFlight سے اپ ڈیٹ کریں، یا ترتیبات میں Gemini Live چنیں۔',
  'Lookup sources': 'تلاش کے مآخذ',
  'Screen sharing is available with Gemini Live.': 'اسکرین شیئرنگ Gemini Live کے ساتھ دستیاب ہے۔',
  'Voice connection lost. Start a new call to continue.':
    'صوتی رابطہ ٹوٹ گیا۔ جاری رکھنے کے لیے نئی کال شروع کریں۔',
  'Voice failed.': 'صوتی گفتگو ناکام رہی۔',
} satisfies Translation<typeof gptLiveTexts>;
