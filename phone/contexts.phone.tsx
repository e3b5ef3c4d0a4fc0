/*
 * Covers the screen of a context: its files and their previews, its sharing, and pushes that lead
 * to it. The simulated `device` supplies the picked files and the tap on a notification.
 * Processing, previews and deletions finish later than the press that starts them, so the tests
 * wait for a visible result or for a change in the cache.
 */
import { act, screen } from '@testing-library/react-native';
import { Paths } from 'expo-file-system';
import { router } from 'expo-router';
import { PixelRatio, Platform } from 'react-native';
import { shownScreen } from '@/notifications/stores/shownScreen';
import { device } from './kit/device';
import { until } from './kit/until';
import { fill, find, openSignedIn, press, see, tap } from './kit/walk';

test('a user adds files to a context, reads a PDF, whose copy is then deleted, and shares the context', async () => {
  await openSignedIn({ at: '/projects', user: { contexts: true } });
  await press(/Harbour festival/);
  await press(/^Documents/, 'tab');

  await find('button', 'Preview Permit.pdf');
  device.toPick = [
    { name: 'Crew notes.txt', mimeType: 'text/plain', content: 'Bring rope.' },
    { name: 'Crew.csv', mimeType: 'text/csv', content: 'Name,Boat\nPiet,Skerry' },
  ];
  await press('Select files');
  await find('button', 'Preview Crew notes.txt');

  // Lists the cache anew at each call, so that it can be used while waiting.
  const copies = () => Paths.cache.list().filter(({ name }) => name.startsWith('doc-preview-'));
  await press('Preview Permit.pdf');
  // The copy can exist before the PDF is shown, so both conditions are needed.
  await until('the PDF to appear', () => copies().length === 1 && !screen.queryByText('Loading PDF…'));
  expect(screen.queryByText('Couldn’t show this PDF')).toBeNull();
  await press('Close preview');
  await until('its copy to be deleted', () => copies().length === 0);

  await until(
    'the table to be processed',
    () => screen.queryAllByRole('img', { name: 'Processing' }).length === 0,
  );
  await press('Preview Crew.csv');
  const table = await until('the table', () =>
    screen.queryAllByLabelText('Crew.csv').find(({ type }) => String(type) === 'WebView'),
  );
  // The size can come from the style of the page, from the zoom of the view, or from both. With a
  // font scale of 1.5, 24px at a zoom of 100 passes, and so does 16px at 150: both give 24.
  const { source, textZoom = 100 } = table.props;
  const textSize = Number(/font: ([\d.]+)px/.exec(source.html)?.[1]) * (textZoom / 100);
  expect(textSize).toBe(16 * PixelRatio.getFontScale());
  await press('Close preview');
  await until('the preview to close', () => !screen.queryByRole('button', { name: 'Close preview' }));

  // In a PDF, `/Encrypt` refers to the settings of its encryption, so this text is enough to mark
  // the file as locked.
  device.toPick = [{ name: 'Crew pay.pdf', mimeType: 'application/pdf', content: '%PDF-1.7 /Encrypt 9 0 R' }];
  await press('Select files');
  await press('Preview Crew pay.pdf');
  // iPhones ask the user for the password.
  if (Platform.OS === 'android') await see('This PDF is locked with a password.');
  else await until('the PDF', () => copies().length === 1);
  await press('Close preview');

  await press('Manage sharing');
  await fill('Email addresses to invite', 'piet@example.com');
  await press('Send invitation');
  await see('Editor · Invited');

  // Both taps hit the same point, like a quick double tap. The second lands where the menu has
  // just opened, and must not choose “Remove access” by accident.
  const place: [number, number] = [350, 300];
  await tap(/^Manage access of piet/, place);
  await tap('Remove access', place);
  expect(screen.queryByText(/^Remove piet.*’s access/)).toBeNull();
  // A deliberate press opens the question, and the next press of the same name confirms it.
  await press('Remove access');
  await see(/^Remove piet.*’s access/);
  await press('Remove access');
  await until('the invitation to disappear', () => !screen.queryByText('Editor · Invited'));
});

test('a push about the context in view opens its discussion, but no second copy of the screen', async () => {
  await openSignedIn({ at: '/projects', user: { contexts: true } });
  await press(/Harbour festival/);
  await find('button', 'Manage sharing');
  // The path of the screen contains the id: `/project/c1` gives `c1`.
  const [, id] = /^\/project\/(.+)/.exec(shownScreen.snapshot() ?? '') ?? [];
  for (const identifier of ['first', 'second']) {
    // Leaves the discussion before each push, so that the push has to open it again.
    await press(/^Documents/, 'tab');
    await find('button', 'Select files');
    const content = {
      data: { notificationId: identifier, href: `/contexts/${id}`, type: 'context.comment' },
    };
    const notification = { request: { identifier, content } };
    act(() => void device.events.emit('notificationTap', { actionIdentifier: 'open', notification }));
    await see('No discussion yet');
  }
  // A single step back has to reach the list. With a second copy of the screen, it would lead to
  // the context again.
  act(() => router.back());
  expect(shownScreen.snapshot()).toBe('/projects');
});
