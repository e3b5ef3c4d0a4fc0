/*
 * Opens documents, web pages and diagrams in the canvas, and the projects of a chat. The tests
 * play the part of the web pages: they fire the events and call the handlers that a web view
 * would, for a crash, a message or a followed link. `page` finds such a view by its title, and
 * `endPage` lets it crash.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { supabase } from '@/services/session/supabase';
import { prepareService } from '@/testing/testUser';
import { expectWarning } from './kit/complaints';
import { say } from './kit/composer';
import { device } from './kit/device';
import { until } from './kit/until';
import { fill, find, goTo, keptClearOfStatusBar, openSignedIn, press, see } from './kit/walk';

/**
 * Waits for an element that has both the label and some HTML, since other elements can carry the
 * same label.
 */
const page = (title: string) =>
  until(`the page ${title}`, () => screen.queryAllByLabelText(title).find(({ props }) => props.source?.html));
const endPage = async (title: string) =>
  fireEvent(await page(title), 'renderProcessGone', { nativeEvent: {} });

test('a user opens a project, edits and exports a document, and runs a page', async () => {
  await openSignedIn({ user: { attachedProjects: true } });
  await say('Ahoy');
  await press('Projects in this chat: 2');
  await press(/^Untitled project/);
  await see('sketches.txt');
  const project = screen.UNSAFE_root.findAll(({ type }) => String(type) === 'Modal').at(-1);
  // Takes the last modal in the tree. Something in it has to keep clear of the status bar on
  // Android, and nothing on iOS.
  expect(project && keptClearOfStatusBar(project).length > 0).toBe(Platform.OS === 'android');
  await press('Back');

  await say('document');
  const balm = await until('the document', () => screen.queryAllByText('Lip balm')[0]);
  expect(balm.props.selectable).toBe(true);
  await press('Edit');
  await fill('Code editor', '# Mine\n\nSun cream');

  await press('More');
  await press('Preview', 'radio');
  await endPage('Document editor');
  // Waits for the editor to be there again, so that the second crash hits a page in use.
  await page('Document editor');
  // After two crashes within ten seconds, the app shows a plain text field instead of the editor.
  expectWarning(/editor WebView failed/);
  await endPage('Document editor');
  await fill('Write in Markdown…', '# Mine\n\nA hat');
  await press('Done');
  await see('A hat');

  await press('Export');
  await press('PDF');
  await until('the share sheet', () => JSON.stringify(device.shared).includes('Packing-list.pdf'));

  await press('Close canvas');
  await say('counter');
  const counter = await page('Seal counter');
  // The requests follow a touch, as they do when a user taps a link.
  fireEvent(counter, 'touchStart');
  const { onShouldStartLoadWithRequest } = counter.props;
  // The view may load only its own blank page. The phone number and the website are refused, and
  // the app then shows the name of the site.
  expect(
    ['about:blank', 'tel:1', 'https://a.example/'].map((url) => onShouldStartLoadWithRequest({ url })),
  ).toEqual([true, false, false]);
  await see('a.example');
  await endPage('Seal counter');
  expectWarning(/preview WebView failed/);
  await endPage('Seal counter');
  // After the second crash, the preview comes back through this button.
  await press('Try again');
  await page('Seal counter');

  await press('Close canvas');
  await say('Start a logbook');
  const diagram = await page('Diagram');
  // Scrolling inside the diagram stays off until its page reports that it needs it.
  expect(diagram.props.nestedScrollEnabled).toBe(false);
  // The diagram is higher than its frame.
  fireEvent(diagram, 'message', { nativeEvent: { data: 'true' } });
  await until('scrolling within it', async () => (await page('Diagram')).props.nestedScrollEnabled);
});

test('a page’s own links open at once, and others are named first', async () => {
  const user = await openSignedIn();
  const code =
    '<a href="https://a.example">Harbour</a> <a href="https://b.example/Fähre?a=1&amp;b=2">Ferry</a>';
  // The reply that the service will give this user: a page with two links.
  const text = `[CANVAS_OPEN html title="Links"]\n${code}\n[/CANVAS_OPEN]`;
  await prepareService('/local/replies', { for: user.id, text });
  await say('Make a page');
  const links = await page('Links');
  device.openedLinks = [];
  // Phones complete and encode the addresses.
  const own = ['https://a.example/', 'https://b.example/F%C3%A4hre?a=1&b=2'];
  // The third address has the same host as the first and differs only in its query. It isn't
  // written in the page, so it has to be named first.
  for (const url of [...own, 'https://a.example/?private']) {
    fireEvent(links, 'touchStart');
    links.props.onShouldStartLoadWithRequest({ url });
  }
  await until('the site’s name', () => screen.queryAllByText('a.example')[0]);
  await until('the links', () => device.openedLinks.length >= own.length);
  // Both waits come before this. The name of the site shows that the third request was handled, so
  // an equal list proves that it wasn't opened.
  expect(device.openedLinks).toEqual(own);
});

test('the projects of a chat are listed even if its documents load late', async () => {
  const user = await openSignedIn({ user: { attachedProjects: true } });
  await say('Ahoy');
  await find('button', 'Projects in this chat: 2');
  const [chat] = (await supabase.from('chats').select('id')).data ?? [];
  await press('All chats');
  await press('Start new chat');
  // The path contains the chat's id, so the delay of four seconds affects only the documents of
  // this chat. It is set after leaving the chat and before opening it again.
  await prepareService('/local/faults', { for: user.id, path: `/api/chats/${chat?.id}/canvas`, delay: 4000 });
  goTo(`/chat/${chat?.id}`);
  await press('Projects in this chat: 2');
  await press(/^Untitled project/);
  await see('sketches.txt');
});
