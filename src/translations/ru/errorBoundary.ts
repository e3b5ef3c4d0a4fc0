/*
 * Holds the Russian title, explanation and retry label shown when the app hits an error, checked
 * directly against ErrorBoundaryCopy.
 */
import type { ErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

export default {
  title: 'Что-то пошло не так',
  description: 'В приложении возникла ошибка. Повторите попытку.',
  retry: 'Повторить',
} satisfies ErrorBoundaryCopy;
