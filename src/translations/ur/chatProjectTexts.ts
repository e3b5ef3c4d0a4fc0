/*
 * Supplies the Urdu wording for the project list attached to a chat, keyed by the English source
 * text. The type imports are erased at build time, so satisfies checks the keys without adding any
 * runtime code.
 */
import type { Translation } from '@/i18n/copy';
import type { chatProjectTexts } from '@/projects/chatProjectTexts.copy';

export default {
  'Projects in this chat': 'اس چیٹ کے پروجیکٹس',
  Primary: 'بنیادی',
  'Untitled project': 'بلا عنوان پروجیکٹ',
  'Primary project · tap to open': 'بنیادی پروجیکٹ · کھولنے کے لیے ٹیپ کریں',
  'Tap to open': 'کھولنے کے لیے ٹیپ کریں',
  'Visit site': 'سائٹ دیکھیں',
  'Attach a project': 'پروجیکٹ منسلک کریں',
  'Manage projects': 'پروجیکٹس کا انتظام',
  'Primary, detach, files': 'بنیادی، الگ کرنا، فائلیں',
} satisfies Translation<typeof chatProjectTexts>;
