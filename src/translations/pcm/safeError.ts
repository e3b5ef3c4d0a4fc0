/*
 * Generic Pidgin error title, explanation and retry label, without technical detail.
 */
import type { SafeErrorCopy } from '@/i18n/safeError.copy';

export default {
  title: 'Something no go well',
  description: 'We no fit finish this action. Abeg try again.',
  retry: 'Try again',
} satisfies SafeErrorCopy;
