/*
 * Runs the photo menu with the picker, the file reader and the converter replaced. The alert host
 * plays the user: it presses the library button, and the next alert without that button counts as
 * the outcome.
 */
import { type AlertRequest, registerHost } from '@/services/alerts';
import { readFileBytes } from '@/services/device/files/localFiles';
import { pickPhotos } from '@/services/device/files/pickers';
import { toJpegFile } from '@/services/device/media/jpeg';
import { showImageOptions } from './avatar';

jest.mock('@/services/device/files/localFiles', () => ({ readFileBytes: jest.fn() }));
jest.mock('@/services/device/files/pickers', () => ({ pickPhotos: jest.fn(), takePhoto: jest.fn() }));
jest.mock('@/services/device/media/jpeg', () => ({ toJpegFile: jest.fn() }));

test('a photo that this device can’t decode is refused with the reason, and never staged', async () => {
  jest.mocked(pickPhotos).mockResolvedValue([{ uri: 'blob:a', name: 'a.heic', mimeType: 'image/heic' }]);
  // Four bytes of length, then "ftyp" and "heic": the beginning that `isPicture` accepts as HEIC.
  jest.mocked(readFileBytes).mockResolvedValue(new TextEncoder().encode('\0\0\0\x18ftypheic\0\0\0\0'));
  jest.mocked(toJpegFile).mockRejectedValue(new Error('The source image could not be decoded'));
  const onPicked = jest.fn();
  const message = await new Promise((resolve) => {
    // Registered before the menu opens, because the menu is itself an alert.
    registerHost(({ buttons, message: told }: AlertRequest) => {
      const choose = buttons?.find(({ text }) => text === 'Choose from library');
      if (choose) choose.onPress?.();
      else resolve(told);
    });
    showImageOptions(onPicked);
  });
  expect(message).toMatch(/^HEIC photos can’t be read here/);
  expect(onPicked).not.toHaveBeenCalled();
});
