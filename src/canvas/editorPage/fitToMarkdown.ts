import { areConsecutive } from '@/markdown/data/itemNumbers';

/** A separate document, in which no pictures load and no scripts run. */
const page = document.implementation.createHTMLDocument();

function make(tag: string, ...content: Node[]) {
  const element = page.createElement(tag);
  element.append(...content);
  return element;
}

/** Turns HTML that was copied from another program into structures that markdown has. */
export function fitToMarkdown(html: string): string {
  // HTML from this editor already fits. That of similar editors may have merged cells.
  if (html.includes('data-pm-slice') && !/(?:col|row)span=/.test(html)) return html;
  const body = make('div');
  body.innerHTML = html;
  // Such a picture is a local file of the other program, which can't be read here.
  for (const picture of body.querySelectorAll('img[src^="file:"]')) picture.remove();
  for (const list of body.querySelectorAll('ul, ol')) dropItemNumbers(list);
  makeLists(body.querySelectorAll('p[style*="mso-list:"]'));
  for (const table of body.querySelectorAll('table')) fitTable(table);
  return body.innerHTML;
}

/** Some programs number each item. Here, only the list has a number, unless its items have gaps between theirs. */
function dropItemNumbers(list: Element) {
  const items = list.querySelectorAll<HTMLLIElement>(':scope > li');
  const numbers = Array.from(items, ({ value }) => value);
  if (!numbers[0] || !areConsecutive(numbers)) return;
  list.setAttribute('start', String(numbers[0]));
  for (const item of items) item.removeAttribute('value');
}

/** Word processors copy list items as paragraphs, each with a level and a marker. This turns them into lists. */
function makeLists(items: Iterable<Element>) {
  /** The lists around the previous item, from the outermost to the innermost. */
  let open: { level: number; list: Element }[] = [];
  for (const item of items) {
    // There may be a line break within the style: "mso-list:\nl0 level1 lfo1".
    const level = Number(/\slevel(\d)/.exec(item.getAttribute('style') ?? '')?.[1]);
    const marker = item.querySelector('[style*="mso-list:"]');
    const text = marker?.textContent ?? '';
    // In a contract, "Article I.", "3.1" and "(c)" are names. Markdown's lists can't have these, so they stay
    // paragraphs.
    if (!level || /\w[\s.]+\w|\(/.test(text)) continue;
    const tag = /[\d.)]/.test(text) ? 'ol' : 'ul';
    const [, start = 1] = /(\d+)\D*$/.exec(text) ?? [];
    marker?.remove();

    if (item.previousElementSibling !== open[0]?.list) open = [];
    open = open.filter((one) => one.level < level || (one.level === level && one.list.localName === tag));
    const parent = open.at(-1);
    if (parent?.level !== level) {
      const list = Object.assign(make(tag), { start });
      if (parent) parent.list.lastElementChild?.append(list);
      else item.before(list);
      open.push({ level, list });
    }
    open.at(-1)?.list.append(make('li', item));
  }
}

const BLOCKS = 'ul, ol, li, h1, h2, h3, h4, h5, h6, blockquote';

const hasText = ({ textContent }: Element) => !!textContent?.trim();

/**
 * Adapts a table to markdown, whose cells only have lines of text and can't be merged. Merged cells are split, and the
 * first one keeps the text.
 */
function fitTable(table: HTMLTableElement) {
  const rows = Array.from(table.rows);
  const cells = rows.flatMap((row) => Array.from(row.cells));
  const hasColumns = rows.some((row) => Array.from(row.cells).filter(hasText).length > 1);
  // A single cell of a spreadsheet, or a table that only arranges the parts of a mail: keep just the contents.
  if (cells.length === 1 || table.querySelector(hasColumns ? 'table' : `table, ${BLOCKS}`))
    return table.replaceWith(...cells.map((cell) => make('div', ...cell.childNodes)));

  for (const cell of cells) {
    const covered = Array.from({ length: cell.colSpan - 1 }, () => cell.cloneNode());
    cell.after(...covered);
  }
  rows.forEach((row, index) => {
    const below = rows[index + 1];
    Array.from(row.cells).forEach((cell, column) => {
      const covered = cell.cloneNode() as HTMLTableCellElement;
      covered.rowSpan = cell.rowSpan - 1;
      if (cell.rowSpan > 1) below?.insertBefore(covered, below.cells[column] ?? null);
      cell.rowSpan = cell.colSpan = 1;
    });
  });
  // A title may claim to cover 100 columns, so this removes the cells beyond the last real one.
  const width = Math.max(0, ...cells.map(({ cellIndex }) => cellIndex + 1));
  for (const row of rows) while (row.cells.length > width) row.deleteCell(-1);
  for (const block of table.querySelectorAll(BLOCKS)) block.replaceWith(make('div', ...block.childNodes));
}
