/*
 * Explains in Arabic how to steer music generation through the prompt, as there are no dedicated
 * settings for it.
 */
import type { Translation } from '@/i18n/copy';
import type { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';

export default {
  // Starts with a space so that it can directly follow a word, as ${limit} does after المدة in
  // hint.
  limit: (seconds) => ` (حتى نحو ${seconds} ث لهذا النموذج)`,
  // [Verse] and [Chorus] stay in English because they are tags the user types into the prompt.
  hint: (limit) =>
    `تحدّد في موجّهك المدة${limit} والإيقاع والمقام والنوع وما إذا كانت المقطوعة آلية أو مغنّاة (مثل «مقطوعة لو-فاي آلية مبهجة متكررة، 90 نبضة في الدقيقة»). ليس لدى Lyria إعدادات مخصصة لذلك، وهو يعيد ملف MP3. لغناء كلمات محددة، ضعها تحت الوسمين [Verse] / [Chorus]. لا تذكر أغنية أو فنانًا أو فرقة حقيقية، لأن Google ترفض ذلك.`,
  generate: 'إنشاء موسيقى',
  disabledByPolicy: 'إنشاء الموسيقى معطّل بموجب سياسة مؤسستك.',
} satisfies Translation<typeof getMusicSettingsCopy>;
