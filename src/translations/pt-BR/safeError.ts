/*
 * Brazilian Portuguese fallback error title, description and retry label.
 */
import type { SafeErrorCopy } from '@/i18n/safeError.copy';

export default {
  title: 'Algo deu errado',
  description: 'Não foi possível concluir esta ação. Tente novamente.',
  retry: 'Tentar de novo',
} satisfies SafeErrorCopy;
