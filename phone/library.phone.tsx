/*
 * Takes a user through the library: a picked file is uploaded, opened and shared, then a picture
 * is renamed, saved to the phone and attached to a chat. `device` plays the phone's part. What the
 * picker returns must be in `toPick` before the upload starts, and `shared` and `savedToLibrary`
 * tell afterwards what left the app.
 */
import { File } from 'expo-file-system';
import { Platform } from 'react-native';
import { device } from './kit/device';
import { until } from './kit/until';
import { fill, find, openSignedIn, press, see } from './kit/walk';

test('a user uploads a file, and renames a picture, saves it and adds it to a chat', async () => {
  await openSignedIn({ at: '/library', user: { library: true } });
  await find('button', /^Harbour waltz\./);
  device.toPick = [{ name: 'Crew.csv', mimeType: 'text/csv', content: 'name\nPiet\n' }];
  await press('Upload to Library');
  await press(/^Files\. PDF/);
  await press(/^Crew\.csv\./);
  await press('Download');
  const shared = await until('the share sheet', () => device.shared[0]);
  await press('Close');
  // On Android, the other app reads the file only after `shareAsync` has returned.
  expect(new File(shared).exists).toBe(Platform.OS === 'android');

  await press('Projects', 'tab');
  await find('button', 'Open project: Festival site');
  await press('Images', 'tab');
  await press(/^Harbour at dusk\./);
  await fill('Name', 'Our harbour');
  await press('Save');
  // The download takes its file name from the new name, so the rename must have arrived first:
  // `Our harbour` is saved as `Our_harbour.jpg`.
  await find('heading', 'Our harbour');
  await press('Download');
  await see('Saved to your Photos.');
  expect(device.savedToLibrary).toEqual([expect.stringMatching(/\/Our_harbour\.jpg$/)]);
  await press('OK');

  await press('Add to chat');
  await find('button', /^Remove attachment/);
});
