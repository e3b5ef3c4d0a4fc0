/*
 * Arabic texts for attaching sources, photos and files to a message, and for finding recipes.
 */
import type { composerTexts } from '@/chat/composer/composerTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * `{{p0}}` and `{{p1}}` are placeholders: a translation may move them but must keep their names.
 * “الخانات المتبقية: {{p0}}” puts the number after a colon, which avoids plural forms. The last
 * text starts with a comma, the Arabic one in the translation, because it continues another text.
 */
export default {
  'Choose a source': 'اختر مصدرًا',
  'Every slot is full': 'كل الخانات ممتلئة',
  '1 photo': 'صورة واحدة',
  'Up to {{p0}}': 'حتى {{p0}}',
  'No slots left': 'لا خانات متبقية',
  '{{p0}} MB max': '{{p0}} ميغابايت كحد أقصى',
  'Take a photo now, crop before it attaches': 'التقط صورة الآن وقصّها قبل إرفاقها',
  'Pick images already on this device': 'اختر صورًا موجودة على هذا الجهاز',
  'Paste a copied image straight into the message': 'الصق صورة منسوخة في الرسالة مباشرة',
  '{{p0}} of {{p1}} attached': 'أُرفق {{p0}} من {{p1}}',
  '{{p0}} slots left': 'الخانات المتبقية: {{p0}}',
  'Remove one to add another': 'أزل مرفقًا لإضافة آخر',
  'Library image': 'صورة من مكتبة الوسائط',
  'Library file': 'ملف من مكتبة الوسائط',
  'No recipes found': 'لم يُعثر على وصفات',
  'Try a different search or browse all recipes': 'جرّب بحثًا آخر أو استعرض كل الوصفات',
  General: 'عام',
  Projects: 'المشاريع',
  'Attach existing files and apps': 'أرفق ملفات وتطبيقات موجودة',
  ', {{p0}} meetings': '، الاجتماعات: {{p0}}',
} satisfies Translation<typeof composerTexts>;
