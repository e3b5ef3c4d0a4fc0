/*
 * Changes personas, voices and sources on the app's screens and then checks that the next call
 * really uses them. The screens only show what was chosen, so the tests also read the request that
 * the simulated service received for the latest session. For this, a call must have started after
 * the change and be connected before the session is read. The last test instead examines the orb's
 * drawing, down to single pixels.
 */
import type { Page } from '@playwright/test';
import { button, topButton } from '../support/button';
import { pickFiles } from '../support/contexts';
import {
  chooseCallOption,
  chooseCaptions,
  expectConnected,
  startCall,
  typeIntoCall,
} from '../support/liveCall';
import { pressSetting } from '../support/settings';
import { expectNoLiveTrack, watchTracks } from '../support/tracks';
import { expect, expectAccessible, type Person, test } from '../test';

/**
 * Exact, because many names here are parts of others, and the last match, because a screen may lie
 * over another with the same control.
 */
const radio = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).last();
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true }).last();

/**
 * Doesn't wait, and gives undefined if there was no call, so the page must first show that the
 * call is connected.
 */
const lastSession = async (page: Page, { id }: Person) =>
  (await (await page.request.get(`/local/gemini-live?for=${id}`)).json()).at(-1);

// In place before the app loads, so that `afterEach` knows of each track that a call or a preview
// has opened.
test.beforeEach(({ page }) => watchTracks(page));
test.afterEach(({ page }) => expectNoLiveTrack(page));

