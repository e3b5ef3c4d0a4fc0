/*
 * Takes documents through their life in a context: uploading, writing, previewing, processing
 * again, searching and deleting, and saving a chat reply as a document. Faults and intercepted
 * requests are registered before the click that triggers the request, and are mostly meant for a
 * single request, so that the steps after it meet the real service again. Previews share one
 * dialog, so one must be closed before the next is opened. The tests run independently, each
 * starting from the data it asks `open` for.
 */
import { topButton } from '../support/button';
import { composerField, say, sendAndRead } from '../support/composer';
import { chooseInMenu, openContext, openTab, pickFiles } from '../support/contexts';
import { drawer, openDrawer } from '../support/drawer';
import { expect, needsFairWeather, test } from '../test';

test('a context is created, gets documents, is used in a chat, and is deleted', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/projects?new=1');
  await page.getByRole('textbox', { name: 'Name' }).fill(' Regatta ');
  await page.getByRole('radio', { name: 'Icon 🎯' }).click();
  // The browser doesn't have to ask before the reload, because the app restores the form.
  const questions: string[] = [];
  // Once a page has a dialog listener, Playwright no longer dismisses dialogs itself, so each one
  // has to be answered here or the reload would hang. Recording the type turns an unexpected
  // question into a failed comparison below.
  page.on('dialog', (question) => {
    questions.push(question.type());
    void question.accept();
  });
  await page.reload();
  // The spaces are still there because the form restores what was typed, not a tidied name.
  await expect(page.getByRole('textbox', { name: 'Name' })).toHaveValue(' Regatta ');
  expect(questions).toEqual([]);
  await look('new context');
  await topButton(page, 'Create context').click();
  await openTab(page, 'Documents');
  // The id is the last segment of the address, so this must be read while the context's own page
  // is open.
  const path = `/api/projects/${page.url().split('/').at(-1)}/documents`;

  // One upload has to be retried. Files of more than 4 MB are uploaded to the storage instead.
  await prepare('POST', 'faults', { for: person.id, method: 'POST', path, status: 503 });
  // Log.txt has 4 × 1024 × 1024 + 1 = 4,194,305 bytes, one more than the limit, and is still
  // displayed as 4.0 MB. Photo.png is the file that gets skipped, which leaves two that become
  // ready.
  await pickFiles(page, {
    'Rules.md': '# Rules',
    'Log.txt': Buffer.alloc(4 * 1024 * 1024 + 1, 'a'),
    'Photo.png': 'x',
  });
  await expect(page.getByText('Skipped 1 of 3 files')).toBeVisible();
  await expect(page.getByRole('img', { name: 'Ready' })).toHaveCount(2);
  await expect(page.getByText('4.0 MB')).toBeVisible();

  // The service never responds to this upload.
  await page.route(`**${path}`, () => {}, { times: 1 });
  await pickFiles(page, { 'Late.txt': 'late' });
  await expect(page.getByText('Late.txt')).toBeVisible();
  await topButton(page, 'Cancel').click();
  await expect(page.getByText('Late.txt')).toBeHidden();

  await topButton(page, 'Add text').click();
  // The name is given without an extension; the document is listed as Course.txt.
  await page.getByRole('textbox', { name: 'Document name' }).fill('Course');
  await page.getByRole('textbox', { name: 'Paste or write the text' }).fill('Twice around the island.');
  await topButton(page, 'Add document').click();
  // The preview opens while the document is still being processed.
  await topButton(page, 'Preview Course.txt').click();
  await expect(page.getByRole('dialog').getByText('Twice around the island.')).toBeVisible();
  await topButton(page, 'Close preview').click();

  await page.goto('/');
  // The @ is typed as a key press to open the choice of contexts. The later `fill` replaces the
  // whole text, so the question is sent without it.
  await composerField(page).pressSequentially('@');
  await page.getByRole('checkbox', { name: 'Regatta' }).click();
  await topButton(page, 'Done').click();
  await composerField(page).fill('When?');
  // Splitting "/api/projects/<id>/documents" at the slashes gives an empty string, "api",
  // "projects" and then the id, at index 3. Searching the JSON text finds the id in whichever
  // field it is sent.
  expect(JSON.stringify(await sendAndRead(page))).toContain(path.split('/')[3]);

  await page.goto('/projects');
  await topButton(page, 'Context actions').click();
  await chooseInMenu(page, 'Delete');
  await topButton(page, 'Delete').click();
  await expect(page.getByText('Create your first context')).toBeVisible();
});

