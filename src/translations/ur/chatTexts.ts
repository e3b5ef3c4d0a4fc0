/*
 * Maps English chat phrases to Urdu, covering errors, message labels, source kinds and progress
 * text for generated media. The English sentence is itself the property name, so its punctuation,
 * apostrophes and the single-character ellipsis are part of the key. Changing one character there
 * makes a different key, while the Urdu value can be reworded freely.
 */
import type { chatTexts } from '@/chat/chatTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  Attachment: 'اٹیچمنٹ',
  'Please review the attached files.': 'براہِ کرم منسلک فائلوں کا جائزہ لیں۔',
  "I'll choose": 'مجھے خود چننا ہے',
  'The turn could not finish.': 'جواب مکمل نہیں ہو سکا۔',
  "That didn't go through. Please try again.": 'یہ نہیں ہو سکا۔ دوبارہ کوشش کریں۔',
  "Couldn't reach the server.": 'سرور سے رابطہ نہیں ہو سکا۔',
  'New Chat': 'نئی چیٹ',
  'Failed to create chat': 'چیٹ نہیں بن سکی',
  Unknown: 'نامعلوم',
  'Something went wrong. Please try again or switch to a different model.':
    'کوئی خرابی ہو گئی۔ دوبارہ کوشش کریں یا کوئی اور ماڈل چنیں۔',
  'Generated image — open fullscreen': 'تیار کردہ تصویر — پوری اسکرین پر کھولیں',
  'Copy message': 'پیغام کاپی کریں',
  Queued: 'قطار میں',
  'In context': 'سیاق میں',
  Source: 'ماخذ',
  Document: 'دستاویز',
  Meeting: 'میٹنگ',
  'Your Documents': 'آپ کی دستاویزات',
  'Generating image…': 'تصویر بن رہی ہے…',
  'Generating video…': 'ویڈیو بن رہی ہے…',
  'Generating music…': 'موسیقی بن رہی ہے…',
} satisfies Translation<typeof chatTexts>;
