/*
 * Urdu status text for saving a brand: in progress, failed, or held back until a name is entered.
 */
import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

export default {
  saving: 'محفوظ ہو رہا ہے',
  failed: 'آپ کی تبدیلیاں محفوظ نہیں ہوئیں۔',
  nameRequired: 'تبدیلیاں محفوظ کرنے کے لیے نام درج کریں۔',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
