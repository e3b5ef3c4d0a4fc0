import { registerHost } from '@/services/alerts';
import { openWebPage } from './webPage.web';

const PAGE = 'https://tides.test/';

// The test environment lacks a `document` in which the referrer policy can be set.
const head = { append: () => {} };
Object.assign(globalThis, { document: { head, createElement: () => ({ remove() {} }) } });

/**
 * Opens a page in a browser that blocks the first `blocked` windows. `answer` is the button that the user presses when
 * asked.
 */
async function open({
  url = PAGE,
  blocked = 0,
  answer = 'Open',
  isAllowed = undefined as boolean | undefined,
}) {
  const steps: string[] = [];
  window.open = (address) => {
    steps.push(`opens ${address || 'an empty tab'}`);
    if (blocked-- > 0) return null;
    const location = { replace: (next: string) => steps.push(`goes on to ${next}`) };
    return { opener: window, location, close: () => steps.push('closes it') } as unknown as Window;
  };
  const unregister = registerHost(({ title, buttons }) => {
    steps.push(title);
    buttons?.find(({ text }) => text === answer)?.onPress?.();
  });
  const permission = isAllowed === undefined ? undefined : Promise.resolve(isAllowed);
  const opening = openWebPage(url, permission);
  // Safari no longer counts this as part of the press once the code has waited for something.
  const stepsDuringPress = steps.length;
  const result = await opening;
  unregister();
  return { stepsDuringPress, steps, result };
}

test('a tab opens directly on the press, even if something is checked first, and a blocked one is offered', async () => {
  expect(await open({})).toEqual({ stepsDuringPress: 1, steps: [`opens ${PAGE}`], result: true });
  expect(await open({ isAllowed: true })).toEqual({
    stepsDuringPress: 1,
    steps: ['opens an empty tab', `goes on to ${PAGE}`],
    result: true,
  });
  expect(await open({ isAllowed: false })).toMatchObject({
    steps: ['opens an empty tab', 'closes it'],
    result: false,
  });

  const offered = ['Ready to open', `opens ${PAGE}`];
  expect((await open({ blocked: 1 })).steps).toEqual([`opens ${PAGE}`, ...offered]);
  expect((await open({ blocked: 1, isAllowed: true })).steps).toEqual(['opens an empty tab', ...offered]);
  expect((await open({ blocked: 1, answer: 'Cancel' })).steps).toEqual([`opens ${PAGE}`, 'Ready to open']);

  expect(await open({ url: ' java\nscript:alert(1)' })).toMatchObject({ steps: [], result: false });
});
