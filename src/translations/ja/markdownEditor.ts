/*
 * Names the Markdown editor's commands in Japanese, along with the placeholder and the editor
 * label. The keys table is indexed by command, so its entries must keep their command names.
 */
import type { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { Translation } from '@/i18n/copy';

/**
 * code and codeBlock are separate commands, hence インラインコード for the first and コードブロック for the
 * second.
 */
export default {
  startWriting: '入力を始めましょう…',
  editor: 'ドキュメントエディタ',
  keys: {
    undo: '元に戻す',
    redo: 'やり直す',
    heading1: '見出し1',
    heading2: '見出し2',
    heading3: '見出し3',
    bold: '太字',
    italic: '斜体',
    strike: '取り消し線',
    code: 'インラインコード',
    bulletList: '箇条書き',
    orderedList: '番号付きリスト',
    taskList: 'チェックリスト',
    blockquote: '引用',
    codeBlock: 'コードブロック',
    link: 'リンク',
    image: '画像',
    insertTable: '表',
    insertMath: '数式',
  },
} satisfies Translation<typeof getMarkdownEditorCopy>;
