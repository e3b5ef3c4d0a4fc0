/*
 * Russian title, description and retry label for a generic failure that names no cause.
 */
import type { SafeErrorCopy } from '@/i18n/safeError.copy';

export default {
  title: 'Что-то пошло не так',
  description: 'Не удалось выполнить это действие. Повторите попытку.',
  retry: 'Повторить',
} satisfies SafeErrorCopy;
