/*
 * Converts library files with only their required fields, to check the fallbacks and the refused
 * types. The empty `title` shows that it counts as missing.
 */
import { mediaAssetToPendingAttachment } from './galleryAttachment';

test.each([
  ['image', { type: 'image', name: 'Library image', mimeType: 'image/png', size: 0 }],
  ['file', { type: 'document', name: 'Library file', mimeType: 'application/octet-stream', size: 0 }],
  ['video', null],
  ['audio', null],
])('a library file of type %s, with only its required fields, becomes %j', (asset_type, attachment) => {
  const asset = { id: 'a', asset_type, public_url: 'https://files.example/a', title: '' };
  expect(mediaAssetToPendingAttachment(asset, 'en')).toEqual(
    attachment && { ...attachment, id: 'a', uri: asset.public_url },
  );
});
