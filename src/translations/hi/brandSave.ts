import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

export default {
  saving: 'सहेजा जा रहा है',
  failed: 'बदलाव सहेजे नहीं गए।',
  nameRequired: 'बदलाव सहेजने के लिए नाम लिखें।',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
