import { areConsecutive } from '@/markdown/data/itemNumbers';

/** A separate document, in which no pictures load and no scripts run. */
const page = document.implementation.createHTMLDocument();

function make(tag: string, ...content: Node[]) {
  const element = page.createElement(tag);
  element.append(...content);
  return element;
}

/** Turns HTML from another program into structures that markdown has. */
export function fitToMarkdown(html: string): string {
  // HTML from this editor already fits. It has `data-pm-slice`, but so has HTML from similar editors, which may have
  // merged cells.
  if (html.includes('data-pm-slice') && !/(?:col|row)span=/.test(html)) return html;
  const body = make('div');
  body.innerHTML = html;
  // These are local files of the other program.
  for (const picture of body.querySelectorAll('img[src^="file:"]')) picture.remove();
  // In markdown, a description can't have a single bracket, as in "[0, 1)".
  for (const picture of body.querySelectorAll('img'))
    picture.alt = picture.alt.replace(/[\s[\]]+/g, ' ').trim();
  for (const list of body.querySelectorAll('ul, ol')) dropItemNumbers(list);
  for (const list of body.querySelectorAll('ul')) readTickBoxes(list);
  makeLists(body.querySelectorAll('p[style*="mso-list:"]'));
  for (const table of body.querySelectorAll('table')) fitTable(table);
  return body.innerHTML;
}

/** Some programs number each item. If the items count up, only the list needs a number. */
function dropItemNumbers(list: Element) {
  const items = list.querySelectorAll<HTMLLIElement>(':scope > li');
  const numbers = Array.from(items, ({ value }) => value);
  if (!numbers[0] || !areConsecutive(numbers)) return;
  list.setAttribute('start', String(numbers[0]));
  for (const item of items) item.removeAttribute('value');
}

// Some programs copy the picture of a checkbox.
const TICK_BOX = 'input[type="checkbox"], li[role="checkbox"] > img';
const TICKED_BOX = 'input[checked], li[aria-checked="true"] > img';

/** Marks a list as a checklist if each item begins with a checkbox or, as in the app's own replies, with "☐" or "☑". */
function readTickBoxes(list: HTMLElement) {
  const items = Array.from(list.querySelectorAll<HTMLElement>(':scope > li'), (item) => {
    const box = item.querySelector(TICK_BOX);
    const sign = /^\s*([☐☑])/.exec(item.textContent)?.[1];
    return { item, sign, box: box?.closest('li') === item ? box : null };
  });
  if (items.length === 0 || !items.every(({ sign, box }) => sign || box)) return;
  list.dataset.type = 'taskList';
  for (const { item, sign, box } of items) {
    item.dataset.type = 'taskItem';
    item.dataset.checked = String(sign === '☑' || box?.matches(TICKED_BOX) === true);
    box?.remove();
    if (sign) item.innerHTML = item.innerHTML.replace(sign, '');
  }
}

/** Word processors write list items as paragraphs with a level and a marker ("mso-list"). */
function makeLists(items: Iterable<Element>) {
  /** From the outermost list to the innermost. */
  let openLists: { level: number; list: Element }[] = [];
  for (const item of items) {
    // The style may contain a line break: "mso-list:\nl0 level1 lfo1".
    const level = Number(/\slevel(\d)/.exec(item.getAttribute('style') ?? '')?.[1]);
    const marker = item.querySelector('[style*="mso-list:"]');
    const text = marker?.textContent ?? '';
    // In a contract, "Article I.", "3.1" and "(c)" are names, which markdown's lists can't have.
    if (!level || /\w[\s.]+\w|\(/.test(text)) continue;
    const tag = /[\d.)]/.test(text) ? 'ol' : 'ul';
    const [, start = 1] = /(\d+)\D*$/.exec(text) ?? [];
    marker?.remove();

    // The open lists end if they aren't right before this item.
    if (item.previousElementSibling !== openLists[0]?.list) openLists = [];
    openLists = openLists.filter(
      (one) => one.level < level || (one.level === level && one.list.localName === tag),
    );
    const parent = openLists.at(-1);
    if (parent?.level !== level) {
      const list = Object.assign(make(tag), { start });
      if (parent) parent.list.lastElementChild?.append(list);
      else item.before(list);
      openLists.push({ level, list });
    }
    openLists.at(-1)?.list.append(make('li', item));
  }
}

const BLOCKS = 'ul, ol, li, h1, h2, h3, h4, h5, h6, blockquote';

const hasText = ({ textContent }: Element) => !!textContent?.trim();

/** In markdown, table cells only have lines of text. Merged cells are split. */
function fitTable(table: HTMLTableElement) {
  const rows = Array.from(table.rows);
  const cells = rows.flatMap((row) => Array.from(row.cells));
  const hasColumns = rows.some((row) => Array.from(row.cells).filter(hasText).length > 1);
  // Keeps just the contents of a table that only arranges the parts of a mail: with a single cell, another table, or
  // one column of lists or headings.
  if (cells.length === 1 || table.querySelector(hasColumns ? 'table' : `table, ${BLOCKS}`))
    return table.replaceWith(...cells.map((cell) => make('div', ...cell.childNodes)));

  for (const cell of cells) {
    const emptyCells = Array.from({ length: cell.colSpan - 1 }, () => cell.cloneNode());
    cell.after(...emptyCells);
  }
  // A cell that covers three rows gets an empty copy in the next row, which covers two.
  rows.forEach((row, index) => {
    const nextRow = rows[index + 1];
    Array.from(row.cells).forEach((cell, column) => {
      const emptyCell = cell.cloneNode() as HTMLTableCellElement;
      emptyCell.rowSpan = cell.rowSpan - 1;
      if (cell.rowSpan > 1) nextRow?.insertBefore(emptyCell, nextRow.cells[column] ?? null);
      cell.rowSpan = cell.colSpan = 1;
    });
  });
  // A title may claim to cover 100 columns, so `cells` doesn't include the cells that were added for it.
  const width = Math.max(0, ...cells.map(({ cellIndex }) => cellIndex + 1));
  for (const row of rows) while (row.cells.length > width) row.deleteCell(-1);
  for (const block of table.querySelectorAll(BLOCKS)) block.replaceWith(make('div', ...block.childNodes));
}
