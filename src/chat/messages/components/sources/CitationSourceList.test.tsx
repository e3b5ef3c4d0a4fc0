/*
 * Tests the source list together with the citation parser, from markers in a reply's text to the
 * page that a press opens. The clipboard and the web page opener are mocked for the whole file,
 * while the router is spied on in the one test that needs it. Rows exist only after the header has
 * been pressed, so tests that look at them press it first.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { parseCitations } from '@/chat/messages/data/citations';
import { openWebPage } from '@/services/device/pages/webPage';
import { copyText } from '@/services/device/system/clipboard';
import { renderUi } from '@/testing/renderUi';
import { MediaGate } from '../images/MediaGate';
import { CitationSourceList } from './CitationSourceList';

jest.mock('@/services/device/system/clipboard', () => ({ copyText: jest.fn(async () => true) }));
jest.mock('@/services/device/pages/webPage', () => ({ openWebPage: jest.fn(async () => true) }));

const page = { url: 'https://www.tides.example/table', title: 'Tide table', snippet: 'Low water at noon.' };
const document = { documentName: 'Handbook', projectId: 'crew', documentId: 'd 1', chunkIndex: 0 };
/**
 * Has no id, so there is no page that a press could open.
 */
const meeting = { meetingTitle: 'Briefing', speakerName: 'Asha' };

/**
 * Builds marker text such as [CITATIONS:[{…}]] and parses it, so the records have the shape that a
 * real reply would give them.
 */
const sources = (markers: Record<string, object[]>) =>
  parseCitations(
    Object.entries(markers)
      .map(([name, list]) => `[${name}:${JSON.stringify(list)}]`)
      .join(''),
  ).citations;

/**
 * The async act lets promises started by the press settle before the next check.
 */
const press = (name: string | RegExp) =>
  act(async () => fireEvent.press(screen.getByRole('button', { name })));

test('each source opens its own page, except for a meeting without an id', async () => {
  const push = jest.spyOn(router, 'push').mockImplementation(() => {});
  await renderUi(
    <CitationSourceList
      citations={sources({ MEETING_CITATIONS: [meeting], RAG_CITATIONS: [document], CITATIONS: [page] })}
    />,
  );
  // The list starts collapsed, so the title must not be found yet.
  expect(screen.queryByText('Tide table')).toBeNull();
  await press('Sources (3)');

  expect(screen.getByText('tides.example')).toBeOnTheScreen();
  await press('Tide table');
  expect(openWebPage).toHaveBeenCalledWith(page.url, undefined);
  await press('Handbook');
  expect(push.mock.calls).toEqual([
    [{ pathname: '/project/[id]', params: { id: 'crew', doc: 'd 1', chunk: 0 } }],
  ]);
  await press('Briefing');
  // Both counts come from the two presses before, so pressing the meeting has opened nothing.
  expect(openWebPage).toHaveBeenCalledTimes(1);
  expect(push).toHaveBeenCalledTimes(1);
});

// Sources of a single kind get their own label. One document and one web page together fall back
// to the general one.
test.each([
  ['Meeting sources (1)', { MEETING_CITATIONS: [meeting] }],
  ['Document sources (1)', { RAG_CITATIONS: [document] }],
  ['Sources (2)', { RAG_CITATIONS: [document, { url: page.url }] }],
])('%s', async (label, markers) => {
  await renderUi(<CitationSourceList citations={sources(markers)} />);
  expect(screen.getByRole('button', { name: label })).toBeOnTheScreen();
});

test.each([true, false])(
  'a site doesn’t learn of its icon if an email may have named it (%s)',
  async (isBlocking) => {
    // The second address is a bare host without a scheme. It must not appear in an icon request in
    // either case.
    const citations = sources({ CITATIONS: [page, { url: 'secret.thief.example' }] });
    await renderUi(
      <MediaGate chatId="c" isBlocking={isBlocking}>
        <CitationSourceList citations={citations} />
      </MediaGate>,
    );
    await press('Sources (2)');
    // Collects the domain of each icon address in the rendered tree. Without a match the result is
    // null, not an empty array, hence the null expected below.
    const icons = JSON.stringify(screen.toJSON()).match(/(?<=favicons\?domain=)[\w.]+/g);
    expect(icons).toEqual(isBlocking ? null : ['tides.example']);
  },
);

test('a long press shows a source in full, and its link can be copied', async () => {
  await renderUi(<CitationSourceList citations={sources({ CITATIONS: [page] })} />);
  await press('Sources (1)');
  fireEvent(screen.getByText('Tide table'), 'longPress');
  await press('Copy link');
  expect(copyText).toHaveBeenCalledWith(page.url, undefined);

  // Fake timers start after the first copy, so the second press is the one whose 1500 ms run on
  // the fake clock. The label holds at 1499 and changes back one millisecond later.
  jest.useFakeTimers();
  await press('Copied');
  act(() => jest.advanceTimersByTime(1499));
  expect(screen.getByRole('button', { name: 'Link copied' })).toBeOnTheScreen();
  act(() => jest.advanceTimersByTime(1));
  expect(screen.getByRole('button', { name: 'Copy link' })).toBeOnTheScreen();
});
