import { type ChainedCommands, Editor, Extension } from '@tiptap/core';
import { type Fragment, type Node, Slice } from '@tiptap/pm/model';
import { EditorState, Plugin, TextSelection } from '@tiptap/pm/state';
import { Decoration, DecorationSet } from '@tiptap/pm/view';
import {
  EDITOR_FORMATS,
  type EditorCommand,
  type EditorQuestion,
  type EditorSettings,
  type MessageFromEditor,
  type MessageToEditor,
} from '@/canvas/data/editor/editorMessages';
import { codeBlockView, drawDiagram } from './codeBlockView';
import { extensions, VERBATIM } from './extensions';
import { fitToMarkdown } from './fitToMarkdown';
import { mapPosition } from './mapPosition';
import { openDocument } from './openDocument';
import { pastedPictures, setPictureUrl } from './pastedPictures';
import { pictureView } from './pictureView';
import { keepListApart, readMarkup } from './readMarkup';
import { keepListsApart, writeBlock } from './writeMarkdown';

/* The script of the rich editor's page, which metro.config.js bundles separately. */

const page = window as unknown as { ReactNativeWebView: { postMessage: (text: string) => void } };
const post = (message: MessageFromEditor) => page.ReactNativeWebView.postMessage(JSON.stringify(message));
const root = document.documentElement;

const EXAMPLE = 'E = mc^2';

/** "Select all" includes the empty line below a list or code, which would become a part of it. */
const withoutLastLine = (chain: ChainedCommands) =>
  chain.command(({ tr }) => {
    const { doc, selection } = tr;
    const end = doc.content.size - 2;
    if (doc.lastChild?.childCount === 0 && selection.from <= end && selection.to > end)
      tr.setSelection(TextSelection.between(doc.resolve(selection.from), doc.resolve(end)));
    return true;
  });

/** Joins the blocks of code in the selection, because the library makes one of each selected line. */
const joinCode = (chain: ChainedCommands) =>
  chain.command(({ tr }) => {
    const { from, to } = tr.selection;
    const starts: number[] = [];
    tr.doc.nodesBetween(from, to, ({ type }, at) => {
      if (at > from && type.name === 'codeBlock' && tr.doc.resolve(at).nodeBefore?.type === type)
        starts.unshift(at);
    });
    for (const start of starts) tr.insertText('\n', start - 1).join(start + 1);
    return true;
  });

const COMMANDS: Record<
  EditorCommand,
  (chain: ChainedCommands, href: string, editor: Editor) => ChainedCommands
> = {
  undo: (chain) => chain.undo(),
  redo: (chain) => chain.redo(),
  heading1: (chain) => chain.toggleHeading({ level: 1 }),
  heading2: (chain) => chain.toggleHeading({ level: 2 }),
  heading3: (chain) => chain.toggleHeading({ level: 3 }),
  bold: (chain) => chain.toggleBold(),
  italic: (chain) => chain.toggleItalic(),
  strike: (chain) => chain.toggleStrike(),
  code: (chain) => chain.toggleMark('code'),
  bulletList: (chain) => withoutLastLine(chain).toggleBulletList(),
  orderedList: (chain) => withoutLastLine(chain).toggleOrderedList(),
  taskList: (chain) => withoutLastLine(chain).toggleTaskList(),
  blockquote: (chain) => chain.toggleBlockquote(),
  codeBlock: (chain) => joinCode(withoutLastLine(chain).toggleCodeBlock()),
  // Markdown has no table within a table. A new one goes behind the selected text, which the library would replace.
  insertTable: (chain, _, editor) =>
    editor.isActive('table')
      ? chain
      : chain.setTextSelection(editor.state.selection.to).insertTable({ rows: 3, cols: 3 }),
  insertMath(chain, _, { state: { doc, selection } }) {
    const isInCode = selection.$to.parent.type.spec.code;
    const formula = (!isInCode && doc.textBetween(selection.from, selection.to, '\n').trim()) || EXAMPLE;
    return (
      chain
        // A formula within code or another formula goes below it.
        .insertContentAt(isInCode ? selection.$to.after() : selection, {
          type: 'codeBlock',
          attrs: { language: VERBATIM },
          content: [{ type: 'text', text: `$$\n${formula}\n$$` }],
        })
        .command(({ tr, commands }) => {
          let from = 0;
          tr.doc.nodesBetween(0, tr.selection.to, ({ text }, at) => {
            if (text?.includes(formula)) from = at + text.indexOf(formula);
          });
          return commands.setTextSelection({ from, to: from + formula.length });
        })
    );
  },
  link: (chain, href, editor) =>
    editor.state.selection.empty && !editor.isActive('link')
      ? chain.insertContent({ type: 'text', text: href, marks: [{ type: 'link', attrs: { href } }] })
      : chain.extendMarkRange('link').setLink({ href }),
  unlink: (chain) => chain.unsetLink(),
};

const MARKUP = /data-pm-slice|<(?:h\d|[uo]l|table|strong|b|em|i|a|img|blockquote|pre|code|p)\b/i;

