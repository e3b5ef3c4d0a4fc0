/*
 * Gives the Spanish title, description and retry label for a generic error.
 */
import type { SafeErrorCopy } from '@/i18n/safeError.copy';

export default {
  title: 'Algo salió mal',
  description: 'No pudimos completar esta acción. Inténtalo de nuevo.',
  retry: 'Reintentar',
} satisfies SafeErrorCopy;
