/*
 * Covers writing a new recipe, changing the prompt of a saved one and sending a filled-in one. The
 * first two share `prompt`, which writes the text, finds it in the editor and counts the recipes
 * with it. As the prompt and the save button are in different steps, `isInForm` walks back and
 * `save` walks forward. The last two begin with a recipe called Sum, whose id `prepare` looks up
 * for `scene.recordId`.
 */
import type { Page } from '@playwright/test';
import { topButton } from '../../support/button';
import { sendButton } from '../../support/composer';
import { goByDrawer } from '../../support/drawer';
import { followLink } from '../../support/followLink';
import type { Action, Scene } from '../action';
import { countRows } from '../count';

/** Goes to the last step of the recipe editor. */
async function goToReview({ page }: Scene) {
  for (const name of ['Next: variables', 'Next: review']) {
    const next = topButton(page, name);
    // Skips a step that is already behind, so this works from anywhere in the editor: in the
    // second step, only 'Next: review' is pressed.
    if (!(await next.isVisible())) continue;
    await next.click();
    // `isVisible` doesn't wait, so the next round must not look for its button before this step
    // has gone.
    await next.waitFor({ state: 'hidden' });
  }
}

const save = (last: string) => async (scene: Scene) => {
  await goToReview(scene);
  await topButton(scene.page, last).click();
};

const theirs = 'Named by somebody else';
const theirPrompt = 'Add it up twice.';
const recipePath = ({ person }: Scene, query: string) => `/backend/${person.region}/rest/v1/recipes?${query}`;

/**
 * Finds the recipe by its title, so it has to run before another device renames it. Returns an
 * empty string if there is none.
 */
const recipeId = async (scene: Scene) =>
  (await scene.sendRequest<{ id: string }[]>('GET', recipePath(scene, 'title=eq.Sum')))[0]?.id ?? '';

const promptField = (page: Page) => page.getByRole('textbox', { name: 'Prompt', exact: true }).last();

const prompt = {
  // The text is only a part of the prompt, which is why the checks look for it with `includes` and
  // don't compare whole values.
  write: ({ page, text }: Scene) => promptField(page).fill(`Write about the ${text}`),
  /** The prompt is in the editor's first step, and the save button in the last one. */
  async isInForm({ page, text }: Scene) {
    // Asking whether the text is in the form can thus change the screen. A `send` that follows has
    // to go through the steps again, as `save` does.
    const firstStep = topButton(page, /^Step 1 of 3.* go back/);
    if (await firstStep.isVisible()) await firstStep.click();
    return (await promptField(page).isVisible()) && (await promptField(page).inputValue()).includes(text);
  },
  count: countRows('recipes?select=*'),
};

export default [
  {
    ...prompt,
    name: 'a new recipe',
    failedOnce: ['lost response', 'restart while sending'],
    async open({ page }) {
      await followLink(page, '/');
      await topButton(page, 'Create').click();
      await topButton(page, 'Recipe').click();
    },
    /**
     * Goes to the last step now. This sends a request whose path also begins with /api/recipes, which the fault would
     * hit instead.
     */
    async write(scene) {
      await prompt.write(scene);
      await goToReview(scene);
    },
    send: save('Save Recipe'),
    request: 'POST /api/recipes',
  },
  {
    ...prompt,
    name: 'a recipe’s prompt',
    userOptions: { ownRecipes: [{ title: 'Sum', prompt_template: 'Add it up.' }] },
    prepare: recipeId,
    async open({ page }) {
      await followLink(page, '/');
      await goByDrawer(page, 'Recipes');
      await topButton(page, 'Edit recipe').click();
    },
    send: save('Update Recipe'),
    pathToDelete: (scene) => recipePath(scene, `id=eq.${scene.recordId}`),
    request: 'PATCH /api/recipes',
    failedOnce: ['another screen', 'lost response', 'changed elsewhere', 'deleted elsewhere'],
    changeElsewhere: {
      typedText: theirPrompt,
      // Uses the id, because the title that `recipeId` searches for is replaced here.
      change: ({ sendRequest, recordId }) =>
        sendRequest('PATCH', `/api/recipes/${recordId}`, { title: theirs, prompt_template: theirPrompt }),
      // Checks only the title, which the user's action leaves alone. The journey uses `typedText`
      // to check that the other prompt was shown.
      isStillThere: async (scene) =>
        (await scene.sendRequest<unknown[]>('GET', recipePath(scene, `title=eq.${theirs}`))).length === 1,
    },
  },
  {
    name: 'a filled-in recipe',
    failedOnce: ['another screen', 'reload', 'deleted elsewhere'],
    userOptions: {
      ownRecipes: [
        { title: 'Sum', prompt_template: 'Add {{what}}.', variables: [{ name: 'what', type: 'text' }] },
      ],
    },
    prepare: recipeId,
    async open({ page }) {
      await followLink(page, '/');
      await goByDrawer(page, 'Recipes');
      await topButton(page, /^Sum/).click();
    },
    write: ({ page, text }) =>
      page.getByRole('group', { name: 'What' }).last().getByRole('textbox').fill(text),
    // Sending takes two presses: one runs the recipe, and one sends it from the composer. The
    // first is left out if its button is gone, such as when an earlier attempt has already pressed
    // it.
    async send({ page }) {
      const run = topButton(page, 'Run recipe');
      if (await run.isVisible()) await run.click();
      // If the recipe was deleted, a dialog or the recipe's own screen says so.
      const refusal = topButton(page, 'OK').or(page.getByText('This recipe wasn’t found.')).last();
      const waiting = topButton(page, 'Remove recipe');
      // Waits for either outcome, as the check below doesn't wait. After a refusal nothing is
      // sent.
      await waiting.or(refusal).last().waitFor();
      if (await waiting.isVisible()) await sendButton(page).click();
    },
    request: 'POST /api/chat/harness',
    count: countRows('messages?role=eq.user'),
    pathToDelete: (scene) => recipePath(scene, `id=eq.${scene.recordId}`),
  },
] satisfies Action[];
