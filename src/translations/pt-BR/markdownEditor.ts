/*
 * Brazilian Portuguese names for a document editor and its formatting actions. The names under
 * keys identify actions and stay in English; only the values are shown, with code meaning inline
 * code and codeBlock a separate block.
 */
import type { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { Translation } from '@/i18n/copy';

export default {
  startWriting: 'Comece a escrever...',
  editor: 'Editor de documentos',
  keys: {
    undo: 'Desfazer',
    redo: 'Refazer',
    heading1: 'Título 1',
    heading2: 'Título 2',
    heading3: 'Título 3',
    bold: 'Negrito',
    italic: 'Itálico',
    strike: 'Tachado',
    code: 'Código na linha',
    bulletList: 'Lista com marcadores',
    orderedList: 'Lista numerada',
    taskList: 'Lista de tarefas',
    blockquote: 'Citação',
    codeBlock: 'Bloco de código',
    link: 'Link',
    image: 'Imagem',
    insertTable: 'Tabela',
    insertMath: 'Fórmula',
  },
} satisfies Translation<typeof getMarkdownEditorCopy>;
