import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { ProtectedImage } from '@/media/components/ProtectedImage';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { settings } from '@/services/settings';
import { renderUi } from '@/testing/renderUi';
import { BlockedMediaRow, MediaGate } from './MediaGate';

const stranger = 'https://thief.example/?q=secret';
const own = `${settings.webOrigin}/boat.png`;

test('any picture of a reply waits for a press if it is on another site, and the service’s own never does', async () => {
  await renderUi(
    <MediaGate chatId="c" isBlocking>
      <BlockedMediaRow urls={[own, stranger]} />
      <ProtectedImage uri={own} alt="own" />
      <ProtectedImage uri={stranger} alt="stranger" />
      <ProtectedImage uri={`${stranger}2`} alt="same site" />
    </MediaGate>,
  );
  const sourcesOf = (alt: string) => screen.getByLabelText(alt, { exact: true }).props.source;
  const button = await screen.findByText('Image from thief.example');
  expect([sourcesOf('own'), sourcesOf('stranger')]).toEqual([[{ uri: own }], []]);
  fireEvent.press(button);
  await waitFor(() => expect(sourcesOf('stranger')).toEqual([{ uri: stranger }]));
  expect(sourcesOf('same site')).toEqual([{ uri: `${stranger}2` }]);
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
    await waitFor(() => expect(queryClient.getQueryData(queryKeys.heldMedia(null))).toBeUndefined());
  }
});
