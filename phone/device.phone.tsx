/*
 * Tests the services between the app and the phone, such as pickers, files, storage,
 * notifications, sound and web pages, and some code that builds on them, such as uploads, updates
 * and the outbox. Most tests call these directly instead of walking through screens. The shared
 * `device` is the simulated phone: a test sets what the phone will do, makes the call, and then
 * reads from `device` what happened. `prepareService` plans faults of the service in a similar
 * way.
 */
import { existsSync } from 'node:fs';
import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { File, Paths } from 'expo-file-system';
import { Platform } from 'react-native';
import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { uploadAttachment } from '@/attachments/data/uploadAttachment';
import { NO_BELONGINGS } from '@/chat/composer/data/nextMessage';
import { makeCopies, restoredBelongings, storedBelongings } from '@/chat/composer/stores/keptAttachments';
import { addOutgoing, findOutgoing, loadOutbox, type OutgoingMessage } from '@/chat/messages/stores/outbox';
import { uploadRecordingUri } from '@/meetings/recording/data/recordingUploads';
import { downloadFile } from '@/services/device/files/downloads';
import { getFileSize, keepFile, readFileBytes, writeCacheFile } from '@/services/device/files/localFiles';
import { pickDocuments, pickPhotos } from '@/services/device/files/pickers';
import { requestCamera } from '@/services/device/media/CameraPreview';
import { saveImage } from '@/services/device/media/mediaLibrary';
import { openSound } from '@/services/device/media/sound';
import { subscribeReachability } from '@/services/device/network/reachability';
import { SandboxedPage } from '@/services/device/pages/SandboxedPage';
import { systemWindows } from '@/services/device/screen/systemWindows';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { alarms } from '@/services/device/system/alarm';
import { getLaunchLink } from '@/services/device/system/launchLink';
import { readPosition } from '@/services/device/system/position';
import { push } from '@/services/device/system/push';
import { requestNotificationPermission } from '@/services/device/system/requestNotificationPermission';
import { fetchAsUser } from '@/services/fetchAsUser';
import { mediaDownloadSource } from '@/services/links/links';
import { apiPath } from '@/services/requests';
import { refreshSession } from '@/services/session/session';
import { supabase } from '@/services/session/supabase';
import { noteSignedInUser } from '@/services/session/userChange';
import { settings } from '@/services/settings';
import { redirectLink } from '@/shell/launch/redirectLink';
import { OtaUpdatesGate } from '@/shell/updates/OtaUpdatesGate';
import { prepareService, signInNewUser } from '@/testing/testUser';
import { dependencies } from '../package.json';
import { expectWarning } from './kit/complaints';
import { device } from './kit/device';
import { setAppState } from './kit/walk';

/**
 * Takes a package for native if it has a folder for one of the platforms. The path is relative, so
 * the tests have to run from the project's folder.
 */
const isNative = (name: string) =>
  ['android', 'ios', 'apple'].some((part) => existsSync(`node_modules/${name}/${part}`));

// Jest has no native code to offer, so a native package that looks for its module while loading
// would throw here.
test.each(Object.keys(dependencies).filter(isNative))('%s has a stand-in, or needs none', (name) => {
  expect(() => require(name)).not.toThrow();
});

test('the pickers report a refused permission, a cancelled choice and the size of each file, and observe their limit', async () => {
  // With nothing to pick, the pickers act as if the user had cancelled: an empty list, not an
  // error.
  expect([await pickPhotos(), await pickDocuments()]).toEqual([[], []]);
  // These files have no content of their own, so each holds the text `bytes`, with a size of 5.
  device.toPick = ['a.jpg', 'b.jpg', 'c.jpg'].map((name) => ({ name }));
  device.refused.add('photos');
  expect(await pickPhotos()).toBe('refused');
  // The permission is still refused, but isn't asked for here. The refused call left the three
  // files in place, and the limit lets two of them through.
  expect(await pickPhotos({ limit: 2, asksPermission: false })).toMatchObject([
    { name: 'a.jpg', size: 'bytes'.length },
    { name: 'b.jpg', size: 'bytes'.length },
  ]);
  device.toPick = [{ name: 'c.pdf' }];
  expect(await pickDocuments()).toMatchObject([{ name: 'c.pdf', size: 'bytes'.length }]);
});

