// The interruptions that a user's work has to survive. interruptions.journey.ts tries them all.

import type { Page, Request } from '@playwright/test';
import { button, topButton } from '../support/button';
import { say, stopButton } from '../support/composer';
import { followLink } from '../support/followLink';
import { pressSetting } from '../support/settings';
import { setVisibility } from '../support/setVisibility';
import { expect, signIn } from '../test';
import type { Action, InterruptionName, Scene } from './action';
import { answerQuestions, isInForm, returnToForm } from './judge';
import { pressingTwice } from './pressingTwice';

/** Makes the request that carries the text fail. */
const withFault =
  (values: object) =>
  async ({ page, person }: Scene, { request }: Action, send: () => Promise<void>) => {
    const [method, path] = request.split(' ');
    await page.request.post('/local/faults', { data: { for: person.id, method, path, ...values } });
    await send();
  };

/** Leaves the form before the text is sent. What is sent at once is just being sent then. */
const leaveBy =
  (leave: (page: Page) => Promise<unknown>): Interruption =>
  async ({ page }, { isSentAtOnce }, send) => {
    if (isSentAtOnce) await send();
    await leave(page);
  };

/** A tool in the assistant's reply to `RESEARCH`. It only ends when the journey calls /local/go-on. */
export const LINGERING_TOOL = 'research.web_search';
const RESEARCH = 'Research the ferries';

/** Interruptions that begin before the form is open, and then open it. `interruptions` has their second part. */
export const earlyInterruptions: Partial<
  Record<InterruptionName, (scene: Scene, action: Action) => Promise<void>>
> = {
  async 'pressed twice'(scene, { open, count }) {
    await pressingTwice(scene.page, () => open(scene));
    expect(await count(scene), 'What was sent by opening the form').toBe(0);
  },
  async 'reply in progress'(scene, { open, chatId }) {
    const { page, sendRequest } = scene;
    // Another device sends the message, and the user opens the chat while the reply is being written.
    if (chatId) void sendRequest('POST', '/api/chat/harness', { chatId: chatId(scene), message: RESEARCH });
    else {
      await followLink(page, '/');
      await say(page, RESEARCH);
      await stopButton(page).waitFor();
    }
    await open(scene);
  },
};

type Interruption = (scene: Scene, action: Action, send: () => Promise<void>) => Promise<void>;

/** Each of these happens when the text is written but not yet sent. Most of them then call `send`. */
export const interruptions: Record<InterruptionName, Interruption> = {
  'another screen': leaveBy((page) => followLink(page, '/inbox')),
  back: leaveBy(async (page) => {
    await page.evaluate(() => history.back());
    await page.waitForTimeout(1500);
    // Returns to the app if going back has left it.
    if (await page.evaluate("typeof pushTwin === 'undefined'")) await page.goForward();
    await expect(page.locator('#splash')).toBeHidden();
  }),
  reload: leaveBy((page) => page.reload()),
  /**
   * The service handles the request, but the app restarts before the response. A user who then finds the text in the
   * form sends it again.
   */
  async 'restart while sending'(scene, action, send) {
    const { page } = scene;
    const [method, path = ''] = action.request.split(' ');
    const isForAction = (request: Request) =>
      request.method() === method && new URL(request.url()).pathname.startsWith(path);
    let hasHandled = false;
    let isFirst = true;
    await page.route('**', async (route) => {
      if (!isFirst || !isForAction(route.request())) return route.fallback();
      isFirst = false;
      await route.fetch();
      hasHandled = true;
    });
    await send();
    await expect.poll(() => hasHandled, 'The service has handled the request').toBe(true);
    await page.reload();
    await expect(page.locator('#splash')).toBeHidden();
    await expect(page.locator('#root')).toHaveText(/\S/);
    // A form that opens again with its page may first ask the user something.
    await page.waitForTimeout(3000);
    await answerQuestions(page);
    // PATCH and PUT only repeat the same change, which does no harm.
    if (method !== 'POST') return;
    if (!(await isInForm(scene, action))) await returnToForm(scene, action);
    await page.waitForTimeout(1000);
    await answerQuestions(page);
    if (await isInForm(scene, action)) await send();
  },
  background: async ({ page }, _action, send) => {
    await setVisibility(page, 'hidden');
    await page.waitForTimeout(3000);
    await setVisibility(page, 'visible');
    await send();
  },
  offline: async ({ page }, _action, send) => {
    await page.context().setOffline(true);
    await send();
    await page.waitForTimeout(10_000);
    await page.context().setOffline(false);
  },
  unavailable: withFault({ status: 503, code: 'SERVICE_UNAVAILABLE' }),
  'lost response': withFault({ loseAnswer: true }),
  'refused token': withFault({ expireToken: true }),
  'second tab': async ({ page }, _action, send) => {
    const tab = await page.context().newPage();
    await tab.goto(page.url());
    await expect(tab.locator('#splash')).toBeHidden();
    await send();
    await page.waitForTimeout(2000);
    await tab.close();
  },
  'changed elsewhere': async (scene, { changeElsewhere }, send) => {
    await changeElsewhere?.change(scene);
    await send();
  },
  async 'deleted elsewhere'(scene, { pathToDelete }, send) {
    const address = pathToDelete?.(scene) ?? '';
    // Deleting a large record takes several requests.
    while ((await scene.sendRequest<{ pending?: boolean }>('DELETE', address))?.pending);
    await send();
  },
  'pressed twice': ({ page }, _action, send) => pressingTwice(page, send),
  async 'reply in progress'({ page, person }, _action, send) {
    await send();
    await page.waitForTimeout(1000);
    await page.request.post('/local/go-on', { data: { for: person.id } });
  },
  // Signs out in a second tab, because most forms cover the button for the settings.
  'signing out': async ({ page, person }, _action, send) => {
    const tab = await page.context().newPage();
    await tab.goto('/');
    await pressSetting(tab, 'Sign out');
    await send();
    await button(tab.getByRole('dialog', { name: 'Sign out' }), 'Sign out').click();
    await expect(page).toHaveURL('/login');
    await tab.close();
    const notice = topButton(page, 'OK');
    if (await notice.isVisible()) await notice.click();
    await signIn(page, person);
    await expect(page).not.toHaveURL('/login');
  },
};
