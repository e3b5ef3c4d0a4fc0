/*
 * Drives the text pipeline with a real draft store and a real attachment tray, while the
 * clipboard, the photo picker and the file system are mocks. Most tests hand the field's next text
 * to `type`, then compare the draft's text, the tray's files and the alert titles with a table
 * row. The mocks read variables of this module, so a test sets those before it acts. `change`
 * returns no promise for its background work, so tests that expect a file from it wait 20 ms
 * first.
 */
import { attachClipboardImage, attachImages } from '@/attachments/data/attachmentSources';
import { createAttachmentTray } from '@/attachments/data/attachmentTray';
import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { isUploadType } from '@/attachments/data/uploadTypes';
import { registerHost } from '@/services/alerts';
import { createStore } from '@/services/createStore';
import { wait } from '@/services/timing';
import { createChatDraftStore } from './chatDraft';
import { createTextPipeline } from './textPipeline';

/**
 * Jest lifts `jest.mock` above the imports and lets its factories use outer variables only if
 * their names begin with `mock`.
 */
let mockClipboard = '';
let mockWritten: string | undefined;
let mockPhotos: Promise<{ uri: string; name: string }[]>;

// The inserted text isn't compared with the clipboard here, so only the length of a change and the
// time since the last key decide whether the pipeline looks for an image.
jest.mock('@/services/device/input/pastedImages', () => ({
  hasPastedImage: async () => mockClipboard !== '',
  readClipboardImage: async () => mockClipboard || null,
}));
jest.mock('@/services/device/files/pickers', () => ({
  reportsCancelledPick: true,
  // Reads the variable at the time of the call, so a test can still set its own promise after the
  // mock is in place.
  pickPhotos: () => mockPhotos,
}));
jest.mock('@/services/device/files/localFiles', () => ({
  isTemporaryFile: (uri: string) => uri.startsWith('file:///cache/'),
  // 20,971,521 bytes, one more than 20 MB, for a name with "huge"; null for the others.
  getFileSize: async (uri: string) => (uri.includes('huge') ? 20 * 1024 * 1024 + 1 : null),
  // With latin1, `\x89` stays one byte, as in a PNG's signature. UTF-8 would turn it into two.
  readFileBytes: async () => Buffer.from('\x89PNG\r\n\x1a\n and more', 'latin1'),
  async writeCacheFile(place: { name: string }, content: { base64?: string }) {
    mockWritten = Buffer.from(content.base64 ?? '', 'base64').toString();
    return { ...place, uri: `file:///cache/${place.name}` };
  },
}));

const alerts: string[] = [];
registerHost(({ title }) => alerts.push(title));

beforeEach(() => {
  mockClipboard = '';
  alerts.length = 0;
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});

const file = (name: string): PendingAttachment => ({
  id: name,
  name,
  type: 'document',
  uri: '',
  mimeType: '',
});

/**
 * Each letter of `attached` becomes a file: "abcd" fills the tray with four. `type` takes the
 * field's whole new text, as `change` does, not just the added letters.
 */
function createComposer(text = '', attached = '') {
  const draft = createChatDraftStore(text);
  const tray = createAttachmentTray(createStore([...attached].map(file)));
  const pipeline = createTextPipeline(draft, tray);
  const opened: string[] = [];
  const handlers = {
    onInputChange: draft.type,
    onAtTrigger: () => opened.push('contexts'),
    onSlashPress: () => opened.push('recipes'),
  };
  const names = () => tray.snapshot().map(({ name }) => name);
  return { draft, tray, pipeline, opened, names, type: (next: string) => pipeline.change(next, handlers) };
}

type Composer = ReturnType<typeof createComposer>;