test('a phone is online as long as the service responds', async () => {
  const report = jest.fn();
  const stop = subscribeReachability(report);
  // Only the latest report counts, because an earlier one may have said something else.
  await waitFor(() =>
    expect(report).toHaveBeenLastCalledWith(expect.objectContaining({ isInternetReachable: true })),
  );
  stop();
});

test('a photo isn’t cropped to a square, and has the name and type of its actual format', async () => {
  device.toPick = [{ name: 'letter.webp', mimeType: 'image/webp' }];
  const [photo] = await pickPhotos({ quality: 0.8, crop: 'free', asksPermission: false });
  // On Android, cropping writes the photo anew as a JPEG, so `letter.webp` becomes `letter.jpg`.
  // On iOS it isn't cropped and stays a WebP.
  const isRewritten = Platform.OS === 'android';
  const names = isRewritten ? ['letter.jpg', 'image/jpeg'] : ['letter.webp', 'image/webp'];
  expect([photo, device.cropped]).toMatchObject([{ name: names[0], mimeType: names[1] }, isRewritten]);
});

test('a large PNG that was cropped to a square becomes a small JPEG', async () => {
  device.toPick = [{ name: 'boat.png', mimeType: 'image/png', content: new Uint8Array(3_000_000) }];
  const [photo] = await pickPhotos({ crop: 'square', asksPermission: false });
  expect(photo).toMatchObject({ name: 'boat.jpg', mimeType: 'image/jpeg' });
  // The size has to be that of the new JPEG on the disk, not the 3,000,000 bytes of the picked
  // PNG.
  expect(photo).toHaveProperty('size', await getFileSize((photo as { uri: string }).uri));
});

/**
 * Updates depend on this round trip: one return loads an update, and a later one installs it.
 */
function leaveAndReturn() {
  setAppState('background');
  setAppState('active');
}

/** Loads an update, which the app installs when the user next returns to it. */
async function loadUpdate() {
  device.update = { isThere: true, isLoaded: false, restarts: 0 };
  const { unmount } = render(<OtaUpdatesGate />);
  leaveAndReturn();
  await waitFor(() => expect(device.update.isLoaded).toBe(true));
  // The gate stays mounted, because it has to react to the next return. The caller unmounts it at
  // the end.
  return unmount;
}

test('an update isn’t installed when a photo picker closes, but when the user next returns to the app', async () => {
  device.launchLink = 'marrowtide:///recipe/tides';
  const unmount = await loadUpdate();

  device.toPick = [{ name: 'a.jpg' }];
  expect(await pickPhotos({ asksPermission: false })).toHaveLength(1);
  expect(device.update.restarts).toBe(0);
  // Before the restart, the link that launched the app is passed on unchanged.
  expect(redirectLink({ path: device.launchLink, initial: true })).toBe(device.launchLink);
  // Waits until the picker no longer counts as an open window. Otherwise the next return could be
  // taken for its closing, and the update would be held back.
  await waitFor(() => expect(systemWindows.snapshot()).toBe(0));
  leaveAndReturn();
  await waitFor(() => expect(device.update.restarts).toBe(1));
  // The restart for the update finds the same launch link again. It must not open a second time,
  // so the app starts at its home screen.
  expect([redirectLink({ path: device.launchLink, initial: true }), await getLaunchLink()]).toEqual([
    '/',
    null,
  ]);
  unmount();
});

test('an update isn’t installed while the system asks the user for a permission', async () => {
  const unmount = await loadUpdate();
  device.asksFirst = true;
  // Wrapped in a named function, because `saveImage` needs an argument and the check below prints
  // the name.
  const saving = () => saveImage({ uri: 'file:///harbour.jpg', name: 'harbour.jpg', mimeType: 'image/jpeg' });
  for (const ask of [
    readPosition,
    saving,
    requestCamera,
    push.requestPermission,
    requestNotificationPermission,
  ]) {
    // Each request starts with no system window open, so that the previous one can't hide a
    // failure.
    await waitFor(() => expect(systemWindows.snapshot()).toBe(0));
    await ask();
    // The name is on both sides only so that a failure shows which request caused the restart.
    expect([ask.name, device.update.restarts]).toEqual([ask.name, 0]);
  }
  device.asksFirst = false;
  unmount();
});

