/*
 * Supplies Indonesian names for the document editor and its formatting commands.
 */
import type { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The names under keys identify editor commands and stay in English. There, code is the inline
 * mark, “Kode sebaris”, while codeBlock is a separate block, “Blok kode”.
 */
export default {
  startWriting: 'Mulai menulis...',
  editor: 'Editor dokumen',
  keys: {
    undo: 'Urungkan',
    redo: 'Ulangi',
    heading1: 'Judul 1',
    heading2: 'Judul 2',
    heading3: 'Judul 3',
    bold: 'Tebal',
    italic: 'Miring',
    strike: 'Coret',
    code: 'Kode sebaris',
    bulletList: 'Daftar berbutir',
    orderedList: 'Daftar bernomor',
    taskList: 'Daftar periksa',
    blockquote: 'Kutipan',
    codeBlock: 'Blok kode',
    link: 'Tautan',
    image: 'Gambar',
    insertTable: 'Tabel',
    insertMath: 'Rumus',
  },
} satisfies Translation<typeof getMarkdownEditorCopy>;
