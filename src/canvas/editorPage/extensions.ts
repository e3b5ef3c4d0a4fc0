import { Extension, Mark, markInputRule } from '@tiptap/core';
import { Image } from '@tiptap/extension-image';
import { TaskItem, TaskList } from '@tiptap/extension-list';
import { TableCell, TableHeader, TableKit } from '@tiptap/extension-table';
import { isHistoryTransaction } from '@tiptap/pm/history';
import type { MarkType } from '@tiptap/pm/model';
import { Plugin } from '@tiptap/pm/state';
import { StarterKit } from '@tiptap/starter-kit';

/**
 * The "language" of a code block that is markdown itself and is written back without a fence: HTML, a formula. No fence of
 * backticks can name it. It has no space, since it is a class while a block is cut and pasted.
 */
export const VERBATIM = '`verbatim';

// Unlike the library's own, it may stand in a link or in bold text, as it may in markdown.
const Code = Mark.create({
  name: 'code',
  code: true,
  exitable: true,
  parseHTML: () => [{ tag: 'code' }],
  renderHTML: () => ['code', 0],
  addInputRules() {
    return [markInputRule({ find: /(?<!`)`([^`]+)`$/, type: this.type })];
  },
});

const SIGNS: Record<string, string[] | undefined> = {
  bold: ['**', '__'],
  italic: ['*', '_'],
  strike: ['~~'],
};

/** Typed signs mark the words that they touch, as in markdown: "2 * 3 * 4" stays a sum. */
function typedRule(sign: string, type: MarkType) {
  const [other, escaped] = [`[^${sign[0]}]`, sign.replaceAll('*', '\\*')];
  const words = `(?!\\s)${other}*(?<!\\s)`;
  return markInputRule({ find: new RegExp(`(?:^|\\s)(${escaped}(${words})${escaped})$`), type });
}

/** What is pasted has been read as markdown already. */
const Kit = StarterKit.extend({
  addExtensions() {
    return (this.parent?.() ?? []).map((extension) => {
      const signs = SIGNS[extension.name];
      if (!signs || !(extension instanceof Mark)) return extension;
      return extension.extend({
        addInputRules() {
          return signs.map((sign) => typedRule(sign, this.type));
        },
        addPasteRules: () => [],
      });
    });
  },
});

/** The same within a line. */
const Verbatim = Mark.create({
  name: 'verbatim',
  code: true,
  inclusive: false,
  parseHTML: () => [{ tag: 'span.verbatim' }],
  renderHTML: () => ['span', { class: 'verbatim' }, 0],
});

/** A line's plain end shows as a break, as it does in the read view, but is written back as it was. */
const SoftBreaks = Extension.create({
  name: 'softBreaks',
  addGlobalAttributes: () => [
    { types: ['hardBreak'], attributes: { isSoft: { default: false, rendered: false } } },
  ],
});

/** The bullet or the point with which a list is written: another one sets it apart from the list before it. */
const ListMarkers = Extension.create({
  name: 'listMarkers',
  addGlobalAttributes: () => [
    {
      types: ['bulletList', 'taskList', 'orderedList'],
      attributes: { marker: { default: null, rendered: false } },
    },
    // Of an item in a list that doesn’t count: days, say, keep their numbers.
    { types: ['listItem'], attributes: { value: { default: null, keepOnSplit: false } } },
  ],
});

/** Lines that leave a numbered list cut it in two. The second part goes on counting. */
const Numbers = Extension.create({
  name: 'numbers',
  addProseMirrorPlugins: () => [
    new Plugin({
      appendTransaction(transactions, { selection: before }, { doc, tr }) {
        const list = before.$from.node(1);
        if (list?.type.name !== 'orderedList' || transactions.some(isHistoryTransaction)) return;
        let next = 0;
        doc.forEach(({ firstChild, lastChild, attrs, childCount }, at) => {
          if (firstChild === list.firstChild) next = attrs.start + childCount;
          else if (next && lastChild === list.lastChild) tr.setNodeAttribute(at, 'start', next);
        });
        return tr.docChanged ? tr : null;
      },
    }),
  ],
});

/** What is selected along with the end of a block of code would become code by the library's Tab. */
const CodeTab = Extension.create({
  name: 'codeTab',
  addKeyboardShortcuts() {
    const isBeyondCode = () => {
      const { $from, $to } = this.editor.state.selection;
      return $from.parent.type.name === 'codeBlock' && !$from.sameParent($to);
    };
    return { Tab: isBeyondCode, 'Shift-Tab': isBeyondCode };
  },
});

/**
 * Tab belongs to whoever writes: it would lead to the toolbar, where the next space undoes what was just written. Who has
 * only the keyboard gets out as they came, by Tab, or by Escape.
 */
const TabKey = Extension.create({
  name: 'tabKey',
  // Lists, tables and code take it first.
  priority: 1,
  addKeyboardShortcuts: () => ({ Tab: () => true, 'Shift-Tab': () => true }),
  addProseMirrorPlugins() {
    /** What the user is about. Whoever is leaving does so with the next Tab. */
    let user: 'away' | 'writing' | 'leaving' = 'away';
    const keydown = (_: unknown, { key }: KeyboardEvent) => {
      const isLast = key === 'Tab' && user === 'leaving';
      if (isLast) user = 'away';
      else if (key !== 'Shift') user = key === 'Escape' ? 'leaving' : 'writing';
      return isLast;
    };
    // A Tab that was pressed outside the editor has led here.
    const keyup = (_: unknown, { key }: KeyboardEvent) => {
      if (key === 'Tab' && user === 'away') user = 'leaving';
    };
    const mousedown = () => {
      user = 'writing';
    };
    return [new Plugin({ props: { handleDOMEvents: { keydown, keyup, mousedown } } })];
  },
});

/** Markdown has one line of text for a cell: no list, no heading. */
const IN_A_CELL = { content: 'paragraph+' };

/** Only what markdown can say: anything else would be lost with the first save. */
export const extensions = [
  Kit.configure({
    code: false,
    underline: false,
    link: { openOnClick: false, autolink: false },
    codeBlock: { enableTabIndentation: true },
  }),
  Code,
  Verbatim,
  SoftBreaks,
  ListMarkers,
  Numbers,
  CodeTab,
  TabKey,
  Image.configure({ inline: true, allowBase64: true }),
  TaskList,
  // The library's own label is English, and would turn an Arabic list around.
  TaskItem.configure({
    nested: true,
    a11y: { checkboxLabel: ({ firstChild }) => firstChild?.textContent || '☐' },
  }),
  TableKit.configure({ tableCell: false, tableHeader: false }),
  TableCell.extend(IN_A_CELL),
  TableHeader.extend(IN_A_CELL),
];
