/*
 * Runs small pages in the canvas and checks what they can do before and after the user agrees:
 * read data, show private pictures, open websites, copy and save. Each page is prepared as a
 * document, opened by its address and then used through its frame, while the questions about it
 * appear in the app around that frame. Several pages act by themselves as soon as they load, so
 * the tests can tell a script's action from a user's press.
 */
import { readFileSync } from 'node:fs';
import { topButton } from '../support/button';
import { canvasPage, codeEditor, makePrivatePicture, prepareCanvas } from '../support/canvas';
import { expect, test } from '../test';

/**
 * The page asks for three things at once. If all succeed, it shows the name of the first context;
 * if one fails, it shows that error's code. So the text in the frame tells how the question was
 * answered.
 */
const CODE = `<h1>Tides</h1><p id="out"></p><script>
const { ai } = marrowtide;
Promise.all([ai.listContexts(), ai.listMeetings(), ai.chat({ message: 'Hi' })]).then(
  ([contexts]) => { out.textContent = contexts[0].name; },
  ({ code }) => { out.textContent = 'Without you: ' + code; },
);
</script>`;

test('a page gets the user’s data only if they allow it', async ({ page, open, look }) => {
  const person = await open('/', { contexts: true });
  const { address } = await prepareCanvas(page, person, [{ type: 'html', title: 'Tide table', code: CODE }]);
  const frame = canvasPage(page, 'Tide table');
  await page.goto(address);
  await expect(page.getByText('Allow “Tide table” to do this?')).toBeVisible();
  await look('question');
  const refuse = page.getByRole('button', { name: 'Don’t allow' });
  await expect(refuse).toBeEnabled();
  await page.keyboard.press('Escape');
  // This click needs the question to be still there, so it also shows that Escape hasn't closed
  // it.
  await refuse.click();
  await expect(frame.getByText('Without you: NO_AUTH')).toBeVisible();

  // Refreshing runs the script again, which brings the question back after the refusal.
  await topButton(page, 'Refresh').click();
  // Names match parts of words and ignore case by default, so without exact this would also find
  // 'Don’t allow'.
  await page.getByRole('button', { name: 'Allow', exact: true }).click();
  await expect(frame.getByText('Harbour festival')).toBeVisible();
});

/**
 * The button fills the whole page, so a tap anywhere in it counts. The third tap asks for the
 * contexts, and a refusal leaves the number as it is.
 */
const GAME = `<button id="tap" style="position: fixed; inset: 0; width: 100%">0</button><script>
let taps = 0;
tap.onclick = () => {
  tap.textContent = ++taps;
  if (taps === 3) marrowtide.ai.listContexts().then(([first]) => { tap.textContent = first.name; }, () => {});
};
</script>`;

test('tapping in a game doesn’t press an “Allow” that appears under the finger', async ({ page, open }) => {
  const person = await open('/', { contexts: true });
  const { address } = await prepareCanvas(page, person, [{ type: 'html', title: 'Tap', code: GAME }]);
  await page.goto(address);
  const game = canvasPage(page, 'Tap').getByRole('button');
  for (let tap = 0; tap < 3; tap++) await game.click();
  const allow = page.getByRole('button', { name: 'Allow', exact: true });
  const place = await allow.boundingBox();
  // The user is still tapping when the question and its buttons appear under the finger.
  for (let tap = 0; tap < 10; tap++) {
    // Clicks 20 pixels inside the corner of 'Allow'. Unlike a locator's click, a raw mouse click
    // doesn't wait until the button is enabled, so it acts like a finger that is already on its
    // way.
    await page.mouse.click((place?.x ?? 0) + 20, (place?.y ?? 0) + 20);
    await page.waitForTimeout(300);
  }
  await expect(page.getByText('Allow “Tap” to do this?')).toBeVisible();
  // Still 3: the ten taps have neither given permission nor reached the game behind the question.
  await expect(game).toHaveText('3');
  // A locator's click waits until the button is enabled, so this one counts as the answer.
  await allow.click();
  await expect(game).toHaveText('Harbour festival');
});

test('a page with scripts has to ask for private pictures; one without scripts shows them', async ({
  page,
  open,
  look,
}) => {
  const person = await open('/', { pace: 0 });
  const link = await makePrivatePicture(page);
  const picture = `<img alt="Dusk" src="${link}">`;
  const still = { type: 'html', title: 'Still', code: picture };
  // The script does nothing. Its mere presence is what separates this page from the other one,
  // which shows the same picture.
  const lively = { type: 'html', title: 'Lively', code: `${picture}<script>let ready</script>` };
  await page.goto((await prepareCanvas(page, person, [still, lively])).address);
  const source = (title: string) => canvasPage(page, title).getByAltText('Dusk').getAttribute('src');
  await expect(page.getByText('See the private pictures and files of this chat')).toBeVisible();
  await look('canvas picture question');
  // The picture's address is replaced as long as the question is open, so the page's script can't
  // read the picture from it.
  expect(await source('Lively')).toMatch(/^about:blank/);
  await page.getByRole('button', { name: 'Don’t allow' }).click();
  await topButton(page, 'Refresh').click();
  await page.getByRole('button', { name: 'Allow', exact: true }).click();
  await expect.poll(() => source('Lively')).toMatch(/^data:image/);
  await page.getByRole('tab', { name: 'Still' }).click();
  // No question is answered for this page, yet its picture arrives as data.
  await expect.poll(() => source('Still')).toMatch(/^data:image/);
});

