/*
 * Spanish notices for a chat whose history or attached files cannot be reached at the moment.
 */
import type { ChatSetupCopy } from '@/i18n/chatSetup.copy';

export default {
  historyUnavailable: 'El historial de este chat no está disponible ahora. Inténtalo de nuevo en un momento.',
  attachmentScopeUnavailable:
    'Los archivos adjuntos a este chat no están disponibles ahora. Inténtalo de nuevo en un momento.',
} satisfies ChatSetupCopy;
