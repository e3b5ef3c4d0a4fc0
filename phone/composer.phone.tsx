import { fireEvent } from '@testing-library/react-native';
import { openPicker } from '@/attachments/data/openPicker';
import { findComposer } from './kit/composer';
import { device } from './kit/device';
import { until } from './kit/until';
import { find, openSignedIn, press, see } from './kit/walk';

async function expectText(text: RegExp) {
  const field = await findComposer();
  await until(`the draft ${text}`, () => text.test(field.props.value));
}

test('a message is dictated, enhanced, and sent with a converted photo, a pasted image and a context', async () => {
  device.pickedBefore = [{ name: 'harbour.jpg', mimeType: 'image/jpeg' }];
  await openSignedIn({
    user: { contexts: true, dictation: 'gemini', pace: 0 },
    prepare: () => openPicker().write({}),
  });
  await see('harbour.jpg');
  await press('Remove attachment');

  await press('Record voice message');
  await expectText(/^book the/);
  await press('Stop recording');
  await expectText(/^Book the morning ferry to Skerry\./);
  await press('Prompt Enhance');
  await find('button', 'Back');
  await expectText(/would take\.$/);

  device.toPick = [
    { name: 'IMG_0042.HEIC', mimeType: 'image/heic', content: '\0\0\0\x18ftypheic\0\0\0\0mif1heic' },
  ];
  await press('Tools');
  await press('Attach files');
  await press('Photo library');
  await see('IMG_0042.jpg');

  // In lines, as Android writes it.
  device.clipboard = { text: '', image: 'data:image/png;base64,AAAA\nAAAA\n' };
  fireEvent.changeText(await findComposer(), '');
  fireEvent.changeText(await findComposer(), 'Here ');
  await see(/^pasted-image-.*\.jpg$/);

  fireEvent.changeText(await findComposer(), 'Here @');
  await press('Boat papers', 'checkbox');
  await press('Done');
  await find('button', 'Attached sources: Boat papers');
  await press('Send message');
  await see(/arrived safely/);
});
