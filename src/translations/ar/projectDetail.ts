/*
 * Labels a project's context sections, sharing and visibility levels in Arabic.
 */
import type { Translation } from '@/i18n/copy';
import type { getProjectDetailCopy } from '@/projects/projectDetail.copy';

export default {
  sections: 'أقسام السياق',
  tabs: {
    overview: 'نظرة عامة',
    documents: 'المستندات',
    instructions: 'التعليمات',
    live: 'البيانات المباشرة',
    updates: 'التحديثات',
    brandkit: 'حزمة الهوية',
    discussion: 'النقاش',
  },
  manageSharing: 'إدارة المشاركة',
  // The date is inserted as given, so it needs to arrive formatted for display; a Date object
  // would show its long default text.
  updated: (date) => `آخر تحديث: ${date}`,
  visibility: {
    private: 'خاص',
    unlisted: 'غير مدرج',
    public: 'عام',
    team: 'فريق',
    organization: 'المؤسسة',
  },
} satisfies Translation<typeof getProjectDetailCopy>;