test('the app’s own notification doesn’t count as a push, and stays until the user has returned or read it', async () => {
  await push.setBadge(0);
  const hear = jest.fn();
  const stop = push.onArrival(hear);
  const words = { title: '', body: '', data: { type: '', href: '' } };
  await alarms.post({ id: 'a', ...words, channel: { id: 'a', name: '' }, pattern: [] });
  // The alarm is shown, but the listener for pushes doesn't hear of it.
  expect([device.notifications.length, hear.mock.calls.length]).toEqual([1, 0]);
  device.events.emit('notification', { request: { trigger: { type: 'push' } } });
  expect(hear).toHaveBeenCalledTimes(1);
  stop();

  // A badge of 0 clears the notifications on Android, but this one has to stay, since the user
  // hasn't left and returned yet.
  await push.setBadge(0);
  expect(device.notifications).toHaveLength(1);
  const remaining = Platform.OS === 'android' ? 0 : 1;
  leaveAndReturn();
  await push.setBadge(0);
  expect(device.notifications).toHaveLength(remaining);

  device.notifications = [{ identifier: 'b', content: words }];
  // This time the user doesn't leave the app. The badge falls from 1 to 0, as it does when the
  // last unread item is read, and on Android that is enough to remove the notification.
  await push.setBadge(1);
  await push.setBadge(0);
  expect(device.notifications).toHaveLength(remaining);
});

test('a kept file moves out of the cache, and no name or path can leave its folder', async () => {
  const { uri } = await writeCacheFile({ name: '../note.txt', mimeType: 'text/plain' }, { text: 'tide' });
  // The slash becomes an underscore, so the name can't lead to the folder above.
  expect(uri).toBe(`${Paths.cache.uri}.._note.txt`);
  // Unlike a name, a path that climbs out of the folder is refused, not corrected.
  await expect(keepFile(uri, 'chunks/../../note.txt')).rejects.toThrow('No file is kept');

  const kept = await keepFile(uri, 'chunks/1/00000.txt');
  // The file was moved, not copied: the old address has no size any more, and the new one has the
  // 4 bytes of `tide`.
  expect([await getFileSize(uri), await getFileSize(kept)]).toEqual([null, 4]);
  expect(new TextDecoder().decode(await readFileBytes(kept, 2))).toBe('ti');

  // Phones allow file names of at most 255 bytes, so this one is shortened.
  const long = { name: `${'नौका'.repeat(30)}.docx`, mimeType: '' };
  const fileName = new File((await writeCacheFile(long, { text: 'tide' })).uri).name;
  // Each of the four characters takes 3 bytes, so the full name would have 30 × 12 + 5 = 365. The
  // ending needs 5 of the 255, which leaves 250. Only whole characters are kept, so 249 are used,
  // and 249 + 5 = 254.
  expect([Buffer.byteLength(fileName), fileName.slice(-5)]).toEqual([254, '.docx']);

  // Brackets, spaces, bars and percent signs have a meaning in addresses or must be encoded there.
  // The name has to survive the way into an address and back.
  const name = 'Tides [Dec] | 50%.txt';
  const marked = await writeCacheFile({ name, mimeType: '', folder: '[1]' }, { text: 'tide' });
  expect([new File(marked.uri).name, await getFileSize(marked.uri)]).toEqual([name, 4]);
});

test('a draft of any length can be read again, and is deleted completely', async () => {
  // Each wave consists of two UTF-16 units, and the `a` shifts them all by one. So a cut at any
  // even position would split a wave in two.
  const draft = `a${'🌊'.repeat(700_000)}`;
  const before = await AsyncStorage.getAllKeys();
  await keyValueStore.setItem('draft', draft);
  // Compares first and checks only the result, so that a failure doesn't print the whole draft.
  expect((await keyValueStore.getItem('draft')) === draft).toBe(true);
  expect(await keyValueStore.getAllKeys()).toEqual([...before, 'draft']);
  await keyValueStore.setItem('draft', draft);
  await keyValueStore.setItem('draft', 'short');
  // Asks the storage underneath, where pieces left over from the long draft would show up as
  // further keys.
  expect(await AsyncStorage.getAllKeys()).toEqual([...before, 'draft']);
  await keyValueStore.removeItem('draft');
});

