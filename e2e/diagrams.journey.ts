import { say } from './support/composer';
import { expect, test } from './test';

const hostileDiagram = `
\`\`\`mermaid
%%{init: {"securityLevel": "loose", "themeCSS": "* { background: url(https://evil.example/style) }"}}%%
flowchart TD
  A["Harbour <img src='https://evil.example/image' onerror='alert(1)'>"] --> B[Way out]
  click B href "https://evil.example/page" _self
\`\`\`
`;

test('a diagram is drawn out of reach of the app, and reaches nothing itself', async ({ page, open }) => {
  const reached: string[] = [];
  page.on('dialog', (dialog) => reached.push(dialog.message()));
  await page.route(/evil\.example/, (route, request) => {
    reached.push(request.url());
    return route.abort();
  });
  await open();
  await say(page, `Repeat: ${hostileDiagram}`);

  const diagram = page.frameLocator('iframe[title="Diagram"]');
  await diagram.getByText('Way out').click();
  await expect(diagram.getByText('Harbour')).toBeVisible();
  await expect(diagram.locator('body')).toHaveCSS('opacity', '1');
  const session = await diagram.locator('body').evaluate(() => {
    try {
      return String(window.parent.localStorage.length);
    } catch {
      return 'out of reach';
    }
  });
  expect([session, ...reached]).toEqual(['out of reach']);
});
