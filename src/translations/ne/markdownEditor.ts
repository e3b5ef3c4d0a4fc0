/*
 * Labels a document editor and its formatting commands in Nepali.
 */
import type { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The entries under keys are named after editor commands, so insertTable and insertMath stay in
 * English while their labels are plain nouns, “तालिका” and “सूत्र”.
 */
export default {
  startWriting: 'लेख्न सुरु गर्नुहोस्...',
  editor: 'कागजात सम्पादक',
  keys: {
    undo: 'पहिलेजस्तै बनाउनुहोस्',
    redo: 'फेरि गर्नुहोस्',
    heading1: 'शीर्षक 1',
    heading2: 'शीर्षक 2',
    heading3: 'शीर्षक 3',
    bold: 'बोल्ड',
    italic: 'इटालिक',
    strike: 'काट्नुहोस्',
    code: 'इनलाइन कोड',
    bulletList: 'बुलेट सूची',
    orderedList: 'क्रमाङ्कित सूची',
    taskList: 'चेकलिस्ट',
    blockquote: 'उद्धरण',
    codeBlock: 'कोड ब्लक',
    link: 'लिङ्क',
    image: 'तस्बिर',
    insertTable: 'तालिका',
    insertMath: 'सूत्र',
  },
} satisfies Translation<typeof getMarkdownEditorCopy>;
