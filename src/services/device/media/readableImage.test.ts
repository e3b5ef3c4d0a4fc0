/*
 * Runs three picked photos through `convertHeifPhotos`, with the file reader and the converter
 * mocked: a PNG that passes through untouched, a HEIC that converts, and a HEIC that fails.
 */
import { registerHost } from '@/services/alerts';
import { readFileBytes } from '@/services/device/files/localFiles';
import { toJpegFile } from './jpeg';
import { convertHeifPhotos } from './readableImage';

jest.mock('@/services/device/files/localFiles', () => ({ readFileBytes: jest.fn() }));
jest.mock('./jpeg', () => ({ toJpegFile: jest.fn() }));

test('a photo that can’t be converted is refused with the reason, and the others are kept', async () => {
  const alert = jest.fn();
  registerHost(alert);
  jest.spyOn(console, 'warn').mockReturnValue();
  const boxOf = (uri: string) =>
    uri.includes('heic') ? '\0\0\0\x18ftypheic\0\0\0\0' : '\x89PNG\r\n\x1a\n\0\0\0\0';
  // The format is recognized from the first bytes, so each mocked file needs a fitting header.
  jest.mocked(readFileBytes).mockImplementation(async (uri) => new TextEncoder().encode(boxOf(uri)));
  // The order matters: photos are converted one after the other, so b.heic gets the result and
  // c.heic the error. The PNG never reaches this mock.
  jest
    .mocked(toJpegFile)
    .mockResolvedValueOnce({ uri: 'b.jpg', size: 9 })
    .mockRejectedValue(new Error('No codec'));

  const picked = ['a.png', 'b.heic', 'c.heic'].map((name) => ({ uri: name, name }));
  expect(await convertHeifPhotos(picked)).toEqual([
    picked[0],
    { uri: 'b.jpg', size: 9, name: 'b.jpg', mimeType: 'image/jpeg' },
  ]);
  expect(alert).toHaveBeenCalledTimes(1);
  expect(alert.mock.lastCall[0].message).toMatch(/^HEIC photos can’t be read here.*\n\nc\.heic$/);
});
