/*
 * Supplies the German title, description and retry label for a general failure message.
 */
import type { SafeErrorCopy } from '@/i18n/safeError.copy';

export default {
  title: 'Etwas ist schiefgelaufen',
  description: 'Wir konnten diese Aktion nicht abschließen. Bitte versuche es erneut.',
  retry: 'Erneut versuchen',
} satisfies SafeErrorCopy;
