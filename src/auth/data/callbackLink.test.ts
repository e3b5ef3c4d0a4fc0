import { createAuthCallbackProcessor, getAuthCallbackParams } from './callbackLink';

test.each([
  ['marrowtide://login#access_token=a%2Bb&refresh_token=c', { access_token: 'a+b', refresh_token: 'c' }],
  ['marrowtide://login?code=1&state=x#error=denied', { code: '1', state: 'x', error: 'denied' }],
  ['marrowtide://login?code=query&code=last#code=fragment', { code: 'fragment' }],
  ['marrowtide://login?state=x', null],
  ['marrowtide://login', null],
  ['marrowtide://login/done?code=1', null],
  ['marrowtide://other?code=1', null],
  ['marrowtide://me:secret@login?code=1', null],
  ['https://login?code=1', null],
  ['no link', null],
])('%s carries %j', (url, params) => {
  expect(getAuthCallbackParams(url, 'marrowtide://login')).toEqual(params);
});

test('a redirect that arrives twice is processed once, until the next reset', async () => {
  const process = createAuthCallbackProcessor<number>();
  let runs = 0;
  const task = async () => ++runs;

  expect(await Promise.all([process('a', task), process('a', task)])).toEqual([1, 1]);
  expect(await process('a', task)).toBe(1);
  process.reset();
  expect(await process('a', task)).toBe(2);
  expect(await process('b', task)).toBe(3);
});
