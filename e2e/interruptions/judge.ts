// Finds out what has become of a text after an interruption.

import { expect, type Page } from '@playwright/test';
import { topButton } from '../support/button';
import type { Action, Scene } from './action';

const LONGEST_WAIT_MS = 15_000;

const FAILURE =
  /fail|couldn.t|could not|can.t|wasn.t|weren.t|didn.t|not (sent|saved|uploaded)|try again|retry|went wrong|error|no connection|offline|unavailable|no longer/i;
/** Words with which the app asks before something is lost. */
const QUESTION = /discard|unsaved|leave|lose|keep editing|resume/i;

const readLines = async (page: Page) =>
  (
    await page
      .locator('body')
      .innerText()
      .catch(() => '')
  ).split('\n');

/** Records what the app shows from now on, to find reported problems. */
export async function startScreenLog({ page, text }: Scene, { harmlessTexts = [], isLostOnReload }: Action) {
  const before = new Set([...(await readLines(page)), ...[harmlessTexts].flat()]);
  const seenLines = new Set<string>();
  // The browser's own question before a page closes. It counts only where the device can't store the text, as phones
  // don't ask.
  page.on('dialog', (dialog) => {
    if (isLostOnReload) seenLines.add(`discard? ${dialog.message()}`);
    void dialog.accept().catch(() => {});
  });
  const readNewLines = async () =>
    (await readLines(page)).filter((line) => !before.has(line)).map((line) => line.replaceAll(text, ''));
  return {
    async readScreen() {
      for (const line of await readNewLines()) seenLines.add(line);
    },
    clear: () => seenLines.clear(),
    hasShown: (wanted: string) => [...seenLines].some((line) => line.includes(wanted)),
    hasReportedProblem: () => [...seenLines].some((line) => FAILURE.test(line) || QUESTION.test(line)),
    findFailure: async () => (await readNewLines()).find((line) => FAILURE.test(line)),
  };
}

const isInTextField = (page: Page, text: string) =>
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
  action.isInForm?.(scene) ?? isInTextField(scene.page, scene.text);

/** Answers the app's messages and questions so that nothing is discarded. */
export async function answerQuestions(page: Page) {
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

/** Returns to the form. Also ends when the text is in the form, as an open form may cover the way to itself. */
export async function returnToForm(scene: Scene, action: Action) {
  const opening: { result?: 'arrived' | Error } = {};
  action.open(scene).then(
    () => {
      opening.result = 'arrived';
    },
    (error) => {
      opening.result = error;
    },
  );
  while (!opening.result && !(await isInForm(scene, action))) await scene.page.waitForTimeout(300);
  if (opening.result instanceof Error) throw opening.result;
}

export type ScreenLog = Awaited<ReturnType<typeof startScreenLog>>;

/** Returns false if the service doesn't get the text within `timeout`. */
async function hasArrived(scene: Scene, { count }: Action, { readScreen }: ScreenLog, timeout: number) {
  const end = Date.now() + timeout;
  for (;;) {
    await readScreen();
    if ((await count(scene)) > 0) return true;
    if (Date.now() > end) return false;
    await scene.page.waitForTimeout(300);
  }
}

/**
 * Expects that no spinner stays, except for progress bars with a value. Also answers questions, which may appear late
 * after a lost response.
 */
const expectNothingSpins = (page: Page) =>
  expect
    .poll(async () => {
      await answerQuestions(page);
      return page
        .locator('[role="progressbar"]:not([aria-valuenow])')
        .evaluateAll((all) => all.filter((one) => one.checkVisibility({ opacityProperty: true })).length);
    }, 'A spinner stays')
    .toBe(0);

/**
 * Checks that the text isn't lost without a message, stored twice, or shown as failed although the service has it.
 * Sends a text that is still in its form, which has to work.
 */
export async function judge(scene: Scene, action: Action, screenLog: ScreenLog) {
  const { page } = scene;
  const { readScreen, hasReportedProblem, findFailure } = screenLog;

  if (await hasArrived(scene, action, screenLog, 5000)) {
    await expect.poll(findFailure, 'The service has the text, but the app shows').toBeUndefined();
    await answerQuestions(page);
  } else {
    await answerQuestions(page);
    if (!(await isInForm(scene, action))) {
      await returnToForm(scene, action);
      await page.waitForTimeout(500);
      await readScreen();
      await answerQuestions(page);
    }
    if (await isInForm(scene, action)) {
      await action.send?.(scene);
      const isResolved =
        (await hasArrived(scene, action, screenLog, LONGEST_WAIT_MS)) ||
        (!action.send && hasReportedProblem());
      expect(isResolved, 'A text that is still in its form can be sent').toBe(true);
    } else {
      const isResolved =
        hasReportedProblem() || (await hasArrived(scene, action, screenLog, LONGEST_WAIT_MS));
      expect(isResolved, 'The text still exists, or the app has reported that it is lost').toBe(true);
    }
  }

  if (!action.leavesSpinner) await expectNothingSpins(page);
  expect(await action.count(scene), 'How often the service has it').toBeLessThan(2);
}

/** After another device has deleted the record, the app has to say so, and the text has to stay visible. */
export async function judgeDeleted(scene: Scene, action: Action, screenLog: ScreenLog) {
  const { page, text } = scene;
  // The app saves some texts elsewhere instead, such as a message in a new chat.
  if (!(await hasArrived(scene, action, screenLog, 3000))) {
    await expect.poll(screenLog.findFailure, 'The app says that the record was deleted').toBeDefined();
    await answerQuestions(page);
    // Polls, because the page may still be fetching the code that draws messages.
    const isThere = async () =>
      (await hasArrived(scene, action, screenLog, 0)) ||
      (await isInForm(scene, action)) ||
      (await readLines(page)).join().includes(text);
    await expect.poll(isThere, 'The text is still visible, or was saved as something new').toBe(true);
  }
  await expectNothingSpins(page);
}
