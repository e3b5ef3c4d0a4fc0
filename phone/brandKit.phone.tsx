/*
 * Creates a brand kit within a context and visits its editors one after another. Each is left with
 * “Back”, and the summaries that are read afterwards, such as the number of colors, show that
 * changes were kept.
 */
import { device } from './kit/device';
import { fill, find, openSignedIn, press, see } from './kit/walk';

test('a user creates a brand kit, and leaving one of its editors saves the changes', async () => {
  await openSignedIn({ at: '/projects', user: { contexts: true } });
  await press(/Harbour festival/);
  await press(/^Brand Kit/, 'tab');
  await press('Create Brand Kit');

  await press('Identity');
  await fill('Description', 'Boats and brass bands');
  await press('Back');
  await press('Colors');
  await press('Primary, Not set');
  await press('Color #EF4444');
  await press('Use color');
  await find('button', 'Primary, #EF4444');
  await press('Back');
  await see('Colors set: 1');

  await press('Typography');
  await press('Heading, Weight: Bold');
  await press('Back');
  await press('Voice');
  await press('Warm');
  await press('Back');
  await see('Tone traits: 1');
  await press('Layout');
  await press('Large', 'radio');
  await press('Back');
  // Only “Large” was chosen above. The other two words appear without a choice.
  await see('Standard · Large · Soft');

  await press('Logos');
  device.toPick = [{ name: 'logo.png', mimeType: 'image/png', content: 'logo' }];
  await press('Upload logo');
  // The new label of the button shows that the logo has arrived.
  await find('button', 'Replace logo');
});
