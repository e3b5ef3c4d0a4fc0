/*
 * Names the document editor and its formatting commands in Hindi, with the commands grouped under
 * `keys`.
 */
import type { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The names under `keys` are identifiers and stay in English; only the values are translated. The
 * three heading levels differ just by their digit, so `heading2` must keep "शीर्षक 2".
 */
export default {
  startWriting: 'लिखना शुरू करें...',
  editor: 'दस्तावेज़ एडिटर',
  keys: {
    undo: 'पहले जैसा करें',
    redo: 'फिर से करें',
    heading1: 'शीर्षक 1',
    heading2: 'शीर्षक 2',
    heading3: 'शीर्षक 3',
    bold: 'बोल्ड',
    italic: 'इटैलिक',
    strike: 'काटें',
    code: 'इनलाइन कोड',
    bulletList: 'बुलेट सूची',
    orderedList: 'क्रमांकित सूची',
    taskList: 'चेकलिस्ट',
    blockquote: 'उद्धरण',
    codeBlock: 'कोड ब्लॉक',
    link: 'लिंक',
    image: 'इमेज',
    insertTable: 'टेबल',
    insertMath: 'फ़ॉर्मूला',
  },
} satisfies Translation<typeof getMarkdownEditorCopy>;
