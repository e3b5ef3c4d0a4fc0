import { registerHost } from '@/services/alerts';
import { wait } from '@/services/timing';
import { writtenField } from '@/ui/controls/typing';
import { consentTo } from './pageConsent';

test('a page’s question waits until its author has written, and then asks for all that was wished meanwhile', async () => {
  const asked: string[] = [];
  const stop = registerHost(({ message = '', buttons = [] }) => {
    asked.push(message);
    buttons.at(-1)?.onPress?.();
  });
  const page = { id: 'tides', type: 'html', title: 'Tides', code: '<h1>Tides</h1>' } as const;
  writtenField.set('editor');
  const contexts = consentTo(page, ['contexts']);
  await wait(200);
  const meetings = consentTo(page, ['meetings']);
  expect(asked).toEqual([]);

  writtenField.set(null);
  expect(await Promise.all([contexts, meetings])).toEqual([true, true]);
  expect(asked).toEqual([expect.stringMatching(/contexts.*meetings/s)]);
  stop();
});
