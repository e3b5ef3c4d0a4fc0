/*
 * Holds the texts of the markdown editor: its placeholder, its accessible name and the labels of
 * its formatting keys. The labels are grouped under `keys`, so that they can be looked up by
 * command.
 */
import { defineCopy } from '@/i18n/copy';

export const getMarkdownEditorCopy = defineCopy('markdownEditor', {
  startWriting: 'Start writing...',
  editor: 'Document editor',
  keys: {
    undo: 'Undo',
    redo: 'Redo',
    heading1: 'Heading 1',
    heading2: 'Heading 2',
    heading3: 'Heading 3',
    bold: 'Bold',
    italic: 'Italic',
    strike: 'Strikethrough',
    code: 'Inline code',
    bulletList: 'Bulleted list',
    orderedList: 'Numbered list',
    taskList: 'Checklist',
    blockquote: 'Quote',
    codeBlock: 'Code block',
    link: 'Link',
    image: 'Image',
    insertTable: 'Table',
    insertMath: 'Formula',
  },
});