// The sign that opens a sheet doesn't stay in the draft: "café@" goes back to "café". "Hello" to
// "@" is a selection being replaced, so nothing is left. The rows "At 5 @" and "/w" to "/" are
// deletions: they end in a sign, but nothing was inserted, so nothing opens.
test.each([
  ['', '@', '', ['contexts']],
  ['café', 'café@', 'café', ['contexts']],
  ['maya', 'maya@', 'maya@', []],
  ['a @', 'a @@', 'a @@', []],
  ['', '/', '', ['recipes']],
  ['', '/image', '/image', []],
  ['a', 'a/', 'a/', []],
  ['At 5 @ ', 'At 5 @', 'At 5 @', []],
  ['/w', '/', '/', []],
  ['Hello', '@', '', ['contexts']],
])('from %j to %j leaves %j and opens %j', (before, typed, kept, opened) => {
  const composer = createComposer(before);
  composer.type(typed);
  expect([composer.draft.text(), composer.opened]).toEqual([kept, opened]);
});

test('every paste marker leaves the text, and only a file of the cache is attached', () => {
  const marker = (payload: object) =>
    `[[marrowtide-image-paste:${encodeURIComponent(JSON.stringify(payload))}]]`;
  const { type, draft, tray } = createComposer();
  // Neither marker yields a file: the first URI is outside the cache, and the second has no name.
  type(`a${marker({ uri: 'file:///files/session', name: 'x.png' })}${marker({ uri: 'file:///cache/1' })}`);
  // `%zz` can't be decoded. That marker must still go, and must not keep the valid one after it
  // from being attached.
  type(`${draft.text()}[[marrowtide-image-paste:%zz]]${marker({ uri: 'file:///cache/2', name: 'y' })}b`);
  expect(draft.text()).toBe('ab');
  expect(tray.snapshot()).toMatchObject([{ uri: 'file:///cache/2', name: 'y', mimeType: 'image/png' }]);
});

/**
 * 9,800 characters, well over the 4,000 that the field takes.
 */
const mail = 'Dear all, '.repeat(980);

// `kept` is what the file must contain: just the paste if it stands at either end, but the whole
// field if it is in the middle. With "Dear" the result begins and ends with that word, so the
// place of the insertion is ambiguous, and the file has to contain everything.
test.each([
  ['into an empty field', '', mail, mail],
  ['after a word', 'Sum up: ', `Sum up: ${mail}`, mail],
  ['before a word', 'Sum up', `${mail}Sum up`, mail],
  ['between its own words', 'Dear', `${mail}Dear`, `${mail}Dear`],
  ['in the middle', 'Sum it up', `Sum ${mail}it up`, `Sum ${mail}it up`],
])(
  'a long text that is pasted %s becomes a file with all of that text',
  async (_case, before, pasted, kept) => {
    const { type, draft, tray } = createComposer(before);
    type(pasted);
    await wait(20);
    expect(draft.text()).toBe(before);
    const [attached] = tray.snapshot();
    expect(attached?.name).toBe('Pasted text.docx');
    expect(isUploadType(attached?.mimeType ?? '')).toBe(true);
    // The brackets are those of the XML element around the text, so the match fails if the
    // beginning or end of it is cut off.
    expect(mockWritten?.includes(`>${kept}<`)).toBe(true);
  },
);

// 4,001 letters are one too many for the field. The old words may only go once the file is
// attached, so with five files, a full tray, they stay.
test.each([
  ['replaces them', '', ['Pasted text.docx'], ''],
  ['leaves them if no more files fit', 'abcde', [...'abcde'], 'Old words'],
])('a long text that is pasted over selected words %s', async (_, attached, files, left) => {
  const { type, draft, names } = createComposer('Old words', attached);
  type('y'.repeat(4001));
  await wait(20);
  expect([names(), draft.text()]).toEqual([files, left]);
});

test('a full field accepts no more letters, and one that is too long can be shortened', async () => {
  const { type, draft, names } = createComposer('x'.repeat(4000));
  type(`${draft.text()}y`);
  expect(draft.text()).toBe('x'.repeat(4000));
  // Goes past the pipeline, straight to the draft: 4,500 characters. Taking 9 away leaves 4,491,
  // still over the limit, but a shorter text must be accepted, or the user could never get below
  // it.
  draft.type('dictated '.repeat(500));
  type(draft.text().slice(0, -9));
  expect(draft.text()).toHaveLength(4491);
  await wait(20);
  expect(names()).toEqual([]);
});

