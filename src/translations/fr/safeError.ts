/*
 * French title, description and retry label for a general error message that gives no technical
 * detail.
 */
import type { SafeErrorCopy } from '@/i18n/safeError.copy';

export default {
  title: 'Un problème est survenu',
  description: 'Nous n’avons pas pu effectuer cette action. Veuillez réessayer.',
  retry: 'Réessayer',
} satisfies SafeErrorCopy;
