/*
 * Sends a report through the real browser client, with a transport that collects the bodies in
 * `sent`. The queries and fragments contain the word "secret", so one search of the joined text
 * finds a leak in any field.
 */
import { addBreadcrumb, captureException, createTransport, flush, init, withScope } from '@sentry/browser';
import { privateReportOptions } from './privateReportOptions';

test('a report contains the app’s own steps, and addresses without their queries', async () => {
  const sent: string[] = [];
  init({
    dsn: 'https://key@reports.example/1',
    ...privateReportOptions,
    transport: (options) =>
      createTransport(options, async ({ body }) => {
        sent.push(String(body));
        return {};
      }),
  });
  const link = 'https://files.example/plan.pdf?token=secret#secret';
  // This address has no query, but `fetch` isn't among the `REPORTED_STEPS`, so the whole step
  // must be missing.
  addBreadcrumb({ category: 'fetch', data: { url: 'https://files.example/other' } });
  addBreadcrumb({ category: 'live-activity', message: `Began at ${link}` });
  // Browsers report like this where the user went.
  addBreadcrumb({
    category: 'navigation',
    data: { from: "/?prompt=It's%20a%20secret", to: '/recipes#secret' },
  });
  withScope((scope) => {
    scope.setExtra('seen', { link });
    captureException(new Error(`Could not open "${link}" twice`));
  });
  await flush();

  const report = sent.join();
  // The body is JSON, so its quotes are escaped. The address ends before the backslash, which
  // keeps the rest of the message.
  expect(report).toContain('Could not open \\"https://files.example/plan.pdf\\" twice');
  expect(report).toContain('Began at https://files.example/plan.pdf');
  expect(report).toContain('{"from":"/","to":"/recipes"}');
  expect(report).not.toMatch(/secret|files.example\/other/);
});
