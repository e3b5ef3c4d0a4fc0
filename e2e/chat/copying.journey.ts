/*
 * Selections on the page are copied, and both forms on the clipboard, HTML and plain text, are
 * compared with exact strings. The first test prepares one reply with many kinds of formatting,
 * sends a message to get it, and then selects parts of different size, because a whole block, a
 * piece of a line and a piece of code each keep a different amount of structure. The second test
 * does the same on a screen without a chat. Since whole strings are compared, a single leftover
 * style attribute fails a test.
 */
import type { Page } from '@playwright/test';
import { expectTurnEnded, send } from '../support/composer';
import { conversation } from '../support/conversation';
import { expect, test } from '../test';

/** So many lines that the reply shows only a part of them. */
const CODE = Array.from({ length: 22 }, (_, line) => `tide${line} < 9`).join('\n');

/**
 * The numbers jump from 4 to 7 on purpose: a list that is merely counted on would show 5. The
 * table has an empty cell at the end of one row and at the beginning of another, where a lost tab
 * would shift the columns.
 */
const REPLY = `## The plan

For $x^2$ and ~~two~~ **three** reasons [1], see [the map](https://example.com/map):

3. Row
4. Sail
   - with *Ines*
7. Rest

- [x] Packed

| Who | Boat |
| --- | --- |
| Ana | Skiff |
| Ben | |
| | Dinghy |

\`\`\`python
${CODE}
\`\`\`

The end.

[CITATIONS:[{"url":"https://example.com"}]]`;

/** Copies what is selected, and returns the clipboard. */
const copy = (page: Page) =>
  page.evaluate(() => {
    const copied = { html: '', text: '' };
    // The event reaches the window last when it bubbles, so handlers on the elements below have
    // already set their data by then.
    const read = ({ clipboardData }: ClipboardEvent) => {
      copied.html = clipboardData?.getData('text/html') ?? '';
      copied.text = clipboardData?.getData('text/plain') ?? '';
    };
    addEventListener('copy', read);
    document.execCommand('copy');
    // `execCommand` sends the event before it returns, so the result is complete here. Removing
    // the listener keeps repeated copies from piling up listeners.
    removeEventListener('copy', read);
    return copied;
  });

/** Copies everything from the first text to the last one, and returns the clipboard. */
async function copyBetween(page: Page, first: string, last: string) {
  await page.evaluate(
    ([first, last]) => {
      // The text must lie within a single text node. Hidden matches are skipped, and a text that
      // isn't found throws, as an empty selection would give a confusing result.
      const find = (text: string) => {
        const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
        while (texts.nextNode()) {
          const node = texts.currentNode as Text;
          if (node.data.includes(text) && node.parentElement?.checkVisibility()) return node;
        }
        throw new Error(`"${text}" isn't shown`);
      };
      const [start, end] = [find(first), find(last)];
      // The selection runs from the first character of `first` to just after `last`. From “tide3”
      // to “tide4”, it takes in the rest of the first line, but not the “ < 9” after “tide4”.
      getSelection()?.setBaseAndExtent(
        start,
        start.data.indexOf(first),
        end,
        end.data.indexOf(last) + last.length,
      );
    },
    [first, last] as const,
  );
  return copy(page);
}

test('a part of a reply is copied with its structure, but without its colours and fonts', async ({
  page,
  open,
  prepare,
}) => {
  // In dark mode, copied colours would be most out of place in another document, so this is where
  // they must be absent.
  const person = await open('/', { colorMode: 'dark', pace: 0 });
  await prepare('POST', 'replies', { for: person.id, text: REPLY });
  await send(page, 'What is the plan?');
  await expect(conversation(page).getByText('The end.')).toBeVisible();
  await expectTurnEnded(page);
  // Texts for screen readers are at the end of the page, and must not be copied.
  await page.getByText('The answer is complete.').waitFor({ state: 'attached' });
  expect((await copyBetween(page, 'The end.', 'is complete.')).text).not.toContain('complete');
  // The formula has to be drawn first, so that the test proves that a drawn formula is copied as
  // its source, `$x^2$`.
  await expect(conversation(page).getByRole('img', { name: 'x^2' }).locator('path').first()).toBeAttached();

  const { html, text } = await copyBetween(page, 'The plan', 'The end.');
  expect(text).toBe(
    [
      'The plan',
      'For $x^2$ and two three reasons [1], see the map:',
      '3. Row\n4. Sail\n   • with Ines\n7. Rest\n☑ Packed',
      'Who\tBoat\nAna\tSkiff\nBen\t\n\tDinghy',
      CODE,
      'The end.',
    ].join('\n\n'),
  );
  expect(html).toBe(
    [
      '<h2>The plan</h2>',
      '<p>For $x^2$ and <s>two</s> <strong>three</strong> reasons [1], see <a href="https://example.com/map">the map</a>:</p>',
      '<ol start="3"><li>Row</li><li>Sail<ul><li>with <em>Ines</em></li></ul></li></ol>',
      '<ol start="7"><li>Rest</li></ol>',
      '<ul><li>☑ Packed</li></ul>',
      '<table><tr><th>Who</th><th>Boat</th></tr><tr><td>Ana</td><td>Skiff</td></tr><tr><td>Ben</td><td></td></tr><tr><td></td><td>Dinghy</td></tr></table>',
      `<pre><code>${CODE.replaceAll('<', '&lt;')}</code></pre>`,
      '<p>The end.</p>',
    ].join(''),
  );
  expect((await copyBetween(page, 'tide3', 'tide4')).html).toBe(
    '<pre><code>tide3 &lt; 9\ntide4</code></pre>',
  );
  // A selection inside one paragraph brings no `<p>` with it, so it can be pasted into the middle
  // of a sentence.
  expect(await copyBetween(page, 'three', 'reasons')).toEqual({
    html: '<strong>three</strong> reasons',
    text: 'three reasons',
  });
  // A triple click selects up to the beginning of the next item or cell.
  for (const text of ['Row', 'Ana']) {
    await conversation(page).getByText(text, { exact: true }).click({ clickCount: 3 });
    expect(await copy(page)).toEqual({ html: text, text });
  }

  // This is what the browser's search does when it finds something in the collapsed code.
  const lastLine = conversation(page).getByText('tide21 < 9');
  await expect(lastLine).toBeHidden();
  await lastLine.dispatchEvent('beforematch');
  await expect(lastLine).toBeVisible();
});

test('text is also copied without its colours and fonts on a screen that was opened by its link', async ({
  page,
  open,
}) => {
  await open('/meetings', { meetings: { count: 2 } });
  await page.getByText('Upcoming').waitFor();
  expect((await copyBetween(page, 'Upcoming', 'Past')).html).toBe('<p>Upcoming</p><p>Past</p>');
});
