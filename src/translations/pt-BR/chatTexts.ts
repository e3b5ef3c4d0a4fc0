/*
 * Brazilian Portuguese versions of general chat texts, looked up by their English wording: turn
 * errors, message actions, source labels and media generation progress.
 */
import type { chatTexts } from '@/chat/chatTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  Attachment: 'Anexo',
  'Please review the attached files.': 'Analise os arquivos anexados.',
  "I'll choose": 'Eu escolho',
  'The turn could not finish.': 'Não foi possível concluir o turno.',
  "That didn't go through. Please try again.": 'Não deu certo. Tente novamente.',
  "Couldn't reach the server.": 'Não foi possível acessar o servidor.',
  'New Chat': 'Novo chat',
  'Failed to create chat': 'Não foi possível criar o chat',
  Unknown: 'Desconhecido',
  'Something went wrong. Please try again or switch to a different model.':
    'Algo deu errado. Tente novamente ou troque de modelo.',
  'Generated image — open fullscreen': 'Imagem gerada: abrir em tela cheia',
  'Copy message': 'Copiar mensagem',
  Queued: 'Na fila',
  'In context': 'No contexto',
  Source: 'Fonte',
  Document: 'Documento',
  Meeting: 'Reunião',
  'Your Documents': 'Seus documentos',
  'Generating image…': 'Gerando imagem…',
  'Generating video…': 'Gerando vídeo…',
  'Generating music…': 'Gerando música…',
} satisfies Translation<typeof chatTexts>;
