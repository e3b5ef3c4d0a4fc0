import { expect, openAs, type Person, test } from './test';

/** What a response contains instead of the expected value. */
const ALTERATIONS: ((value: unknown) => unknown)[] = [
  () => ({ toString: 'none' }),
  // The text begins with half an emoji.
  (value) => (typeof value === 'string' ? '\ud83d<script>alert(1)</script> %E0%A4%A' : -1e21),
  () => undefined,
  (value) => (typeof value === 'string' ? 8.64e15 + 1 : '__proto__'),
  () => [null],
];

/**
 * Replaces each value of a response in a different way, except for ids. With null as `offset`, returns an empty
 * response.
 */
function alter(body: object, offset: number | null) {
  if (offset === null) return Array.isArray(body) ? [] : {};
  let count = offset;
  return JSON.parse(JSON.stringify(body), (name, value) => {
    if (/(^|_)id$|Id$/.test(name) || (typeof value === 'object' && value !== null)) return value;
    return ALTERATIONS[count++ % ALTERATIONS.length]?.(value);
  });
}

/** The addresses to open. "ID" stands for an id from the list at the second address. */
const SCREENS = {
  home: ['/', '/notifications', '/notification-settings'],
  library: ['/library', '/library-projects', '/project-files?projectId=ID /api/library/projects'],
  recipes: ['/recipes', '/recipe/ID /api/recipes', '/recipe/edit/ID /api/recipes'],
  contexts: ['/projects', '/context/ID /api/projects', '/context/ID/brand-kit /api/projects'],
  meetings: ['/meetings', '/meeting/ID /api/meetings', '/marketplace'],
};

for (const [name, screens] of Object.entries(SCREENS)) {
  test(`no screen crashes because of wrong values in responses: ${name}`, async ({ page, prepare }) => {
    const person = await prepare<Person>('POST', 'users', { workspace: true });
    await openAs(page, person);
    const signedIn = await page.request.post(`/backend/${person.region}/auth/v1/token?grant_type=password`, {
      data: person,
    });
    const headers = { Authorization: `Bearer ${(await signedIn.json()).access_token}` };

    /** Decides which alteration each value gets. With null, responses are empty. */
    let offset: number | null = 0;
    await page.route(/\/(api|rest\/v1)\//, async (route) => {
      // Fails if the page has been left before the response arrived.
      const response = await route.fetch().catch(() => null);
      const body = await response?.json().catch(() => null);
      if (!response) return;
      await route
        .fulfill(typeof body === 'object' && body ? { response, json: alter(body, offset) } : { response })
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