test.each([
  ['in a form', 1_000],
  ['to a signed address', 5_000_000],
])('a kept file is uploaded %s, and downloaded again completely', async (_way, size) => {
  await signInNewUser();
  const name = 'Our boats (नौका) 100%.csv';
  // The size decides the way of the upload: 1,000 bytes go in a form, and 5,000,000 to a signed
  // address.
  const file = await writeCacheFile({ name, mimeType: 'text/csv' }, { text: 'a'.repeat(size) });
  // The kept file is called `boats.csv`, so the original name has to come from `name` and not from
  // the path.
  const { url, ...stored } = await uploadAttachment({ ...file, uri: await keepFile(file.uri, 'boats.csv') });
  expect(stored.name).toBe(name);
  const copy = await downloadFile(await mediaDownloadSource(url), 'copy.csv');
  expect(await getFileSize(copy.uri)).toBe(size);
});

test('a long recording is uploaded completely, without being loaded into memory', async () => {
  const user = await signInNewUser();
  const file = { name: 'long talk.m4a', mimeType: 'audio/m4a' };
  const { uri } = await writeCacheFile(file, { text: 'a'.repeat(60_000_000) });
  // The service refuses an incomplete recording.
  expect(await uploadRecordingUri(user.id, { ...file, uri })).toMatchObject({ mimeType: 'audio/m4a' });
  // The temporary files of the upload have to be gone once it has ended.
  expect(Paths.cache.list().filter(({ name }) => name.startsWith('sending-'))).toEqual([]);
});

test('after a restart, two photos of the same name in the composer or the outbox aren’t mixed up', async () => {
  noteSignedInUser('asha');
  const picking = ['first', 'second'].map(async (text, place): Promise<PendingAttachment> => {
    const folder = `picked-${place}`;
    // Both files are called `image.jpg`, and only their folders keep them apart.
    const file = await writeCacheFile({ name: 'image.jpg', mimeType: 'image/jpeg', folder }, { text });
    return { ...file, id: folder, type: 'image' };
  });
  const attachments = await Promise.all(picking);
  await makeCopies(attachments);
  // Storing and restoring the attachments is what a restart does to the composer.
  const kept = await restoredBelongings(storedBelongings({ ...NO_BELONGINGS, attachments }));

  const message = { id: 'm1', replyId: 'r1', kind: 'harness', chatId: null, copies: [], status: 'sending' };
  addOutgoing({ ...(message as unknown as OutgoingMessage), attachments });
  // The copies are made in the background. The user may change only when both are there.
  await waitFor(() => expect(findOutgoing('m1')?.copies).toHaveLength(2));
  // Changing to another user and back stands for the restart: the message then has to come from
  // the storage, which `isRestored` confirms.
  noteSignedInUser('ravi');
  noteSignedInUser('asha');
  await waitFor(async () => {
    await loadOutbox();
    expect(findOutgoing('m1')?.isRestored).toBe(true);
  });

  for (const files of [kept.attachments, findOutgoing('m1')?.attachments ?? []]) {
    const contents = await Promise.all(files.map(({ uri }) => readFileBytes(uri)));
    // The contents, in their order, tell the photos apart, since their names are equal.
    expect(contents.map((bytes) => new TextDecoder().decode(bytes))).toEqual(['first', 'second']);
  }
});

test('a failed download leaves neither a file nor its folder', async () => {
  const place = { name: 'plan.pdf', folder: 'dl_1', mimeType: '' };
  // Puts half a file in place, as an interrupted download would.
  await writeCacheFile(place, { text: 'the first half' });
  const source = { uri: `${settings.webOrigin}/api/attachments/file` };
  // The request carries no session, so the service refuses it.
  await expect(downloadFile(source, place.name, place)).rejects.toThrow('HTTP 401');
  expect(Paths.cache.list().map(({ name }) => name)).not.toContain('dl_1');
});

