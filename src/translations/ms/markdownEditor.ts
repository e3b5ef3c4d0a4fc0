/*
 * Holds the Malay labels of a document editor: the empty-page prompt, the editor's own name and
 * its formatting commands.
 */
import type { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Entries under keys are looked up by property name, so those names stay in English while the
 * values are translated.
 */
export default {
  startWriting: 'Mula menulis...',
  editor: 'Penyunting dokumen',
  keys: {
    undo: 'Buat asal',
    redo: 'Buat semula',
    heading1: 'Tajuk 1',
    heading2: 'Tajuk 2',
    heading3: 'Tajuk 3',
    bold: 'Tebal',
    italic: 'Condong',
    strike: 'Garis lorek',
    code: 'Kod sebaris',
    bulletList: 'Senarai berbulet',
    orderedList: 'Senarai bernombor',
    taskList: 'Senarai semak',
    blockquote: 'Petikan',
    codeBlock: 'Blok kod',
    link: 'Pautan',
    image: 'Imej',
    insertTable: 'Jadual',
    insertMath: 'Rumus',
  },
} satisfies Translation<typeof getMarkdownEditorCopy>;
