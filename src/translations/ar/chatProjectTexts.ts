/*
 * Arabic texts for the projects of a chat, keyed by the English wording. Separators such as “·”
 * and the Arabic comma are part of the translations.
 */
import type { Translation } from '@/i18n/copy';
import type { chatProjectTexts } from '@/projects/chatProjectTexts.copy';

export default {
  'Projects in this chat': 'مشاريع هذه الدردشة',
  Primary: 'أساسي',
  'Untitled project': 'مشروع بلا عنوان',
  'Primary project · tap to open': 'المشروع الأساسي · اضغط للفتح',
  'Tap to open': 'اضغط للفتح',
  'Visit site': 'زيارة الموقع',
  'Attach a project': 'إرفاق مشروع',
  'Manage projects': 'إدارة المشاريع',
  'Primary, detach, files': 'الأساسي، الفصل، الملفات',
} satisfies Translation<typeof chatProjectTexts>;
