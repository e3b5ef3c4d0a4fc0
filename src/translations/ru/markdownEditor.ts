/*
 * Provides the Russian placeholder, editor label and toolbar names for a Markdown document editor.
 * The entries under keys are named after editing commands.
 */
import type { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Similar commands need distinguishable names: code is inline («Код в строке») while codeBlock is
 * a whole block. The two insert commands drop the verb and name just the object.
 */
export default {
  startWriting: 'Начните писать…',
  editor: 'Редактор документа',
  keys: {
    undo: 'Отменить',
    redo: 'Повторить',
    heading1: 'Заголовок 1',
    heading2: 'Заголовок 2',
    heading3: 'Заголовок 3',
    bold: 'Жирный',
    italic: 'Курсив',
    strike: 'Зачёркнутый',
    code: 'Код в строке',
    bulletList: 'Маркированный список',
    orderedList: 'Нумерованный список',
    taskList: 'Список задач',
    blockquote: 'Цитата',
    codeBlock: 'Блок кода',
    link: 'Ссылка',
    image: 'Изображение',
    insertTable: 'Таблица',
    insertMath: 'Формула',
  },
} satisfies Translation<typeof getMarkdownEditorCopy>;
