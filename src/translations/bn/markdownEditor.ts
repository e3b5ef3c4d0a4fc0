/*
 * Bengali names for a Markdown editor's placeholder, field and formatting actions.
 */
import type { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Under keys, most formats are named by a noun, while undo, redo and strike are worded as
 * instructions; heading levels use Bengali digits.
 */
export default {
  startWriting: 'লেখা শুরু করুন...',
  editor: 'ডকুমেন্ট এডিটর',
  keys: {
    undo: 'আগের অবস্থায় ফিরুন',
    redo: 'আবার করুন',
    heading1: 'শিরোনাম ১',
    heading2: 'শিরোনাম ২',
    heading3: 'শিরোনাম ৩',
    bold: 'বোল্ড',
    italic: 'ইটালিক',
    strike: 'কেটে দিন',
    code: 'ইনলাইন কোড',
    bulletList: 'বুলেট তালিকা',
    orderedList: 'ক্রমিক তালিকা',
    taskList: 'চেকলিস্ট',
    blockquote: 'উদ্ধৃতি',
    codeBlock: 'কোড ব্লক',
    link: 'লিংক',
    image: 'ছবি',
    insertTable: 'টেবিল',
    insertMath: 'ফর্মুলা',
  },
} satisfies Translation<typeof getMarkdownEditorCopy>;
