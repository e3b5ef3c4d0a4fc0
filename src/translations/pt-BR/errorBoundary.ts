/*
 * Brazilian Portuguese title, explanation and retry label for an app error.
 */
import type { ErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

export default {
  title: 'Algo deu errado',
  description: 'O app encontrou um problema. Tente novamente.',
  retry: 'Tentar de novo',
} satisfies ErrorBoundaryCopy;