test('a page can open a website only when the user presses a link', async ({ page, open, context }) => {
  // The script presses the link every 50 milliseconds, before, during and after the user's own
  // press.
  const code = `<a id="link" href="https://harbour.example/">Harbour</a><script>
    setInterval(() => link.click(), 50);
  </script>`;
  let referrer: string | undefined;
  await context.route('https://harbour.example/', (route) => {
    referrer = route.request().headers().referer;
    return route.fulfill({ body: 'Harbour' });
  });
  const person = await open('/', { pace: 0 });
  await page.goto((await prepareCanvas(page, person, [{ type: 'html', title: 'Links', code }])).address);
  const link = canvasPage(page, 'Links').getByRole('link');
  await expect(link).toBeVisible();
  // A real press away from the link comes first, in case the script's clicks could then pass for
  // the user's. About ten of them fall into the next 500 milliseconds, and the number of pages
  // must stay 1.
  await page.mouse.click(200, 500);
  await page.waitForTimeout(500);
  expect(context.pages()).toHaveLength(1);
  // Starts to wait before the click, because the event could otherwise fire unnoticed.
  const opened = context.waitForEvent('page');
  await link.click();
  await expect(await opened).toHaveURL('https://harbour.example/');
  // One press opens one page, although the script goes on clicking.
  expect(context.pages()).toHaveLength(2);
  expect(referrer).toBeUndefined();
});

test('a page’s buttons copy a text, open a website and save files, which it can’t do by itself', async ({
  page,
  open,
  context,
}) => {
  // The page calls save and window.open once while it loads, and again from its buttons. The Save
  // button goes through a timer, so saving has to work shortly after the press as well. The blob's
  // address is revoked right after the click, which leaves no time to read it later.
  const code = `<button onclick="navigator.clipboard.writeText('4.2 metres')">Copy</button>
    <button onclick="window.open('https://harbour.example/')">Map</button>
    <button onclick="setTimeout(save)">Save</button><script>
    const download = (href, download) => Object.assign(document.createElement('a'), { href, download }).click();
    function save() {
      const url = URL.createObjectURL(new Blob(['boat,seats'], { type: 'text/csv' }));
      download(url, 'boats.csv');
      URL.revokeObjectURL(url);
      download('data:text/csv,name', 'crew.csv');
    }
    save();
    window.open('https://harbour.example/');
  </script>`;
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await context.route('https://harbour.example/', (route) => route.fulfill({ body: 'Harbour' }));
  const saved: string[] = [];
  page.on('download', async (download) => {
    saved.push(`${download.suggestedFilename()}: ${readFileSync(await download.path())}`);
  });
  const person = await open('/', { pace: 0 });
  await page.goto((await prepareCanvas(page, person, [{ type: 'html', title: 'Tools', code }])).address);
  const press = (name: string) => canvasPage(page, 'Tools').getByRole('button', { name }).click();
  await press('Copy');
  await expect.poll(() => page.evaluate(() => navigator.clipboard.readText())).toBe('4.2 metres');
  // Nothing has been saved and there is still one page, so the calls made during loading had no
  // effect, even after a first press on another button.
  expect([saved, context.pages().length]).toEqual([[], 1]);
  await press('Save');
  // Sorted, because the two downloads may finish in either order.
  await expect.poll(() => saved.sort()).toEqual(['boats.csv: boat,seats', 'crew.csv: name']);
  const opened = context.waitForEvent('page');
  await press('Map');
  await expect(await opened).toHaveURL('https://harbour.example/');
});

test('the app ignores a page that floods it with messages', async ({ page, open }) => {
  // The 30000 messages are sent while the page loads, so the later press on Ask comes from a page
  // that has already flooded the app.
  const code = `<button onclick="marrowtide.ai.listContexts()">Ask</button><script>
    for (let count = 0; count < 30000; count++) ReactNativeWebView.postMessage('"Hello"');
  </script>`;
  const person = await open('/', { pace: 0 });
  await page.goto((await prepareCanvas(page, person, [{ type: 'html', title: 'Flood', code }])).address);
  await canvasPage(page, 'Flood').getByRole('button', { name: 'Ask' }).click();
  // Without this pause, the next check would pass at once, before a question had time to appear.
  await page.waitForTimeout(1000);
  await expect(page.getByText('Allow “Flood” to do this?')).toBeHidden();
  // Opening the editor shows that the app itself still responds.
  await topButton(page, 'Edit').click();
  await expect(codeEditor(page)).toBeVisible();
});
