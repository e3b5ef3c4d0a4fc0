/*
 * Spanish texts for the chat, keyed by the English source: error notices, labels for attachments
 * and sources, and progress lines while an image, video or music is generated.
 */
import type { chatTexts } from '@/chat/chatTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  Attachment: 'Adjunto',
  'Please review the attached files.': 'Revisa los archivos adjuntos.',
  "I'll choose": 'Elijo yo',
  'The turn could not finish.': 'No se pudo terminar el turno.',
  "That didn't go through. Please try again.": 'No se pudo completar. Inténtalo de nuevo.',
  "Couldn't reach the server.": 'No se pudo conectar con el servidor.',
  'New Chat': 'Nuevo chat',
  'Failed to create chat': 'No se pudo crear el chat',
  Unknown: 'Desconocido',
  'Something went wrong. Please try again or switch to a different model.':
    'Algo salió mal. Inténtalo de nuevo o cambia de modelo.',
  'Generated image — open fullscreen': 'Imagen generada: abrir a pantalla completa',
  'Copy message': 'Copiar mensaje',
  Queued: 'En cola',
  'In context': 'En contexto',
  Source: 'Fuente',
  Document: 'Documento',
  Meeting: 'Reunión',
  'Your Documents': 'Tus documentos',
  'Generating image…': 'Generando imagen…',
  'Generating video…': 'Generando vídeo…',
  'Generating music…': 'Generando música…',
} satisfies Translation<typeof chatTexts>;
