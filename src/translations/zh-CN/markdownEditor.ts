/*
 * Names the document editor and its formatting commands in Simplified Chinese.
 */
import type { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The entries under keys are command identifiers and stay in English; insertTable and insertMath
 * are labelled with just the noun, "表格" and "公式".
 */
export default {
  startWriting: '开始写作…',
  editor: '文档编辑器',
  keys: {
    undo: '撤销',
    redo: '重做',
    heading1: '一级标题',
    heading2: '二级标题',
    heading3: '三级标题',
    bold: '粗体',
    italic: '斜体',
    strike: '删除线',
    code: '行内代码',
    bulletList: '无序列表',
    orderedList: '有序列表',
    taskList: '待办列表',
    blockquote: '引用',
    codeBlock: '代码块',
    link: '链接',
    image: '图片',
    insertTable: '表格',
    insertMath: '公式',
  },
} satisfies Translation<typeof getMarkdownEditorCopy>;
