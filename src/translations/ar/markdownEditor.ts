/*
 * Names the markdown editor and its formatting commands in Arabic.
 */
import type { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Entries under keys are identified by command, such as bulletList, so only their values are
 * translated. bold uses عريض in its typographic sense, and the heading labels keep the level as a
 * digit.
 */
export default {
  startWriting: 'ابدأ الكتابة…',
  editor: 'محرر المستند',
  keys: {
    undo: 'تراجع',
    redo: 'إعادة',
    heading1: 'عنوان 1',
    heading2: 'عنوان 2',
    heading3: 'عنوان 3',
    bold: 'عريض',
    italic: 'مائل',
    strike: 'يتوسطه خط',
    code: 'كود ضمن السطر',
    bulletList: 'قائمة نقطية',
    orderedList: 'قائمة مرقّمة',
    taskList: 'قائمة مهام',
    blockquote: 'اقتباس',
    codeBlock: 'كتلة كود',
    link: 'رابط',
    image: 'صورة',
    insertTable: 'جدول',
    insertMath: 'معادلة',
  },
} satisfies Translation<typeof getMarkdownEditorCopy>;
