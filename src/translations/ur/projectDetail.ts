/*
 * Holds the Urdu labels for a project's detail view: its tabs, sharing control, visibility levels
 * and last-updated line. Only the last-updated line takes a runtime value.
 */
import type { Translation } from '@/i18n/copy';
import type { getProjectDetailCopy } from '@/projects/projectDetail.copy';

export default {
  sections: 'سیاق کے حصے',
  tabs: {
    overview: 'مجموعی جائزہ',
    documents: 'دستاویزات',
    instructions: 'ہدایات',
    live: 'لائیو ڈیٹا',
    updates: 'اپ ڈیٹس',
    brandkit: 'برانڈ کٹ',
    discussion: 'بحث',
  },
  manageSharing: 'شیئرنگ کا انتظام',
  // The date is appended as given, so the caller must format it first.
  updated: (date) => `آخری اپ ڈیٹ: ${date}`,
  visibility: {
    private: 'نجی',
    unlisted: 'غیر مندرج',
    public: 'عوامی',
    team: 'ٹیم',
    organization: 'ادارہ',
  },
} satisfies Translation<typeof getProjectDetailCopy>;
