import { expect, type Page } from '@playwright/test';
import { topButton } from '../support/button';
import type { Action, Scene } from './action';

const PATIENCE_MS = 15_000;

const FAILURE =
  /fail|couldn.t|could not|can.t|wasn.t|weren.t|didn.t|not (sent|saved|uploaded)|try again|retry|went wrong|error|no connection|offline|unavailable|no longer/i;
const QUESTION = /discard|unsaved|leave|lose|keep editing|resume/i;

const readLines = async (page: Page) =>
  (
    await page
      .locator('body')
      .innerText()
      .catch(() => '')
  ).split('\n');

/**
 * Records what the app shows from now on, to find out whether it has reported a problem. Texts that were visible before
 * don't count.
 */
export async function listen({ page, text }: Scene, { offers = [], isGoneWithPage }: Action) {
  const before = new Set([...(await readLines(page)), ...[offers].flat()]);
  const heard = new Set<string>();
  // The browser's own question before a page closes. It counts only where the device can't store the text, because
  // phones close a page without asking.
  page.on('dialog', (dialog) => {
    if (isGoneWithPage) heard.add(`discard? ${dialog.message()}`);
    void dialog.accept().catch(() => {});
  });
  const news = async () =>
    (await readLines(page)).filter((line) => !before.has(line)).map((line) => line.replaceAll(text, ''));
  return {
    async hear() {
      for (const line of await news()) heard.add(line);
    },
    forget: () => heard.clear(),
    hasShown: (words: string) => [...heard].some((line) => line.includes(words)),
    wasTold: () => [...heard].some((line) => FAILURE.test(line) || QUESTION.test(line)),
    saysFailure: async () => (await news()).find((line) => FAILURE.test(line)),
  };
}

const fieldHolds = (page: Page, text: string) =>
  page.evaluate(
    (wanted) =>
      [...document.querySelectorAll<HTMLInputElement>('input, textarea, [contenteditable="true"]')].some(
        (field) =>
          field.checkVisibility() &&
          // Leaves out fields on a screen that is below another one.
          !field.closest('[inert], [aria-hidden="true"]') &&
          (field.value ?? field.textContent ?? '').includes(wanted),
      ),
    text,
  );

export const isInForm = (scene: Scene, action: Action) =>
  action.isInForm?.(scene) ?? fieldHolds(scene.page, scene.text);

/** Answers the app's messages and questions so that nothing is discarded. */
export async function answer(page: Page) {
  for (const name of [
    'OK',
    'Keep editing',
    'Stay',
    'Resume',
    'Yes, it is',
    'Keep in a new chat',
    'Save as new',
    'Edit your prompt',
  ]) {
    const choice = topButton(page, name);
    if (await choice.isVisible()) await choice.click();
  }
}

/**
 * Returns to the form. If the form is still open, it may cover the buttons that lead there, so this also ends as soon
 * as the text is in the form.
 */
export async function comeBack(scene: Scene, action: Action) {
  const way: { end?: 'arrived' | Error } = {};
  action.open(scene).then(
    () => {
      way.end = 'arrived';
    },
    (error) => {
      way.end = error;
    },
  );
  while (!way.end && !(await isInForm(scene, action))) await scene.page.waitForTimeout(300);
  if (way.end instanceof Error) throw way.end;
}

export type Told = Awaited<ReturnType<typeof listen>>;

/** Waits until the service has the text. Returns false if that takes longer than `timeout`. */
async function arrives(scene: Scene, { count }: Action, { hear }: Told, timeout: number) {
  const end = Date.now() + timeout;
  for (;;) {
    await hear();
    if ((await count(scene)) > 0) return true;
    if (Date.now() > end) return false;
    await scene.page.waitForTimeout(300);
  }
}

/**
 * Expects that no spinner stays. Progress bars with a value aren't spinners, and the tabs in the background are
 * transparent. Also answers the app's questions, because after a lost response the app may only later find out what to
 * ask.
 */
const expectNothingSpins = (page: Page) =>
  expect
    .poll(async () => {
      await answer(page);
      return page
        .locator('[role="progressbar"]:not([aria-valuenow])')
        .evaluateAll((all) => all.filter((one) => one.checkVisibility({ opacityProperty: true })).length);
    }, 'Something spins')
    .toBe(0);

/**
 * Checks that the text isn't lost without a message, isn't stored twice, and isn't shown as failed once the service has
 * it. If it is still in its form, it must be possible to send it.
 */
export async function judge(scene: Scene, action: Action, told: Told) {
  const { page } = scene;
  const { hear, wasTold, saysFailure } = told;

  if (await arrives(scene, action, told, 5000)) {
    await expect.poll(saysFailure, 'It arrived, but the app says').toBeUndefined();
    await answer(page);
  } else {
    await answer(page);
    if (!(await isInForm(scene, action))) {
      await comeBack(scene, action);
      await page.waitForTimeout(500);
      await hear();
      await answer(page);
    }
    if (await isInForm(scene, action)) {
      await action.send?.(scene);
      const isWell = (await arrives(scene, action, told, PATIENCE_MS)) || (!action.send && wasTold());
      expect(isWell, 'What is still in its form can be sent').toBe(true);
    } else {
      const isWell = wasTold() || (await arrives(scene, action, told, PATIENCE_MS));
      expect(isWell, 'It is still somewhere, or the app has told of it').toBe(true);
    }
  }

  if (!action.isForRun) await expectNothingSpins(page);
  expect(await action.count(scene), 'How often it exists').toBeLessThan(2);
}

/**
 * Checks the same after another device has deleted the record. The app has to say so, and the text has to stay visible,
 * so that the user can copy it.
 */
export async function judgeDeleted(scene: Scene, action: Action, told: Told) {
  const { page, text } = scene;
  // The app saves some texts elsewhere instead, such as a message in a new chat.
  if (!(await arrives(scene, action, told, 3000))) {
    await expect.poll(told.saysFailure, 'The app says that it is gone').toBeDefined();
    await answer(page);
    // Polls, because a page that has just loaded may still be fetching the code that draws messages.
    const isThere = async () =>
      (await arrives(scene, action, told, 0)) ||
      (await isInForm(scene, action)) ||
      (await readLines(page)).join().includes(text);
    await expect
      .poll(isThere, 'What was written can still be read, or was saved as something new')
      .toBe(true);
  }
  await expectNothingSpins(page);
}
