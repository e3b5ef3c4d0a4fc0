/*
 * Presses through the picker as a user would, with a mocked document picker and a real tray, to
 * check the limit, the badge and the alert together.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { registerHost } from '@/services/alerts';
import { createStore } from '@/services/createStore';
import { pickDocuments } from '@/services/device/files/pickers';
import { renderUi } from '@/testing/renderUi';
import { createAttachmentTray } from '../data/attachmentTray';
import { AttachmentPicker } from './AttachmentPicker';

jest.mock('@/services/device/files/pickers', () => ({ pickDocuments: jest.fn() }));

const csv = (name: string) => ({ uri: `file:///${name}`, name, mimeType: 'text/csv', size: 1 });

test('the paperclip opens the sources and counts the attached files, and an alert says that not all of them fit', async () => {
  jest.mocked(pickDocuments).mockResolvedValue(['a', 'b', 'c'].map(csv));
  // The tray has room for two files while the mocked picker returns three: `a` and `b` fit, and
  // `c` causes the alert.
  const tray = createAttachmentTray(createStore<PendingAttachment[]>([]), 2);
  await renderUi(<AttachmentPicker tray={tray} />);
  const onAlert = jest.fn();
  const stop = registerHost(onAlert);

  fireEvent.press(screen.getByRole('button'));
  fireEvent.press(await screen.findByRole('button', { name: 'Document' }));
  // The badge appears only once the files are in the tray, so waiting for it lets the checks below
  // run.
  await screen.findByText('2');
  expect(tray.snapshot().map(({ name }) => name)).toEqual(['a', 'b']);
  expect(screen.queryByText('Choose a source')).toBeNull();
  expect(onAlert).toHaveBeenCalledTimes(1);
  stop();
});
