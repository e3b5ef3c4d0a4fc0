/*
 * Checks which media a gate lets through, by looking at the `source` that each `ProtectedImage`
 * ends up with: an empty list means that it is blocked. The tests press the row that names the
 * site, then mount again to see whether the decision lasted. They share one `queryClient` and the
 * device's records, so chat ids and user names keep their decisions apart.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { ProtectedImage } from '@/media/components/ProtectedImage';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { noteSignedInUser } from '@/services/session/userChange';
import { settings } from '@/services/settings';
import { renderUi } from '@/testing/renderUi';
import { BlockedMediaRow, MediaGate, PageGate } from './MediaGate';

const stranger = 'https://thief.example/?q=secret';
const own = `${settings.webOrigin}/boat.png`;
/**
 * Has several query parameters, to show that these alone don't make an image from a public host
 * count as foreign.
 */
const publicImage = 'https://images.unsplash.com/boat?w=800&blend=111827&blend-mode=multiply';
/**
 * Differs from the public host by a hyphen in place of a dot, which makes it another domain.
 */
const similarHost = 'https://images-unsplash.com/boat?w=800';
/**
 * The host is public, but a parameter carries the address of a second image on the stranger's
 * site, so this has to stay blocked.
 */
const withSecondImage = `${publicImage}&mark=${encodeURIComponent(stranger)}`;

test('a picture waits for a press unless only the service itself or a public image site learns of it', async () => {
  await renderUi(
    <MediaGate chatId="c" isBlocking>
      <BlockedMediaRow urls={[own, stranger]} />
      <ProtectedImage uri={own} alt="own" />
      <ProtectedImage uri={publicImage} alt="public" />
      <ProtectedImage uri={similarHost} alt="similar" />
      <ProtectedImage uri={withSecondImage} alt="second" />
      <ProtectedImage uri={stranger} alt="stranger" />
      <ProtectedImage uri={`${stranger}2`} alt="same site" />
    </MediaGate>,
  );
  const sourcesOf = (alt: string) => screen.getByLabelText(alt, { exact: true }).props.source;
  // The row renders nothing until the stored decisions have been read. Waiting for it ensures that
  // the empty sources below come from a decision and not from reading that is still going on.
  const button = await screen.findByText('Image from thief.example');
  expect(['own', 'public'].map(sourcesOf)).toEqual([[{ uri: own }], [{ uri: publicImage }]]);
  expect(['similar', 'second', 'stranger'].map(sourcesOf)).toEqual([[], [], []]);
  fireEvent.press(button);
  await waitFor(() => expect(sourcesOf('stranger')).toEqual([{ uri: stranger }]));
  // This URL wasn't among those given to the row. It loads because the press allows the site, not
  // the single address.
  expect(sourcesOf('same site')).toEqual([{ uri: `${stranger}2` }]);
});

test('a site that was shown before the first text by others may be shown later', async () => {
  const draw = (gate: Omit<ComponentProps<typeof MediaGate>, 'children'>) =>
    renderUi(
      <MediaGate chatId="shown" {...gate}>
        <BlockedMediaRow urls={[stranger]} />
        <ProtectedImage uri={stranger} alt="stranger" />
      </MediaGate>,
    );
  const source = () => screen.getByLabelText('stranger', { exact: true }).props.source;
  // The order matters: the round with `false` records the site as shown, and the round with `true`
  // loads it only because of that record.
  for (const isBlocking of [false, true]) {
    const { unmount } = await draw({ isBlocking });
    await waitFor(() => expect(source()).toEqual([{ uri: stranger }]));
    unmount();
  }
});

test('a site that was allowed in a chat without an id has to be allowed again in the next one', async () => {
  for (const _ of ['first chat', 'second chat']) {
    const { unmount } = await renderUi(
      <MediaGate chatId={null} isBlocking>
        <BlockedMediaRow urls={[stranger]} />
      </MediaGate>,
    );
    fireEvent.press(await screen.findByText('Image from thief.example'));
    await waitFor(() => expect(screen.queryByText('Image from thief.example')).toBeNull());
    unmount();
    // A query without observers is removed shortly after the unmount, as its `gcTime` is 0.
    // Without this wait, the second round could still find the first one's decision.
    await waitFor(() => expect(queryClient.getQueryData(queryKeys.heldMedia(null))).toBeUndefined());
  }
});

test('on a shared device, each user’s allowed sites for pages stay', async () => {
  const show = (site: string) =>
    renderUi(
      <PageGate>
        <ProtectedImage uri={`https://${site}/a.png`} alt="picture" />
        <BlockedMediaRow urls={[`https://${site}/a.png`]} />
      </PageGate>,
    );
  // The second user's decision is stored after the first one's, so the check at the end would fail
  // if it replaced the first.
  for (const [user, site] of [
    ['ines', 'harbour.example'],
    ['omar', 'tides.example'],
  ] as const) {
    noteSignedInUser(user);
    const { unmount } = await show(site);
    fireEvent.press(await screen.findByText(`Image from ${site}`));
    await waitFor(() => expect(screen.queryByText(`Image from ${site}`)).toBeNull());
    unmount();
  }
  // Empties the cache, so that the decision can only come from the device's record.
  queryClient.clear();
  noteSignedInUser('ines');
  await show('harbour.example');
  await screen.findByLabelText('picture');
  // `PageGate` renders its children once the decisions are there, so after the picture has been
  // found, a missing row means that nothing is blocked.
  expect(screen.queryByText('Image from harbour.example')).toBeNull();
});
