import { say } from './support/composer';
import { conversation } from './support/conversation';
import { openDrawer } from './support/drawer';
import { expect, signIn, test } from './test';

// To a browser, "localhost" and "127.0.0.1" are two origins.

test('the app works from an address of its own, where a browser hides the headers of the service', async ({
  page,
  person,
  baseURL,
}) => {
  const service = new URL(baseURL ?? '');
  const app = `http://localhost:${service.port}`;
  // As in a build for a hosted service, whose address stands in the code.
  await page.route(`${app}/**/*.js`, async (route) => {
    const response = await route.fetch();
    const code = await response.text();
    await route.fulfill({
      response,
      body: code.replace('()=>window.location.origin', `()=>${JSON.stringify(service.origin)}`),
    });
  });
  const asked = page.waitForRequest(`${service.origin}/api/**`);
  await page.goto(app);
  await signIn(page, person);
  await expect(page).toHaveURL(`${app}/`);
  await asked;

  await say(page, 'Hello');
  await expect(conversation(page)).toContainText('Hello');
  await openDrawer(page);
});
