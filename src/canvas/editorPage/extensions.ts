import { Extension, Mark, markInputRule } from '@tiptap/core';
import { Image } from '@tiptap/extension-image';
import { TaskItem, TaskList } from '@tiptap/extension-list';
import { TableKit } from '@tiptap/extension-table';
import { StarterKit } from '@tiptap/starter-kit';

/** The "language" of a code block that is markdown itself and is written back without a fence: HTML, a formula. */
export const VERBATIM = ' verbatim';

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

/** Only what markdown can say: anything else would be lost with the first save. */
export const extensions = [
  StarterKit.configure({ code: false, underline: false, link: { openOnClick: false, autolink: false } }),
  Code,
  Verbatim,
  SoftBreaks,
  Image.configure({ inline: true, allowBase64: true }),
  TaskList,
  TaskItem.configure({ nested: true }),
  TableKit,
];
