/*
 * Holds the German labels for a document editor: a starting prompt and a name at the top level,
 * and the formatting commands grouped under keys. It is plain data, and satisfies checks its
 * nested shape against getMarkdownEditorCopy without changing the object's own inferred type.
 */
import type { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { Translation } from '@/i18n/copy';

export default {
  startWriting: 'Schreib los...',
  editor: 'Dokumenteditor',
  keys: {
    undo: 'Rückgängig',
    redo: 'Wiederholen',
    heading1: 'Überschrift 1',
    heading2: 'Überschrift 2',
    heading3: 'Überschrift 3',
    bold: 'Fett',
    italic: 'Kursiv',
    strike: 'Durchgestrichen',
    code: 'Code im Text',
    bulletList: 'Aufzählung',
    orderedList: 'Nummerierte Liste',
    taskList: 'Checkliste',
    blockquote: 'Zitat',
    codeBlock: 'Codeblock',
    link: 'Link',
    image: 'Bild',
    insertTable: 'Tabelle',
    insertMath: 'Formel',
  },
} satisfies Translation<typeof getMarkdownEditorCopy>;
