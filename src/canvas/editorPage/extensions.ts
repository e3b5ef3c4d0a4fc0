import { Extension, InputRule, Mark, markInputRule, Node, PasteRule } from '@tiptap/core';
import { Image } from '@tiptap/extension-image';
import { TaskItem, TaskList } from '@tiptap/extension-list';
import { TableCell, TableHeader, TableKit } from '@tiptap/extension-table';
import { isHistoryTransaction } from '@tiptap/pm/history';
import type { MarkType } from '@tiptap/pm/model';
import { Plugin } from '@tiptap/pm/state';
import { StarterKit } from '@tiptap/starter-kit';

/**
 * The "language" of a block of markdown that the editor can't format, such as HTML. Because of the backtick, no real
 * fence can have this name. It has no space, because it becomes a CSS class when a block is cut and pasted.
 */
export const VERBATIM = '`verbatim';

// Unlike the library's mark for code, this one can be combined with links and bold text, as in markdown.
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

const DELIMITERS: Record<string, string[] | undefined> = {
  bold: ['**', '__'],
  italic: ['*', '_'],
  strike: ['~~'],
};

/** Formats text when its closing delimiter is typed, as in "*word*". As in markdown, "2 * 3 * 4" isn't formatted. */
function typedRule(delimiter: string, type: MarkType) {
  const [notDelimiter, escaped] = [`[^${delimiter[0]}]`, delimiter.replaceAll('*', '\\*')];
  const content = `(?!\\s)${notDelimiter}*(?<!\\s)`;
  return markInputRule({ find: new RegExp(`(?:^|\\s)(${escaped}(${content})${escaped})$`), type });
}

/** Keeps the library from linking a pasted address that is the text of a link, as in "[https://a.org/l…](…)". */
const withoutLinkedText = (link: Mark) =>
  link.extend({
    addPasteRules() {
      const isLinked = ({ state, range }: Parameters<PasteRule['handler']>[0]) =>
        state.doc.rangeHasMark(range.from, range.to, this.type);
      return (this.parent?.() ?? []).map(
        ({ find, handler }: PasteRule) =>
          new PasteRule({ find, handler: (match) => (isLinked(match) ? undefined : handler(match)) }),
      );
    },
  });

/** Keeps a typed "---" as text within a table, which the line would split. */
const withoutLineInTable = (line: Node) =>
  line.extend({
    addInputRules() {
      const isInTable = () => this.editor.isActive('table');
      return (this.parent?.() ?? []).map(
        ({ find, handler }: InputRule) =>
          new InputRule({ find, handler: (match) => (isInTable() ? null : handler(match)) }),
      );
    },
  });

/**
 * Replaces the library's rules for typed delimiters, and removes those for pasted text, which has already been read as
 * markdown.
 */
const Kit = StarterKit.extend({
  addExtensions() {
    return (this.parent?.() ?? []).map((extension) => {
      if (extension.name === 'link' && extension instanceof Mark) return withoutLinkedText(extension);
      if (extension.name === 'horizontalRule' && extension instanceof Node)
        return withoutLineInTable(extension);
      // The library would paste "24. December" as a list, even within a sentence.
      if (extension.name === 'orderedList') return extension.extend({ addProseMirrorPlugins: () => [] });
      const delimiters = DELIMITERS[extension.name];
      if (!delimiters || !(extension instanceof Mark)) return extension;
      return extension.extend({
        addInputRules() {
          return delimiters.map((delimiter) => typedRule(delimiter, this.type));
        },
        addPasteRules: () => [],
      });
    });
  },
});

/** Like a `VERBATIM` block, but for markdown within a line, such as an HTML tag. */
const Verbatim = Mark.create({
  name: 'verbatim',
  code: true,
  inclusive: false,
  parseHTML: () => [{ tag: 'span.verbatim' }],
  renderHTML: () => ['span', { class: 'verbatim' }, 0],
});

/** Marks the line breaks that had no spaces before them, which are written back in the same way. */
const SoftBreaks = Extension.create({
  name: 'softBreaks',
  addGlobalAttributes: () => [
    { types: ['hardBreak'], attributes: { isSoft: { default: false, rendered: false } } },
  ],
});

/**
 * Remembers the marker of a list: "-" for "- a", and ")" for "1) a". In markdown, two lists in a row must have
 * different ones.
 */
const ListMarkers = Extension.create({
  name: 'listMarkers',
  addGlobalAttributes: () => [
    {
      types: ['bulletList', 'taskList', 'orderedList'],
      attributes: { marker: { default: null, rendered: false } },
    },
    // The number of an item, if those of its list aren't consecutive, as in "1. 2. 5."
    { types: ['listItem'], attributes: { value: { default: null, keepOnSplit: false } } },
  ],
});

/** If the user splits a numbered list, the second half continues the count. */
const Numbers = Extension.create({
  name: 'numbers',
  addProseMirrorPlugins: () => [
    new Plugin({
      appendTransaction(transactions, { selection: before }, { doc, tr }) {
        const list = before.$from.node(1);
        if (list?.type.name !== 'orderedList' || transactions.some(isHistoryTransaction)) return;
        // The first half still has the old list's first item, and the second half its last.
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

/**
 * Disables Tab if the selection begins in a code block and ends after it: the library would turn all of it into code.
 */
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
 * Keeps Tab in the editor while the user is writing: in the toolbar, their next space would press "Undo". Keyboard
 * users leave with Escape and Tab, or with Tab alone if they have just come by Tab.
 */
const TabKey = Extension.create({
  name: 'tabKey',
  // Lists, tables and code handle the key first.
  priority: 1,
  addKeyboardShortcuts: () => ({ Tab: () => true, 'Shift-Tab': () => true }),
  addProseMirrorPlugins() {
    /** "leaving": the next Tab leaves the editor. */
    let user: 'away' | 'writing' | 'leaving' = 'away';
    const keydown = (_: unknown, { key }: KeyboardEvent) => {
      const isLast = key === 'Tab' && user === 'leaving';
      if (isLast) user = 'away';
      else if (key !== 'Shift') user = key === 'Escape' ? 'leaving' : 'writing';
      return isLast;
    };
    // Tab has moved the focus into the editor, so the next Tab leaves it again.
    const keyup = (_: unknown, { key }: KeyboardEvent) => {
      if (key === 'Tab' && user === 'away') user = 'leaving';
    };
    const mousedown = () => {
      user = 'writing';
    };
    return [new Plugin({ props: { handleDOMEvents: { keydown, keyup, mousedown } } })];
  },
});

/** In markdown, a table cell has one line of text, without lists or headings. */
const IN_A_CELL = { content: 'paragraph+' };

/** Formats that markdown lacks would be lost when the document is saved. */
export const extensions = [
  Kit.configure({
    code: false,
    underline: false,
    link: {
      openOnClick: false,
      autolink: false,
      linkOnPaste: false,
      // Otherwise, "README.md" would become a link.
      shouldAutoLink: (address) => /^(?:https?:|www\.)|@/i.test(address),
    },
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
  // The library's own label is English, which would change the direction of an Arabic list.
  TaskItem.configure({
    nested: true,
    a11y: { checkboxLabel: ({ firstChild }) => firstChild?.textContent || '☐' },
  }),
  TableKit.configure({ tableCell: false, tableHeader: false }),
  TableCell.extend(IN_A_CELL),
  TableHeader.extend(IN_A_CELL),
];
