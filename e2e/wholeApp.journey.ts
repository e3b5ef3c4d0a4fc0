/*
 * Takes one new user through the running app in a single browser test, from sign-up to a published
 * document. The steps share one page and must run in this order, because each needs the state that
 * earlier ones leave behind. The context and meeting steps return ids that the question step looks
 * for in the message it sends, and the document edited after that is the one published. A step
 * that fails ends the whole test.
 */
import { button, topButton } from './support/button';
import { editCode, expectSaveStatus } from './support/canvas';
import { composerField, expectTurnEnded, say, sendAndRead, toolsSheet } from './support/composer';
import { openTab, pickFiles } from './support/contexts';
import { expect, signIn, test } from './test';

test('a new user signs up, uses the main features and publishes a document', async ({ page, request }) => {
  // The timestamp gives each run a new address, since signing up again with a confirmed one is
  // refused.
  const person = { email: `whole-${Date.now()}@example.test`, password: 'tidepool-lantern' };

  await test.step('sign up', async () => {
    await expect(await request.post('/api/auth/password/signup', { data: person })).toBeOK();
    // Reads the confirmation mail from the local service, as it sends no real ones. Opening its
    // link is what confirms the account.
    const [mail] = await (await request.get(`/local/mails?to=${person.email}`)).json();
    await page.goto(mail.link);
    await page.getByRole('link', { name: 'Sign in to Marrowtide' }).click();
    await signIn(page, person);
  });

  await test.step('onboard', async () => {
    await expect(page.getByRole('heading', { name: 'Choose your language' })).toBeVisible();
    await button(page, 'Continue').click();
    await button(page, 'Start typing').click();
    await page.getByRole('textbox').fill('I run a ferry');
    await button(page, 'Send').click();
    // Waits for the question, so that “Yes” isn't sent before there is something to answer.
    await expect(page.locator('#root').getByText(/Shall I build/)).toBeVisible();
    await page.getByRole('textbox').fill('Yes');
    await button(page, 'Send').click();
    await button(page, 'Open Marrowtide').click();
    await button(page, 'Accept AI processing and continue').click();
    await expect(composerField(page)).toBeVisible();
  });

  const contextId = await test.step('make a context', async () => {
    await page.goto('/projects?new=1');
    await page.getByRole('textbox', { name: 'Name' }).fill('Island trip');
    await topButton(page, 'Create context').click();
    await openTab(page, 'Documents');
    await pickFiles(page, { 'Route.md': '# Twice around the island' });
    await expect(page.getByRole('img', { name: 'Ready' })).toBeVisible();
    // The id is the last part of the address: a URL that ends in `/abc` gives `abc`.
    return page.url().split('/').at(-1);
  });

  const meetingId = await test.step('record a meeting', async () => {
    await page.goto('/meetings');
    await button(page, 'New meeting').first().click();
    await button(page, /^Ready to record/).click();
    await page.getByRole('textbox', { name: 'Meeting title' }).fill('Crew talk');
    await button(page, 'Start recording').click();
    // Lets at least two seconds be recorded before stopping: “0:01” doesn't match, “0:02” and
    // “0:15” do.
    await expect(page.getByRole('timer')).toHaveText(/0[2-9]$|[1-5]\d$/);
    await button(page, 'Stop and save recording').click();
    await expect(page.getByText(/^The early crossing ran half empty/)).toBeVisible({ timeout: 60_000 });
    return new URL(page.url()).pathname.split('/').at(-1);
  });

  await test.step('ask about both', async () => {
    await page.goto('/');
    await composerField(page).pressSequentially('@');
    await page.getByRole('checkbox', { name: 'Island trip' }).click();
    await toolsSheet(page).getByRole('tab', { name: 'Meetings' }).click();
    await page.getByRole('checkbox', { name: 'Crew talk' }).click();
    await topButton(page, 'Done').click();
    await composerField(page).fill('What was said about the crossing?');
    // As one string, the message can be searched for the ids wherever they are nested in it.
    const sentMessage = JSON.stringify(await sendAndRead(page));
    for (const id of [contextId, meetingId]) expect(sentMessage).toContain(id);
    await expect(page.getByText(/ said: “.*crossing/)).toBeVisible();
  });

  await test.step('edit the document that comes out', async () => {
    await say(page, 'Document');
    await expect(page.getByText('Lip balm')).toBeVisible({ timeout: 30_000 });
    // The text can be visible before the answer is complete, so the edit waits for the end of the
    // turn.
    await expectTurnEnded(page);
    await editCode(page, (text) => text.replace('Lip balm', 'Sunscreen'));
    // Publishing must come after the save, or the link could show the text without “Sunscreen”.
    await expectSaveStatus(page, 'Saved');
  });

  await test.step('publish it', async () => {
    await topButton(page, 'Share').click();
    await button(page, 'Publish and get link').click();
    const link = await page.getByText('/a/').innerText();
    expect(await (await request.get(link)).text()).toContain('Sunscreen');
  });

  await test.step('find it in the library', async () => {
    await page.goto('/library');
    await page.getByRole('tab', { name: 'Projects' }).click();
    await expect(page.getByText('Packing list')).toBeVisible();
  });
});