test('each kind of document has a preview, and a failed one can be processed again', async ({
  page,
  open,
  look,
}) => {
  needsFairWeather('a preview that fails leaves the next try to the user');
  await open('/projects', { contexts: true });
  await look('contexts');
  await openContext(page, 'Harbour festival', 'Documents');
  const sheet = page.getByRole('dialog');
  // Waits until the dialog is gone, because `sheet` matches any dialog, and the next check could
  // otherwise look at the old preview.
  const close = async () => {
    await topButton(page, 'Close preview').click();
    await expect(sheet).toBeHidden();
  };

  await expect(topButton(page, 'Preview Programme.md')).toBeVisible();
  await look('documents');
  await topButton(page, 'Preview Programme.md').click();
  await expect(sheet.getByRole('link', { name: 'tide table' })).toBeVisible();
  await page.getByRole('radio', { name: 'Text' }).click();
  await expect(sheet.getByText('# Festival programme')).toBeVisible();
  await close();

  await topButton(page, 'Preview Stalls.csv').click();
  await expect(sheet.frameLocator('iframe').getByRole('cell', { name: 'Smoked fish' })).toBeVisible();
  await close();

  // A reply is saved with its markers.
  await pickFiles(page, {
    'Reply.md': '[SEARCH_QUERIES:["tide"]]High at $t^2$\n\n[IMAGE:https://a.example/sea.png]',
  });
  await topButton(page, 'Preview Reply.md').click();
  await expect(sheet.getByRole('link', { name: 'https://a.example/sea.png' })).toBeVisible();
  // Neither the search marker, the image marker nor the dollar signs of the formula may be left in
  // the text. The image's address remains, as a link.
  await expect(sheet.getByText(/SEARCH|IMAGE|\$/)).toHaveCount(0);
  await close();

  // The reply is made up: a CSV file is answered as a Word document whose script would replace the
  // whole body with "Ran". Finding "Quiet" shows that the script didn't run.
  await page.route(
    '**/content',
    (route) =>
      route.fulfill({
        json: {
          file_type: 'word',
          docx_html: '<p>Quiet</p><script>document.body.textContent = "Ran"</script>',
        },
      }),
    { times: 1 },
  );
  await topButton(page, 'Preview Stalls.csv').click();
  await expect(sheet.frameLocator('iframe').getByText('Quiet')).toBeVisible();
  await close();

  await topButton(page, 'Preview Flag colour.png').click();
  await expect(sheet.getByRole('img', { name: 'Flag colour.png' })).toBeVisible();
  await close();

  await topButton(page, 'Preview Permit.pdf').click();
  // Some browsers on phones have no viewer for PDFs.
  await expect(topButton(page, 'Open in browser')).toBeVisible();
  // Defining the property on `navigator` itself hides the browser's own value, and Try again reads
  // it anew. `void` keeps the call from returning the navigator object to the test.
  await page.evaluate(() => void Object.defineProperty(navigator, 'pdfViewerEnabled', { value: true }));
  await topButton(page, 'Try again').click();
  await expect(sheet.locator('iframe[src^="blob:"]')).toBeVisible();
  await close();

  await topButton(page, 'Contexts').click();
  await openContext(page, 'Boat papers', 'Documents');
  await topButton(page, 'Failed').click();
  // Once processing starts again, the document is no longer a failed one, so the Failed filter has
  // no matches. It shows up under All instead.
  await topButton(page, 'Process document again').click();
  await expect(page.getByText('No matches')).toBeVisible();
  await topButton(page, /^All/).click();
  await expect(page.getByRole('img', { name: 'Ready' })).toBeVisible();
  await topButton(page, 'Delete document').click();
  await topButton(page, 'Delete').click();
  await expect(page.getByText('No documents yet')).toBeVisible();
});

test('a long list of documents draws few rows, can be searched, and is deleted in steps', async ({
  page,
  open,
}) => {
  await open('/projects', { documents: 2000 });
  await openContext(page, 'Logbooks', 'Documents');
  const rows = page.getByRole('button', { name: /^Preview Note/ });
  await rows.first().hover();
  // One turn of the wheel isn't enough, so scrolling repeats until a note numbered 200 to 999
  // appears. The dot after three digits keeps "Note 1250." from matching. The pointer was placed
  // over the list first, because wheel events go to whatever is under it.
  await expect(async () => {
    await page.mouse.wheel(0, 1500);
    await expect(page.getByRole('button', { name: /^Preview Note [2-9]\d\d\./ }).first()).toBeVisible({
      timeout: 100,
    });
  }).toPass({ intervals: [50] });
  // Counted after scrolling, so this also fails if rows that have left the view pile up in the
  // page.
  expect(await rows.count()).toBeLessThan(60);

  // The query differs from the names in case and has a comma, and must still find exactly one
  // document.
  await page.getByRole('textbox', { name: 'Search documents' }).fill('note, 1999');
  await expect(rows).toHaveCount(1);
  await topButton(page, 'Contexts').click();
  await topButton(page, 'Context actions').click();
  await chooseInMenu(page, 'Delete');
  await topButton(page, 'Delete').click();
  await expect(page.getByText('Create your first context')).toBeVisible();
});

test('a reply and its chat are saved into contexts', async ({ page, open, look }) => {
  await open('/', { contexts: true, attachedProjects: true });
  await say(page, 'Hello there');
  await expect(topButton(page, 'Projects in this chat: 2')).toBeVisible({ timeout: 20_000 });
  await topButton(page, /^Save/).click();
  await page.getByRole('checkbox', { name: 'Boat papers' }).click();
  await look('saving a reply');
  await page.getByRole('textbox', { name: 'Search contexts' }).fill(' Answers ');
  await topButton(page, 'Create new context').click();
  // Boat papers stays ticked while the search text is changed, so together with the new context it
  // makes two.
  await topButton(page, 'Save to 2 contexts').click();
  await expect(page.getByText('Saved to 2 contexts.')).toBeVisible();
  await topButton(page, 'OK').click();

  await openDrawer(page);
  await drawer(page).getByRole('button', { name: /Hello/i }).first().click({ button: 'right' });
  await topButton(page, /^Add to context/i).click();
  await page.getByRole('checkbox', { name: 'Answers' }).click();
  await topButton(page, 'Add to 1 context').click();
  await expect(page.getByText('The chat was added to 1 context')).toBeVisible();

  await page.goto('/projects');
  await openContext(page, 'Answers', 'Documents');
  // One document is the saved reply, the other the chat added from the drawer.
  await expect(page.getByRole('button', { name: /^Preview/ })).toHaveCount(2);
});