test('a request fails if the connection drops during the response', async () => {
  const user = await signInNewUser();
  // Plans one halved response for the given path. It is used up by the next request there, which
  // is why the tests below plan it anew each time.
  const dropWithin = (path: string) =>
    prepareService('/local/faults', { for: user.id, path, halveAnswer: true });
  // Reads the body too, because the connection can drop after the headers have arrived. Either
  // failure rejects the same promise.
  const readFolders = async (request = {}) => (await fetchAsUser(apiPath`chat-folders`, request)).text();

  await dropWithin('/api/chat-folders');
  await expect(readFolders()).rejects.toThrow();
  await dropWithin('/api/chat-folders');
  await expect(readFolders({ streams: true })).rejects.toThrow();
  // Supabase's client logs this failure and tries again.
  expectWarning(/Network request failed/);
  await dropWithin('/backend/sg/auth/v1/token');
  // The second attempt gets a complete response, so the user stays signed in.
  expect(await refreshSession()).toMatchObject({ user: { id: user.id } });
  expect(JSON.parse(await readFolders())).toEqual({ folders: [] });

  // A `HEAD` request has no body, and the count comes in a header. This must not be mistaken for a
  // dropped connection.
  const all = supabase.from('chats').select('id', { count: 'exact', head: true });
  expect(await all).toMatchObject({ count: 0, error: null });
});

test('a sound stops when its player is unloaded', async () => {
  const options = { start: { positionMs: 0, isPlaying: true }, rate: 1, onStatus() {}, onError() {} };
  const sound = openSound({ uri: 'https://sounds.example/waltz.mp3' }, options);
  // The sound starts by itself, but only counts as playing once it has loaded.
  await sound.loaded;
  expect(device.playing.size).toBe(1);
  sound.unload();
  expect(device.playing.size).toBe(0);
});

// Each row has the request, whether the page may load it itself, and how often the app is told of
// a link. Without `isTopFrame`, a website is treated as if it were to replace the whole page. An
// `intent:` address is neither loaded nor passed on.
test.each([
  [{ url: 'https://evil.example/', isTopFrame: true }, false, 1],
  // Android doesn't say which frame the request comes from.
  [{ url: 'https://evil.example/' }, false, 1],
  [{ url: 'intent://scan' }, false, 0],
  [{ url: 'https://captcha.example/', isTopFrame: false }, true, 0],
  [{ url: 'about:blank#end' }, true, 0],
])('a sandboxed page requests %j, which is allowed: %s', async (request, isAllowed, links) => {
  const onLink = jest.fn();
  render(<SandboxedPage html="" title="Page" onLink={onLink} />);
  // The page is touched first, so that the requests count as the user's own.
  fireEvent(screen.getByLabelText('Page'), 'touchStart');
  const { onShouldStartLoadWithRequest } = screen.getByLabelText('Page').props;
  await act(async () => expect(onShouldStartLoadWithRequest(request)).toBe(isAllowed));
  expect(onLink).toHaveBeenCalledTimes(links);
});

test('a page’s “Download” button opens the share sheet with the file, which the page can’t do by itself', async () => {
  render(<SandboxedPage html="" title="Page" kind="document" />);
  // Sends what the page would send: the file as a data address, with its name.
  const save = (savedFile: string) =>
    act(async () =>
      fireEvent(screen.getByLabelText('Page'), 'message', {
        nativeEvent: { data: JSON.stringify({ savedFile, name: 'नाव.csv' }) },
      }),
    );
  device.shared = [];
  // Nobody has touched the page yet, so it can't open the share sheet on its own.
  await save('data:text/csv,boat');
  expect(device.shared).toEqual([]);
  fireEvent(screen.getByLabelText('Page'), 'touchStart');
  await save('data:text/csv;base64,Ym9hdA==');
  // The shared address is encoded, so it is decoded before its end is compared with the name.
  await waitFor(() =>
    expect(device.shared.map(decodeURIComponent)).toEqual([expect.stringMatching(/नाव\.csv$/)]),
  );
});
