/*
 * Describes the effort levels in Urdu, from cheap, fast models to the most powerful ones. labels
 * and hints share the same four keys, whereas notice has announcement text for quality and
 * balanced only, plus its two buttons. The quality notice repeats the Urdu word from
 * labels.quality inside quotes, so renaming that level means editing both.
 */
import type { Translation } from '@/i18n/copy';
import type { getEffortCopy } from '@/models/effort/effort.copy';

export default {
  title: 'محنت',
  subtitle: 'ہر جواب پر کتنی محنت ہو؟',
  labels: { savings: 'بچت', balanced: 'متوازن', quality: 'معیار', custom: 'حسبِ منشا' },
  hints: {
    savings: 'ہلکے، تیز ماڈلز جو سب سے کم خرچ کرتے ہیں',
    balanced: 'روزمرہ کام کے لیے قابل ماڈلز',
    quality: 'مشکل ترین کاموں کے لیے طاقتور ترین ماڈلز',
    custom: 'وہ ماڈلز جو آپ خود چنیں',
  },
  notice: {
    quality: {
      title: 'محنت کا درجہ ”معیار“ فعال ہے',
      body: 'جوابات طاقتور ترین ماڈلز سے آتے ہیں۔ ان میں زیادہ وقت لگتا ہے اور آپ کا کوٹا زیادہ خرچ ہوتا ہے۔',
    },
    balanced: {
      title: 'متوازن محنت فعال ہے',
      body: 'روزمرہ کے ماڈلز جواب دیتے ہیں، اور ضرورت پڑنے پر زیادہ طاقتور ماڈل کام سنبھالتا ہے۔',
    },
    gotIt: 'ٹھیک ہے',
    dismiss: 'اطلاع بند کریں',
  },
  routes: { count: (count) => `${count} ماڈلز` },
} satisfies Translation<typeof getEffortCopy>;