const WEB_ADDRESS = /^(?:https?:\/\/|www\.)\S+$/i;

/** Matches what a code editor adds to copied text, if that is code. */
const CODE = /"mode":"(?!plaintext"|markdown")/;

function countLines(content: Fragment) {
  let count = 0;
  content.descendants(({ isTextblock }) => {
    count += Number(isTextblock);
  });
  return count;
}

/**
 * When a list is pasted into a table, the cell gets its first item, and the others end up between two halves of the
 * table.
 */
function wouldSplitTable({ content }: Slice) {
  const fitsIntoCell = ({ type }: Node) => type.isInline || type.name === 'paragraph' || type.spec.tableRole;
  return countLines(content) > 1 && !content.content.every(fitsIntoCell);
}

function createEditor({ copy, editable }: EditorSettings) {
  const awaited = new Map<string, (answer: string | null) => void>();
  const answers = new Map<string, Promise<string | null>>();
  const askApp = (about: EditorQuestion) => (source: string) => {
    const question = about + source;
    const answer = answers.get(question) ?? new Promise((resolve) => awaited.set(question, resolve));
    if (!answers.has(question)) post({ type: 'ask', about, source });
    answers.set(question, answer);
    return answer;
  };
  const drawMath = askApp('formula');
  const findPicture = askApp('picture');
  const drawings = new Plugin({
    props: {
      // Keeps all numbers and texts of a list on the same side.
      decorations({ doc }) {
        const blocks: Decoration[] = [];
        doc.forEach((block, at) => {
          blocks.push(Decoration.node(at, at + block.nodeSize, { dir: 'auto' }));
        });
        return DecorationSet.create(doc, blocks);
      },
      nodeViews: {
        codeBlock: (node) => codeBlockView(node, { drawMath, drawDiagram, copy }),
        image: (node) => pictureView(node, findPicture, copy),
      },
    },
  });

  const editor = new Editor({
    element: document.body.appendChild(document.createElement('div')),
    extensions: [
      ...extensions,
      Extension.create({ name: 'drawings', addProseMirrorPlugins: () => [drawings] }),
    ],
    editable,
    editorProps: {
      attributes: { role: 'textbox', 'aria-multiline': 'true', 'aria-label': copy.editor },
      transformPastedHTML: (html) => newPictures.replaceIn(fitToMarkdown(html)),
      // If this returns null, the library reads the text itself, although its types don't allow that.
      clipboardTextParser: (text, _context, isPlain) => (isPlain ? null : readPasted(text)) as Slice,
      // Several lines are copied as markdown for other programs, so that lists keep their bullets and numbers.
      clipboardTextSerializer: ({ content }) =>
        countLines(content) > 1
          ? keepListsApart(content.content).map(writeBlock).join('\n\n').trimEnd()
          : content.textBetween(0, content.size, '', ({ type }) => (type.name === 'hardBreak' ? '\n' : '')),
      handlePaste(view, { clipboardData }, slice) {
        if (insertPictures(clipboardData) || linkSelection(slice)) return true;
        const text = clipboardData?.getData('text/plain');
        if (text && editor.isActive('table') && wouldSplitTable(slice)) return view.pasteText(text);
        // A code editor copies HTML that has colours, but no structure.
        const html = clipboardData?.getData('text/html');
        if (!text || !html || MARKUP.test(html)) {
          // The editor's own HTML says where its first and last items were cut.
          const isWhole = countLines(slice.content) > 1 && !html?.includes('data-pm-slice');
          const apart = isWhole ? keepListApart(slice, view.state.selection) : slice;
          return apart !== slice && insertPasted(apart);
        }
        const source = clipboardData?.getData('vscode-editor-data') ?? '';
        const isCode = CODE.test(source);
        const isLine = !text.trim().includes('\n');
        // The library turns lines of code into a block with the right language.
        if (isCode && !isLine && !editor.isActive('table')) return false;
        // In a line of a mail, "2*3*4" is a product and not markdown.
        const pasted = isCode || (isLine && !source) ? null : readPasted(text);
        if (!pasted) return view.pasteText(text);
        return insertPasted(keepListApart(Slice.maxOpen(pasted.content, false), view.state.selection));
      },
      handleClick(_view, _position, { target }) {
        const url = target instanceof Element && target.closest('a')?.getAttribute('href');
        if (url) post({ type: 'linkPress', url });
      },
    },
    onUpdate() {
      // An empty last line that the editor adds by itself isn't an edit.
      const next = opened.toMarkdown(editor.state.doc);
      if (next !== value) post({ type: 'change', value: next });
      value = next;
    },
    onTransaction() {
      post({ type: 'cursor', cursor: editor.state.selection.head });
      reportSelection();
    },
  });
  /** A table cell can't contain blocks such as lists, and a block of code no formatting. */
  const readPasted = (text: string) =>
    editor.isActive('table') || editor.isActive('codeBlock')
      ? null
      : readMarkup(text, editor.schema, editor.state.selection);

  /** Inserts it like the library, which then links its addresses. */
  function insertPasted(pasted: Slice) {
    const change = editor.state.tr.replaceSelection(pasted).setMeta('uiEvent', 'paste');
    editor.view.dispatch(change.scrollIntoView());
    return true;
  }

  /** Links the selected words to a pasted address, which would replace a selected address. */
  function linkSelection({ content }: Slice) {
    const { selection, doc } = editor.state;
    const address = content.textBetween(0, content.size, ' ', ' ');
    const selected = doc.textBetween(selection.from, selection.to);
    if (selection.empty || !WEB_ADDRESS.test(address) || WEB_ADDRESS.test(selected)) return false;
    return editor.commands.setLink({ href: address.replace(/^www/i, 'http://$&') });
  }

  let unreadCount = 0;
  const newPictures = pastedPictures(async (name, reading) => {
    answers.set(`picture${name}`, reading);
    post({ type: 'reading', isReading: ++unreadCount > 0 });
    post({ type: 'newPicture', name, bytes: await reading });
    post({ type: 'reading', isReading: --unreadCount > 0 });
  });

  function insertPictures(data: DataTransfer | null) {
    const pictures = Array.from(data?.files ?? []).filter(({ type }) => type.startsWith('image/'));
    // Office programs also copy a picture of the copied text.
    const isText = data?.getData('text/plain').trim() && data.getData('text/html');
    if (pictures.length === 0 || isText || editor.isActive('codeBlock')) return false;
    editor.commands.insertContent(
      pictures.map((picture) => ({ type: 'image', attrs: { src: newPictures.nameFor(picture) } })),
    );
    return true;
  }

  let value = '';
  let opened = openDocument(value, editor.schema);
  let reported = '';

  function reportSelection() {
    const active = {
      ...Object.fromEntries(EDITOR_FORMATS.map((format) => [format, editor.isActive(format)])),
      heading: editor.getAttributes('heading').level,
      inTable: editor.isActive('table'),
      canUndo: editor.can().undo(),
      canRedo: editor.can().redo(),
    };
    if (JSON.stringify(active) !== reported) post({ type: 'selectionState', active });
    reported = JSON.stringify(active);
  }

  return function handleMessage(message: MessageToEditor) {
    if ('theme' in message) {
      for (const [name, color] of Object.entries(message.theme)) root.style.setProperty(`--${name}`, color);
      root.style.colorScheme = message.theme.mode;
    }
    if ('locale' in message) Object.assign(root, { lang: message.locale, dir: message.direction });
    if ('value' in message) {
      value = message.value;
      opened = openDocument(value, editor.schema);
      // The new state has an empty history: an undo mustn't bring back the replaced text.
      const { doc: before, plugins } = editor.state;
      const { anchor, head } = editor.state.selection;
      const [from, to] = [anchor, head].map((position) =>
        opened.doc.resolve(mapPosition(opened.doc, before, position)),
      );
      const selection = from && to && TextSelection.between(from, to);
      editor.view.updateState(EditorState.create({ doc: opened.doc, selection, plugins }));
      reportSelection();
    }
    const chain = () => editor.chain().focus();
    if (message.type === 'init') {
      root.style.setProperty('--placeholder', JSON.stringify(message.placeholder ?? ''));
      if (message.cursor > 0) {
        editor.commands.setTextSelection(message.cursor);
        // Pictures above the cursor load later, and would push it off the screen.
        const keepCentred = new ResizeObserver(() =>
          scrollBy(0, editor.view.coordsAtPos(editor.state.selection.head).top - innerHeight / 2),
        );
        keepCentred.observe(editor.view.dom);
        for (const event of ['wheel', 'pointerdown', 'keydown'])
          addEventListener(event, () => keepCentred.disconnect(), { once: true, capture: true });
      }
    }
    if (message.type === 'setEditable') editor.setEditable(message.editable, false);
    if (message.type === 'command') COMMANDS[message.name](chain(), message.args?.href ?? '', editor).run();
    if (message.type === 'insertImage') chain().setImage({ src: message.url, alt: message.alt }).run();
    if (message.type === 'focus') {
      const top = scrollY;
      editor.view.focus();
      // Safari scrolls to the cursor.
      scrollTo(0, top);
    }
    if (message.type === 'placePicture') {
      const { name, address } = message;
      // The picture is already shown, and needn't be loaded from its new URL.
      answers.set(`picture${address}`, findPicture(name));
      setPictureUrl(editor, name, address);
    }
    if (message.type === 'answer') awaited.get(message.about + message.source)?.(message.answer);
  };
}

let handleMessage: ((message: MessageToEditor) => void) | undefined;

function receive(json: string) {
  const message: MessageToEditor = JSON.parse(json);
  try {
    if (message.type === 'init') handleMessage = createEditor(message);
    handleMessage?.(message);
  } catch (error) {
    // If the page can't open a text, its next change would overwrite that. So the app closes the editor.
    post({ type: 'value' in message ? 'error' : 'log', message: String(error) });
  }
}

Object.assign(window, { __canvasEditorBridge: receive });
addEventListener('securitypolicyviolation', ({ blockedURI }) => post({ type: 'blocked', url: blockedURI }));
post({ type: 'ready' });
