/*
 * Names the Markdown editor's commands in Urdu and supplies its placeholder and label. The entries
 * under keys are tied to command identifiers, so a label can change while the identifier stays.
 * The three heading labels differ only by their digit.
 */
import type { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { Translation } from '@/i18n/copy';

export default {
  startWriting: 'لکھنا شروع کریں…',
  editor: 'دستاویز ایڈیٹر',
  keys: {
    undo: 'کالعدم کریں',
    redo: 'دوبارہ کریں',
    heading1: 'سرخی 1',
    heading2: 'سرخی 2',
    heading3: 'سرخی 3',
    bold: 'جلی',
    italic: 'ترچھا',
    strike: 'قلم زد',
    code: 'سطر میں کوڈ',
    bulletList: 'نکات کی فہرست',
    orderedList: 'نمبر وار فہرست',
    taskList: 'چیک لسٹ',
    blockquote: 'اقتباس',
    codeBlock: 'کوڈ بلاک',
    link: 'لنک',
    image: 'تصویر',
    insertTable: 'جدول',
    insertMath: 'فارمولا',
  },
} satisfies Translation<typeof getMarkdownEditorCopy>;
