import { topButton } from './support/button';
import { say } from './support/composer';
import { expect, signIn, test } from './test';

const LONG = { timeout: 30_000 };

// For a browser, "localhost" and "127.0.0.1" are two different origins.

test('the app works at another origin than the service, where browsers hide some headers', async ({
  page,
  person,
  baseURL,
}) => {
  const service = new URL(baseURL ?? '');
  const app = `http://localhost:${service.port}`;
  // Writes the service's address into the code, as a build for a hosted service does.
  await page.route(`${app}/**/*.js`, async (route) => {
    const response = await route.fetch();
    const code = await response.text();
    await route.fulfill({
      response,
      body: code.replace('()=>window.location.origin', `()=>${JSON.stringify(service.origin)}`),
    });
  });
  const apiRequest = page.waitForRequest(`${service.origin}/api/**`);
  await page.goto(app);
  await signIn(page, person);
  await expect(page).toHaveURL(`${app}/`);
  await apiRequest;

  await say(page, 'A roadmap, please');
  await topButton(page, 'A family').click(LONG);
  await topButton(page, 'Generate plan (1/3)').click();
  await topButton(page, 'Run plan').click(LONG);
  // The app usually recognises the run by a header, which the local service hides from other origins.
  await topButton(page, 'Up to 10,000').click(LONG);
  await topButton(page, 'Continue (1/1)').click();
  await expect(page.getByTestId('plan-state')).toHaveText('Completed', LONG);
});
