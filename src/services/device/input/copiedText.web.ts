/**
 * Makes the page copy clean HTML and plain text. Browsers copy a text as it looks: white letters from a dark screen,
 * lists without their numbers, and no formulas. `readNode` turns the selection into parts, and `join` these into HTML
 * and text.
 */
export const installCopyHandler = () => document.addEventListener('copy', copySelection);

function copySelection(event: ClipboardEvent) {
  const selection = getSelection();
  if (event.defaultPrevented || !selection?.rangeCount || selection.isCollapsed || isField(event.target))
    return;
  const range = selection.getRangeAt(0).cloneRange();
  // Some versions of Firefox divide a selection at each element that can't be selected, such as a code block's header.
  const { endContainer, endOffset } = selection.getRangeAt(selection.rangeCount - 1);
  range.setEnd(endContainer, endOffset);
  const common = whereSelected(range);
  const element = common instanceof Element ? common : common.parentElement;
  // Several lines of code are copied as code, which keeps their indentation.
  const codeBlock = range.toString().includes('\n') && element?.closest('[translate=no]');
  const copied = asDocument(readNode(codeBlock || common, range));
  if (!copied.text.trim() || !event.clipboardData) return;
  event.clipboardData.setData('text/html', copied.html);
  event.clipboardData.setData('text/plain', copied.text);
  event.preventDefault();
}

/**
 * Returns the innermost node that contains all that is selected. A triple click selects a list item's text up to the
 * beginning of the next item, so the range's own common ancestor would be the list.
 */
function whereSelected(range: Range) {
  const used = range.cloneRange();
  while (!used.collapsed) {
    const { endContainer, endOffset } = used;
    const last = endContainer.childNodes[endOffset - 1];
    if (endOffset === 0) used.setEndBefore(endContainer);
    // A formula has no text, but is copied.
    else if (!last || (last instanceof Element && last.getAttribute('role') === 'img')) break;
    else used.setEnd(last, last instanceof Text ? last.length : last.childNodes.length);
  }
  return used.commonAncestorContainer;
}

/** Browsers copy the text of a field correctly. */
const isField = (target: EventTarget | null) =>
  target instanceof HTMLElement && (target.isContentEditable || /^(INPUT|TEXTAREA)$/.test(target.tagName));

type Kind = 'inline' | 'block' | 'item' | 'row' | 'cell';
/** `mark` is the "•", "☑" or "2." before a list item. */
type Part = { kind: Kind; html: string; text: string; mark?: string };

const SEPARATORS: Record<Kind, string> = { inline: '', block: '\n\n', item: '\n', row: '\n', cell: '\t' };

function wrap(kind: Kind, html: string, first: Part) {
  if (kind === 'row') return `<table>${html}</table>`;
  if (kind === 'cell') return `<tr>${html}</tr>`;
  if (kind !== 'item') return html;
  const number = numberOf(first);
  return Number.isNaN(number) ? `<ul>${html}</ul>` : `<ol start="${number}">${html}</ol>`;
}

const numberOf = ({ mark = '' }: Part) => Number.parseInt(mark, 10);
/**
 * Whether the part belongs to the same group as the last one: 3 follows 2, because an `<ol>` can't skip a number.
 * Without numbers, it always does, as `Object.is(NaN, NaN)` is true.
 */
const continuesList = (last: Part, part: Part) => Object.is(numberOf(part), numberOf(last) + 1);

/**
 * Joins texts with separators, and wraps neighbours of the same kind: two items become `<ul><li>…</li><li>…</li></ul>`.
 */
function join(parts: Part[]): Omit<Part, 'kind'> {
  let html = '';
  let text = '';
  let group: Part[] = [];
  const endGroup = () => {
    const [first] = group;
    if (first) html += wrap(first.kind, group.map((part) => part.html).join(''), first);
    group = [];
  };
  // Keeps empty cells, as the columns after them would shift.
  for (const part of parts.filter(({ kind, text }) => text || kind === 'cell')) {
    const last = group.at(-1);
    if (last) text += last.kind === part.kind ? SEPARATORS[part.kind] : '\n\n';
    if (last && (last.kind !== part.kind || !continuesList(last, part))) endGroup();
    text += part.text;
    group.push(part);
  }
  endGroup();
  return { html, text };
}

/** Adds a row around cells that have none, and leaves out the `<p>` of a single paragraph. */
function asDocument(parts: Part[]) {
  const { html, text } = join(parts[0]?.kind === 'cell' ? [{ kind: 'row', ...join(parts) }] : parts);
  return { html: parts.length === 1 ? withoutSingleParagraph(html) : html, text };
}

const readChildren = (node: Node, range: Range) =>
  [...node.childNodes].flatMap((child) => readNode(child, range));

