import { expect, openAs, type Person, test } from './test';

/** What a response may contain in place of the expected value. */
const ALTERATIONS: ((value: unknown) => unknown)[] = [
  () => ({ toString: 'none' }),
  // The text begins with half an emoji.
  (value) => (typeof value === 'string' ? '\ud83d<script>alert(1)</script> %E0%A4%A' : -1e21),
  () => undefined,
  (value) => (typeof value === 'string' ? 8.64e15 + 1 : '__proto__'),
  () => [null],
];

/**
 * Alters each value of a response in a different way. Ids stay as they are, because otherwise no record would be found.
 */
function alter(answer: object, offset: number | null) {
  if (offset === null) return Array.isArray(answer) ? [] : {};
  let count = offset;
  return JSON.parse(JSON.stringify(answer), (name, value) => {
    if (/(^|_)id$|Id$/.test(name) || (typeof value === 'object' && value !== null)) return value;
    return ALTERATIONS[count++ % ALTERATIONS.length]?.(value);
  });
}

/**
 * The addresses to open. "ID" is replaced by an id from the list behind the address. The fixture `page` makes the test
 * fail if the app or a part of it crashes.
 */
const SCREENS = {
  home: ['/', '/notifications', '/notification-settings'],
  library: ['/library', '/library-projects', '/project-files?projectId=ID /api/library/projects'],
  recipes: ['/recipes', '/recipe/ID /api/recipes', '/recipe/edit/ID /api/recipes'],
  contexts: ['/projects', '/context/ID /api/projects', '/context/ID/brand-kit /api/projects'],
  meetings: ['/meetings', '/meeting/ID /api/meetings', '/marketplace'],
};

for (const [name, screens] of Object.entries(SCREENS)) {
  test(`answers of the wrong kind take no screen down: ${name}`, async ({ page, prepare }) => {
    const person = await prepare<Person>('POST', 'users', { workspace: true });
    await openAs(page, person);
    const signedIn = await page.request.post(`/backend/${person.region}/auth/v1/token?grant_type=password`, {
      data: person,
    });
    const headers = { Authorization: `Bearer ${(await signedIn.json()).access_token}` };

    /** With null, the responses are empty. */
    let offset: number | null = 0;
    await page.route(/\/(api|rest\/v1)\//, async (route) => {
      // The page may have been left before the response arrived.
      const response = await route.fetch().catch(() => null);
      const answer = await response?.json().catch(() => null);
      if (!response) return;
      await route
        .fulfill(
          typeof answer === 'object' && answer ? { response, json: alter(answer, offset) } : { response },
        )
        .catch(() => {});
    });
    for (const screen of screens) {
      const [address = '', list] = screen.split(' ');
      const found = list ? await (await page.request.get(list, { headers })).text() : '';
      const id = /"id":\s*"([^"]+)"/.exec(found)?.[1] ?? '';
      for (offset of [0, 2, null]) {
        await page.goto(address.replace('ID', id));
        await expect(page.locator('#splash')).toBeHidden();
        await page.waitForLoadState('networkidle');
      }
    }
  });
}