test('a persona is created, heard and used, and a call is controlled on its screen and in its bar', async ({
  page,
  open,
  look,
}) => {
  const person = await open('/', { callHears: [], workspace: true });
  await button(page, 'Live voice').click();
  await button(page, 'End session').click();
  await button(page, 'More options').click();
  await look('options');
  await button(page, 'Voice and persona settings').click();
  await expect(button(page, 'Voice persona: Marin')).toBeVisible();
  await look('settings');
  await button(page, 'Voice persona: Marin').click();
  await button(page, 'Preview Lucía').click();
  await expect(button(page, 'Stop Lucía preview')).toBeVisible();
  await look('personas');

  // The spaces are deliberate input: the button below must offer the name without them.
  await field(page, 'Search personas, tags...').fill(' Coach ');
  await button(page, 'Create a persona for “Coach”').click();
  // The editor doesn't accept these 8 characters as instructions. The longer text that follows can
  // be saved.
  await field(page, 'INSTRUCTIONS').fill('Be loud.');
  await expect(button(page, 'Save persona')).toBeDisabled();
  await look('editor');
  await field(page, 'INSTRUCTIONS').fill('Cheer me on, and keep it short.');
  await radio(page, 'Fenrir, Excitable').click();
  await radio(page, 'Nepali').click();
  await radio(page, 'Accent color Purple').click();
  await look('editor-end');
  await button(page, 'Save persona').click();
  await button(page, 'Coach').click();

  // The next call has to use the edited persona.
  await button(page, 'Voice persona: Coach').click();
  await button(page, 'Edit Coach').click();
  // Replaces Fenrir, so finding Kore in the session later proves that the call used the edited
  // persona and not the one first saved.
  await radio(page, 'Kore, Firm').click();
  await button(page, 'Save changes').click();
  // Waits until the editor has closed, so that the picker is not closed while the change is still
  // being saved.
  await expect(button(page, 'Save changes')).toBeHidden();
  await expect(button(page, 'Coach is your default persona')).toBeVisible();
  await button(page, 'Close voice persona picker').click();
  await button(page, 'Done').click();

  await button(page, 'More options').click();
  await button(page, 'Knowledge and context, 0 selected').click();
  await page.getByRole('checkbox').first().click();
  await look('sources');
  await button(page, 'Selected (1)').click();
  await expect(button(page, '1 context sources attached')).toBeVisible();

  await topButton(page, 'Start live voice').click();
  await expect(button(page, 'Voice session with Coach: Listening. Open voice options')).toBeVisible();
  const session = await lastSession(page, person);
  expect(session.voice).toBe('Kore');
  // JSON writes line breaks as \n within one line, so `.*` can span the whole request. The pattern
  // also fixes the order: name, instructions, language.
  expect(JSON.stringify(session.request)).toMatch(
    /Live Voice Persona: Coach.*Cheer me on.*conversation in Nepali/,
  );

  // Locators are looked up at each use, so both can be defined although only one of the buttons
  // exists at a time.
  const [micOn, micMuted] = [button(page, /^Microphone on\./), button(page, /^Microphone muted\./)];
  await micOn.click();
  // Holding the muted button opens the microphone only while it is pressed. The mouse is moved and
  // pressed in separate steps, because the button changes its name in between and a click would
  // release it at once.
  await micMuted.hover();
  await page.mouse.down();
  await expect(micOn).toBeVisible();
  await page.mouse.up();
  await expect(button(page, /^Voice session with Coach: Muted/)).toBeVisible();

  await button(page, 'Go to chat').click();
  await button(page, 'Unmute microphone').click();
  await expect(button(page, 'Open live voice')).toHaveText('Live voice · Listening…');
  await look('bar');
  await button(page, 'Open live voice').click();
  await expect(micOn).toBeVisible();
  // Escape leaves the call's screen but not the call, which is then ended from its bar.
  await page.keyboard.press('Escape');
  await page.getByRole('button').filter({ hasText: 'End voice session' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a persona is made the default and deleted, and the next call uses an attached file and another voice', async ({
  page,
  open,
  look,
}) => {
  await chooseCaptions(page, 'full');
  const person = await open('/', { callHears: [], pace: 0 });
  await startCall(page);
  await button(page, 'End session').click();
  await chooseCallOption(page, 'Voice and persona settings');
  await expect(radio(page, 'Zephyr, Bright')).toBeInViewport();
  await button(page, 'Voice persona: Marin').click();
  await button(page, 'Duplicate and customize Marin').click();
  await button(page, 'Save persona').click();
  await button(page, 'Set Marin (copy) as default').click();
  await expect(button(page, 'Marin (copy) is your default persona')).toBeVisible();
  // Deletes the persona that is the default at this moment, so the app has to fall back to Marin.
  await button(page, 'Delete Marin (copy)').click();
  await button(page, 'Delete').click();
  await expect(button(page, 'Marin is your default persona')).toBeVisible();
  await expect(button(page, 'Marin (copy)')).toBeHidden();
  await button(page, 'Close voice persona picker').click();

  await radio(page, 'Leda, Youthful').click();
  await topButton(page, 'Add attachment').click();
  // Starts listening before the file is picked, or a quick response could be missed.
  const uploaded = page.waitForResponse('**/attachments/upload');
  await pickFiles(page, { 'tides.csv': 'tide,time\nhigh,noon' }, /^Document/);
  // The response is there as soon as its headers are. `finished` also waits for its body.
  await (await uploaded).finished();
  await look('attached');
  // Until it has closed, the list of sources receives Escape.
  await expect(button(page, /^Document/)).toBeHidden();
  // Escape must close only the sheet, not the call's screen.
  await expect(page.getByRole('dialog', { name: 'Voice & persona' })).toContainText('tides.csv');
  await page.keyboard.press('Escape');
  await topButton(page, 'Start live voice').click();
  await expectConnected(page);
  const session = await lastSession(page, person);
  // Marin is still the persona, so Leda shows that a voice chosen in the settings takes
  // precedence.
  expect(session.voice).toBe('Leda');
  expect(JSON.stringify(session.request)).toContain('tides.csv');

  await typeIntoCall(page, 'Hello');
  await expect(page.getByRole('group', { name: 'Live transcript' })).toContainText('shall we do today');
  await look('captions');
  await expectAccessible(page);
  await button(page, 'End session').click();
});

test('a user without personas chooses a voice first, and changes it in the settings', async ({
  page,
  open,
  look,
}) => {
  const person = await open('/', { callHears: [], personaLibrary: false });
  await button(page, 'Live voice').click();
  await radio(page, 'Puck, Upbeat').click();
  await look('first-run');
  await button(page, 'Start conversation').click();
  await button(page, 'End session').click();
  // Read after the call has ended, since an ended session stays in the service's list.
  expect((await lastSession(page, person)).voice).toBe('Puck');
  await button(page, 'Close live voice').click();

  await pressSetting(page, 'Live voice.*Puck');
  await button(page, 'Preview Puck voice').click();
  await expect(button(page, 'Stop Puck preview')).toBeVisible();
  await look('voice-settings');
  // Switches the engine and back, because the list of voices belongs to Gemini Live and has to
  // return with it.
  await radio(page, 'GPT-Live 1').click();
  await expect(page.getByText(/^GPT-Live takes its voice/)).toBeVisible();
  await radio(page, 'Gemini Live').click();
  await radio(page, 'Leda, Youthful').click();
  await expect(page.getByRole('dialog', { name: 'Live voice' })).toBeHidden();
});

test('the orb is drawn by the GPU, and as an SVG if the GPU is lost', async ({ page, open, look }) => {
  await chooseCaptions(page, 'minimal');
  await open('/', { callHears: ['Tell me a story.'] });
  // Allows animation whatever the browser's default is, so that the moving orb is tested.
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await button(page, 'Live voice').click();
  const orb = page.getByTestId('voice-orb');
  await expect(button(page, 'Marin is speaking. Tap to interrupt')).toBeVisible({ timeout: 30_000 });
  await look('speaking');

  // Reads the alpha of two pixels, the corner at 0, 0 and the centre. One number serves as x and
  // y, which relies on a square canvas: at a width of 300, the centre is 150, 150.
  const alphas = await orb.locator('canvas').evaluate(async (canvas: HTMLCanvasElement) => {
    // The canvas can only be read within the frame in which WebGL has drawn it.
    await new Promise(requestAnimationFrame);
    // Returns the context that the app already draws with. If there were none, the pixel would
    // stay 0 and the check of the centre would fail.
    const gl = canvas.getContext('webgl');
    const pixel = new Uint8Array(4);
    return [0, canvas.width / 2].map((at) => {
      gl?.readPixels(at, at, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, pixel);
      return pixel[3];
    });
  });
  // The corner must be fully transparent, and the centre nearly opaque on the scale up to 255.
  expect(alphas[0]).toBe(0);
  expect(alphas[1]).toBeGreaterThan(200);

  // This WebGL extension makes the browser report a lost context, as it would after a real failure
  // of the GPU.
  await orb
    .locator('canvas')
    .evaluate((canvas: HTMLCanvasElement) =>
      canvas.getContext('webgl')?.getExtension('WEBGL_lose_context')?.loseContext(),
    );
  await expect(orb.locator('svg')).toHaveCount(2);
  await button(page, 'End session').click();
});