// The limit depends on the last key press: right after one, 24 letters pass as a suggested word
// and 25 as a paste. Without one, two letters are enough.
test.each<[string, boolean, number, (composer: Composer) => void, number]>([
  ['a word after a key press is typed', true, 24, () => {}, 0],
  ['a longer text after a key press is pasted', true, 25, () => {}, 1],
  ['one letter is never pasted', false, 1, () => {}, 0],
  ['two letters without a key press are pasted', false, 2, () => {}, 1],
  [
    'the image is added to files that were attached meanwhile',
    false,
    2,
    ({ tray }) => tray.set([file('a')]),
    2,
  ],
  ['the image is dropped if the text has changed', false, 2, ({ draft }) => draft.type(''), 0],
  ['the image is dropped after a send', false, 2, ({ draft }) => draft.beginSending(), 0],
])('with an image on the clipboard, %s', async (_case, pressesKey, length, meanwhile, attached) => {
  mockClipboard = 'data:image/png;base64,AAAA';
  const composer = createComposer();
  if (pressesKey) composer.pipeline.noteKeyPress();
  composer.type('x'.repeat(length));
  // Runs before the clipboard check has finished, as that is asynchronous, so the image meets the
  // changed draft or tray.
  meanwhile(composer);
  await wait(20);
  expect(composer.names()).toHaveLength(attached);
});

// Four files leave room for one, so the second image only causes an alert. A file that is too
// large is skipped without stopping the next one. `\w+` stands for the part of the name that
// varies.
test.each([
  ['abcd', ['My photo.HEIC', 'b.png'], [/^My_photo\.HEIC-\w+\.png$/], ['Attachment limit reached']],
  ['', ['huge.png', 'b.jpg'], [/^b\.jpg-\w+\.jpg$/], ['Couldn’t paste']],
  ['', ['huge.png'], [], ['Couldn’t paste']],
])('with the files %j attached, pasting %j', async (attached, pasted, added, titles) => {
  const { pipeline, names } = createComposer('', attached);
  await pipeline.pasteImages(pasted.map((name) => ({ name, uri: `file:///keyboard/${name}` })));
  expect(names()).toEqual([...attached, ...added.map((name) => expect.stringMatching(name))]);
  expect(alerts).toEqual(titles);
});

/**
 * 20 MB and one byte more both give 27,962,028 base64 characters and differ only in the padding,
 * so the length of the string alone can't tell them apart.
 */
const ofSize = (bytes: number) => `data:image/JPG;base64,${Buffer.alloc(bytes).toString('base64')}`;

test.each([
  ['nothing', () => '', ['No image to paste']],
  ['a GIF', () => 'data:image/gif;base64,AAAA', ['Couldn’t paste']],
  ['20 MB', () => ofSize(20 * 1024 * 1024), []],
  ['a byte more', () => ofSize(20 * 1024 * 1024 + 1), ['Couldn’t paste']],
])('pasting %s from the clipboard', async (_case, clipboard, titles) => {
  mockClipboard = clipboard();
  const { tray } = createComposer();
  await attachClipboardImage(tray);
  expect(alerts).toEqual(titles);
  expect(tray.snapshot()).toMatchObject(titles.length > 0 ? [] : [{ mimeType: 'image/jpeg' }]);
});

// `test.each` spreads each row, hence the extra brackets: the first row passes an empty list.
test.each([[[]], [['harbour.png']]])('a message that is sent during a pick waits for %j', async (picked) => {
  const { tray, names } = createComposer();
  mockPhotos = wait(1).then(() => picked.map((name) => ({ uri: `file:///cache/${name}`, name })));
  void attachImages(tray, 'library');
  // The pick must be listed in `reading` as soon as it starts, as the snapshot is taken while it
  // is still open. It also ends with true if nothing was picked.
  expect(await Promise.all(tray.reading.snapshot())).toEqual([true]);
  expect(names()).toEqual(picked);
});
