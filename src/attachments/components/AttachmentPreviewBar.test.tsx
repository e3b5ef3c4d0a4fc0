/*
 * Checks that the preview bar loads a picture from a sent message with the signed-in user's
 * credentials, by looking for the image source that carries its address.
 */
import { screen } from '@testing-library/react-native';
import { filesToResend } from '@/attachments/data/pendingAttachment';
import { getCurrentSession } from '@/services/session/session';
import { settings } from '@/services/settings';
import { renderUi } from '@/testing/renderUi';
import { signInNewUser } from '@/testing/testUser';
import { AttachmentPreviewBar } from './AttachmentPreviewBar';

test('a picture of a sent message that only its user may see is loaded in their name', async () => {
  await signInNewUser();
  const url = `${settings.webOrigin}/api/attachments/file?p=dusk.png`;
  const sent = [{ type: 'image' as const, url, name: 'dusk.png', mimeType: 'image/png' }];
  await renderUi(<AttachmentPreviewBar attachments={filesToResend(sent)} onRemove={() => {}} />, {
    auth: { session: await getCurrentSession() },
  });
  // `findAll` lists parents before their children, so the last match is the innermost element with
  // this source.
  const picture = screen.UNSAFE_root.findAll(({ props }) => props.source?.[0]?.uri === url).at(-1);
  expect(picture?.props.source[0].headers.Authorization).toMatch(/^Bearer ./);
});
