/*
 * Supplies Russian text for reviewing proposed canvas changes before accepting or rejecting them.
 */
import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('ru');

export default {
  reviewApply: 'Проверить и применить',
  preparedForReview: 'Обновление холста готово к проверке.',
  // 1 gives "1 изменение", 3 gives "3 изменения" and 12 gives "12 изменений".
  changes: (count) =>
    plural(count, {
      one: `${count} изменение`,
      few: `${count} изменения`,
      many: `${count} изменений`,
      other: `${count} изменения`,
    }),
  // The count follows a colon, so no plural selection is needed.
  skipped: (count) => `пропущено: ${count}`,
  currentCodeChanged: 'текущий код изменился',
  rebased: 'перенесено на текущий код',
  alreadyApplied: 'уже применено',
  reject: 'Отклонить',
  accept: 'Принять',
} satisfies Translation<typeof getCanvasReviewCopy>;
