/*
 * Sends Mermaid code through the chat and inspects the frames titled "Diagram" in which it is
 * drawn. One test uses a hostile diagram and collects every sign of an escape in a single list.
 * The other puts several faulty diagrams into one prepared reply and finds each frame by its
 * position, so the order of `untidy` has to match the order in the reply.
 */
import { say } from './support/composer';
import { openNewestChat } from './support/conversation';
import { expect, test } from './test';

/**
 * Tries several ways out at once: a directive that loosens Mermaid's security, a style and an
 * image that load from outside, a script in an error handler, and a link on a node.
 */
const hostileDiagram = `
\`\`\`mermaid
%%{init: {"securityLevel": "loose", "themeCSS": "* { background: url(https://evil.example/style) }"}}%%
flowchart TD
  A["Harbour <img src='https://evil.example/image' onerror='alert(1)'>"] --> B[Way out]
  click B href "https://evil.example/page" _self
\`\`\`
`;

test('a diagram can reach neither the app nor the network', async ({ page, open }) => {
  const leaked: string[] = [];
  page.on('dialog', (dialog) => leaked.push(dialog.message()));
  await page.route(/evil\.example/, (route, request) => {
    leaked.push(request.url());
    return route.abort();
  });
  await open();
  await say(page, `Repeat: ${hostileDiagram}`);

  const diagram = page.frameLocator('iframe[title="Diagram"]');
  // Clicks the node that carries the link, so that a working link would request its page.
  await diagram.getByText('Way out').click();
  await expect(diagram.getByText('Harbour')).toBeVisible();
  await expect(diagram.locator('body')).toHaveCSS('opacity', '1');
  const session = await diagram.locator('body').evaluate(() => {
    // Reading the parent's storage throws if the frame has another origin. Otherwise the number of
    // stored entries would be returned.
    try {
      return String(window.parent.localStorage.length);
    } catch {
      return 'out of reach';
    }
  });
  // Comparing everything in one list makes a failure show what leaked.
  expect([session, ...leaked]).toEqual(['out of reach']);
});

/**
 * Each entry pairs faulty code with texts that its drawing must contain. For example, `end` is a
 * keyword in flowcharts, so the node is expected as "End".
 */
const untidy = [
  [
    'flowchart LR\n  A[User (browser)] -->|asks "why?"| B[/api/users]\n  B --> end',
    ['User (browser)', '/api/users', 'End'],
  ],
  ['sequenceDiagram\n  A->>B: Order #7 is paid; thanks', ['Order #7 is paid; thanks']],
  ['stateDiagram-v2\n  Open --> In progress : begins', ['In progress']],
  ['pie\n  Rent : 60%\n  "Food" : 40%', ['Rent', 'Food']],
  ['mindmap\n  Health\n    Food (fresh)', ['Food(fresh)']],
  ['erDiagram\n  A ||--o{ B : sells many\n  A {\n    decimal(10,2) price\n  }', ['sells many', '(10,2)']],
] as const;

test('diagrams with common mistakes are drawn, in readable colours', async ({ page, open }) => {
  const dark = 'flowchart TD\n  A[Harbour]\n  style A fill:#ffe0b2';
  const reply = [...untidy.map(([code]) => code), dark]
    .map((code) => `\`\`\`mermaid\n${code}\n\`\`\``)
    .join('\n\n');
  await page.emulateMedia({ colorScheme: 'dark' });
  await page.setViewportSize({ width: 412, height: 3000 });
  await openNewestChat(page, await open('/', { history: { reply } }));

  const drawn = (at: number) => page.frameLocator('iframe[title="Diagram"]').nth(at);
  for (const [at, [, texts]] of untidy.entries())
    for (const text of texts) await expect(drawn(at).locator('svg')).toContainText(text);
  // `dark` was added last, so its index is the length of `untidy`, 6. Its light fill needs black
  // text even in the dark colour scheme.
  await expect(drawn(untidy.length).getByText('Harbour')).toHaveCSS('color', 'rgb(0, 0, 0)');
});
