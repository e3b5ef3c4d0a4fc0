import { avatarMimeToExt, resolveAvatarMimeType } from './avatarTypes';

test.each([
  ['file:///a.png', 'image/jpg', 'image/jpg', 'jpg'],
  ['file:///a.PNG?v=1.2', 'text/html', 'image/png', 'png'],
  ['file:///a.b/photo', undefined, 'image/jpeg', 'jpg'],
  ['file:///a.constructor', undefined, 'image/jpeg', 'jpg'],
])('%s, reported as %s, is stored as %s and .%s', (uri, mimeType, stored, extension) => {
  const type = resolveAvatarMimeType({ uri, mimeType });
  expect([type, avatarMimeToExt(type)]).toEqual([stored, extension]);
});
