/*
 * Brazilian Portuguese versions of the outcome messages for canvas edits: applied, repeated,
 * without effect, rejected or incomplete. Each entry is found by its complete English sentence.
 */
import type { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The key is the whole sentence, so its final period, em dash and parentheses are part of the
 * match. If the English source text changes by one character, the key here has to change with it,
 * while the Portuguese value is free to use other punctuation, such as a colon or semicolon in
 * place of the dash.
 */
export default {
  'Canvas patch was already applied.': 'A alteração do quadro já tinha sido aplicada.',
  'Canvas patch did not change the document.': 'A alteração do quadro não mudou o documento.',
  'Canvas update was already applied.': 'A atualização do quadro já tinha sido aplicada.',
  'Canvas update did not change the document.': 'A atualização do quadro não mudou o documento.',
  'Canvas document update was already applied.':
    'A atualização do documento do quadro já tinha sido aplicada.',
  'Canvas document update did not change the document.':
    'A atualização do documento do quadro não o modificou.',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.':
    'A atualização do documento do quadro foi recusada: o conteúdo tinha escape duplo e teria gravado caracteres de escape no lugar das quebras de linha.',
  'Canvas rewrite looks incomplete — kept the previous version. Ask again to retry.':
    'A reescrita do quadro parece incompleta; a versão anterior foi mantida. Peça de novo para tentar outra vez.',
  'Canvas rewrite looks cut off (the stream ended mid-rewrite) — kept the previous version. Ask again to retry.':
    'A reescrita do quadro parece cortada (a transmissão terminou no meio); a versão anterior foi mantida. Peça de novo para tentar outra vez.',
  'Full rewrite applied.': 'Reescrita completa aplicada.',
} satisfies Translation<typeof canvasEditTexts>;