function readNode(node: Node, range: Range): Part[] {
  if (!range.intersectsNode(node)) return [];
  // Text directly in the body is only the whitespace of public/index.html.
  if (node instanceof Text) return node.parentNode === document.body ? [] : [readText(node, range)];
  if (!(node instanceof HTMLElement) || node.inert || node.ariaHidden === 'true') return [];
  const { display, userSelect, webkitUserSelect } = getComputedStyle(node);
  if (display === 'none' || (userSelect ?? webkitUserSelect) === 'none') return [];

  const role = node.getAttribute('role');
  if (role === 'img') return readPicture(node);
  // In a reply, a source's number is a link without an `<a>`.
  const isSourceNumber =
    role === 'link' && !(node instanceof HTMLAnchorElement) && /^\d+$/.test(node.textContent);
  if (isSourceNumber) return [sourceNumber(node.textContent)];
  if (role === 'listitem') return [readItem(node, range)];
  // TextColumn.web.tsx marks code like this.
  const isCodeBlock = display !== 'inline' && node.getAttribute('translate') === 'no';
  if (isCodeBlock) return [readCode(node, range)];

  // What is typed into a text area isn't in its own text node.
  const parts =
    node instanceof HTMLTextAreaElement ? [readText(new Text(node.value), range)] : readChildren(node, range);
  const { html, text } = join(parts);
  if (role === 'cell' || role === 'columnheader') {
    const cell = role === 'cell' ? 'td' : 'th';
    return [
      {
        kind: 'cell',
        html: `<${cell}>${withoutSingleParagraph(html)}</${cell}>`,
        text: text.replace(/\s*\n\s*/g, ' '),
      },
    ];
  }
  if (role === 'row') return [{ kind: 'row', html, text }];
  if (role === 'heading') {
    // Levels 1 and 2 are the titles of the screen and the message, so a reply's level 3 becomes `<h1>`.
    const level = Math.max(1, Number(node.ariaLevel ?? 3) - 2);
    return [{ kind: 'block', html: `<h${level}>${html}</h${level}>`, text }];
  }
  if (node instanceof HTMLAnchorElement && node.href)
    return [{ kind: 'inline', html: `<a href="${escapeHtml(node.href)}">${html}</a>`, text }];
  // A block with text of its own is a paragraph.
  const isParagraph =
    display !== 'inline' && parts.some((part) => part.kind === 'inline' && part.text.trim());
  return isParagraph ? [{ kind: 'block', html: `<p>${html}</p>`, text }] : parts;
}

const withoutSingleParagraph = (html: string) =>
  html.split('<p>').length === 2 ? html.replace(/<\/?p>/g, '') : html;

const escapeHtml = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;').replaceAll('"', '&quot;');

const selectedText = (node: Text, { startContainer, startOffset, endContainer, endOffset }: Range) =>
  node.data.slice(node === startContainer ? startOffset : 0, node === endContainer ? endOffset : undefined);

/** The app's fonts have a family for each weight, such as "Inter-SemiBold". */
const isBold = ({ fontWeight, fontFamily }: CSSStyleDeclaration) =>
  Number(fontWeight) >= 600 || /^[^,]*Bold/.test(fontFamily);
const isItalic = ({ fontStyle, fontFamily }: CSSStyleDeclaration) =>
  fontStyle === 'italic' || /^[^,]*Italic/.test(fontFamily);

/** A text is only marked as bold or italic if the block around it isn't. */
function styleOfBlock(element: Element): CSSStyleDeclaration {
  const style = getComputedStyle(element);
  return style.display === 'inline' && element.parentElement ? styleOfBlock(element.parentElement) : style;
}

/**
 * Whether the element, or one around it up to the nearest block, is struck through: `text-decoration` isn't inherited.
 */
const isStruck = (element: Element | null): boolean => {
  if (!element) return false;
  const { display, textDecorationLine } = getComputedStyle(element);
  return (
    textDecorationLine.includes('line-through') || (display === 'inline' && isStruck(element.parentElement))
  );
};

function readText(node: Text, range: Range): Part {
  const text = selectedText(node, range);
  const parent = node.parentElement;
  let html = escapeHtml(text).replaceAll('\n', '<br>');
  if (parent && text.trim()) {
    const [style, blockStyle] = [getComputedStyle(parent), styleOfBlock(parent)];
    if (isItalic(style) && !isItalic(blockStyle)) html = `<em>${html}</em>`;
    if (isBold(style) && !isBold(blockStyle)) html = `<strong>${html}</strong>`;
    if (isStruck(parent)) html = `<s>${html}</s>`;
  }
  return { kind: 'inline', html, text };
}

const TICK_BOX = /^[☐☑]$/;

/** Copies a formula as TeX, and a tick box as "☐" or "☑". Leaves out other pictures. */
function readPicture(picture: HTMLElement): Part[] {
  const label = picture.ariaLabel ?? '';
  const isTickBox = TICK_BOX.test(label);
  if (!isTickBox && picture.dataset.testid !== 'formula') return [];
  const text = isTickBox ? label : `$${label}$`;
  return [{ kind: 'inline', html: escapeHtml(text), text }];
}

/** Puts a source's number in brackets, because "40 minutes 1" would read as part of the sentence. */
const sourceNumber = (number: string): Part => ({
  kind: 'inline',
  html: `[${number}]`,
  text: `[${number}]`,
});

/** In a reply, the first element of a list item is its bullet, number or tick box. */
function readItem(item: HTMLElement, range: Range): Part {
  const first = item.firstElementChild;
  const firstText = first?.ariaLabel ?? first?.textContent ?? '';
  const mark = /^(?:[•☐☑]|\d+\.)$/.test(firstText) ? firstText : '';
  const parts = [...item.childNodes].flatMap((child) =>
    mark && child === first ? [] : readNode(child, range),
  );
  const { html, text } = join(parts);
  const lines = text.replace(/\n+/g, '\n   ');
  return {
    kind: 'item',
    mark,
    html: `<li>${TICK_BOX.test(mark) ? `${mark} ` : ''}${withoutSingleParagraph(html)}</li>`,
    text: lines && `${mark} ${lines}`.trim(),
  };
}

function readCode(code: HTMLElement, range: Range): Part {
  const pieces = [...code.children].filter((piece) => range.intersectsNode(piece));
  const lines = pieces.map((piece) => {
    const texts = document.createTreeWalker(piece, NodeFilter.SHOW_TEXT);
    let line = '';
    while (texts.nextNode())
      if (range.intersectsNode(texts.currentNode)) line += selectedText(texts.currentNode as Text, range);
    return line;
  });
  const text = lines.join('\n');
  return { kind: 'block', html: `<pre><code>${escapeHtml(text)}</code></pre>`, text };
}
