/*
 * Holds the Urdu text for the offline notice, two progress messages and the prompt that opens an
 * artifact in the browser.
 */
import type { MobileShellCopy } from '@/i18n/shell.copy';

export default {
  offline: 'آپ آف لائن ہیں',
  openingMarketplace: 'مارکیٹ پلیس کھل رہی ہے…',
  finishingConnection: 'کنکشن مکمل ہو رہا ہے…',
  artifact: {
    title: 'تخلیق',
    openTitle: 'یہ تخلیق کھولیں',
    description: 'یہ براؤزر میں ویب صفحے کے طور پر کھلتی ہے۔',
    action: 'تخلیق کھولیں',
  },
} satisfies MobileShellCopy;
