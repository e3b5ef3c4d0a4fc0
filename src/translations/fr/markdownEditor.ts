/*
 * French names for the document editor's commands, with its placeholder and accessible title kept
 * outside the command group.
 */
import type { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Under keys, "Annuler" means undo; other tables use the same word for cancel, so the two can't be
 * told apart by text. code is inline code, while codeBlock is a separate block.
 */
export default {
  startWriting: 'Commencez à écrire...',
  editor: 'Éditeur de document',
  keys: {
    undo: 'Annuler',
    redo: 'Rétablir',
    heading1: 'Titre 1',
    heading2: 'Titre 2',
    heading3: 'Titre 3',
    bold: 'Gras',
    italic: 'Italique',
    strike: 'Barré',
    code: 'Code en ligne',
    bulletList: 'Liste à puces',
    orderedList: 'Liste numérotée',
    taskList: 'Liste de tâches',
    blockquote: 'Citation',
    codeBlock: 'Bloc de code',
    link: 'Lien',
    image: 'Image',
    insertTable: 'Tableau',
    insertMath: 'Formule',
  },
} satisfies Translation<typeof getMarkdownEditorCopy>;
