/*
 * Describes running tool steps in Arabic; the values share the opening جارٍ, which marks an action
 * still in progress.
 */
import type { ToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

export default {
  readingPage: 'جارٍ قراءة صفحة ويب',
  findingActions: 'جارٍ البحث عن الإجراءات المناسبة',
  checkingAction: 'جارٍ التحقق من طريقة عمل الإجراء',
  checkingConnections: 'جارٍ التحقق من اتصالات التطبيقات',
  runningActions: 'جارٍ تنفيذ الإجراءات',
  runningCode: 'جارٍ تشغيل الكود',
} satisfies ToolLabelsCopy;
