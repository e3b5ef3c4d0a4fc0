/*
 * Holds the Pidgin placeholder, editor name and toolbar labels of a document editor.
 */
import type { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Command labels sit one level down, under keys, and that nesting is part of the checked shape:
 * undo is reached as keys.undo, not as a top-level property.
 */
export default {
  startWriting: 'Start to write...',
  editor: 'Document editor',
  keys: {
    undo: 'Undo',
    redo: 'Redo',
    heading1: 'Heading 1',
    heading2: 'Heading 2',
    heading3: 'Heading 3',
    bold: 'Bold',
    italic: 'Italic',
    strike: 'Cross am out',
    code: 'Inline code',
    bulletList: 'Bullet list',
    orderedList: 'Number list',
    taskList: 'Checklist',
    blockquote: 'Quote',
    codeBlock: 'Code block',
    link: 'Link',
    image: 'Picture',
    insertTable: 'Table',
    insertMath: 'Formula',
  },
} satisfies Translation<typeof getMarkdownEditorCopy>;
