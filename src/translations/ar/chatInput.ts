/*
 * Suggests in Arabic what to type into the chat's input, with a list of hints for each mode.
 */
import type { getChatInputCopy } from '@/chat/composer/chatInput.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Even a mode with a single hint, such as `plan`, has a list, whereas `autoMeeting` is a plain
 * string. The characters @ and / are what the user has to type, so they stay as they are.
 */
export default {
  regular: ['صف ما تحتاج إليه…', 'اكتب @ لإضافة سياق', 'اكتب / لاستخدام وصفة'],
  auto: ['اسأل عن أي شيء…', 'اكتب @ لإضافة سياق', 'اكتب مسودة مستند أو عرض تقديمي…', 'اكتب / لاستخدام وصفة'],
  autoMeeting: 'جهّزني لاجتماعي القادم…',
  agent: ['فوّض مهمة…', 'أنجز أعمالك في تطبيقاتك…'],
  // A function, because the first hint contains the voice's name; the second is fixed.
  googleAudio: (voice) => [`ماذا تريد أن يُقال بصوت ${voice}؟`, 'أضف نبرة، مثل «قلها بدفء»…'],
  music: ['صف أغنية…', 'حدّد النوع والمزاج والإيقاع…'],
  modes: {
    deep_think: ['اطرح سؤالًا صعبًا…', 'فكّر مليًا في قرار…'],
    code: ['صف ما تريد بناءه…', 'الصق خطأً لإصلاحه…'],
    creative: ['ابدأ قصة أو قصيدة أو منشورًا…'],
    images: ['صف صورة…', 'أرفق صورة لتعديلها…'],
    video: ['صف مشهدًا…', 'صف حركة الكاميرا…'],
    audio: ['اكتب ما تريد نطقه…'],
    research: ['ما الذي تريد أن أبحث فيه؟', 'قارن بين خيارات، مع المصادر…'],
    plan: ['صف هدفك…'],
  },
  status: { connecting: 'جارٍ الاتصال…' },
  tools: { promptEnhance: 'تحسين الموجّه' },
} satisfies Translation<typeof getChatInputCopy>;
