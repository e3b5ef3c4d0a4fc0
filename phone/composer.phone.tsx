import { fireEvent, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { photoPickerRecord } from '@/attachments/data/photoPickerRecord';
import { wait } from '@/services/timing';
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
    prepare: () => photoPickerRecord().write({}),
  });
  await see('harbour.jpg');
  await press('Remove attachment');

  // Text that is dictated to the keyboard arrives without a key event, as a paste does.
  device.clipboard = { text: '', image: 'data:image/png;base64,AAAA' };
  fireEvent(await findComposer(), 'paste', 'Said to the keyboard');
  await wait(100);
  expect(screen.queryByText(/^pasted-image-/)).toBeNull();

  // Android returns a copied image with line breaks in its base64 text.
  device.clipboard = {
    text: 'Here is the harbour, as it was on our last evening there: ',
    image: 'data:image/png;base64,AAAA\nAAAA\n',
  };
  // On Android, a suggestion of the keyboard arrives like a paste, and a swiped word is followed by a key event.
  const suggested = 'Said to the keyboard, and suggested';
  fireEvent(await findComposer(), Platform.OS === 'android' ? 'paste' : 'changeText', suggested);
  await wait(100);
  expect(screen.queryByText(/^pasted-image-/)).toBeNull();
  fireEvent.changeText(await findComposer(), '');

  await press('Record voice message');
  await expectText(/^book the/);
  await press('Stop recording');
  await expectText(/^Book the morning ferry to Skerry\./);
  await press('Prompt Enhance');
  await find('button', 'Back');
  await expectText(/would take\.$/);

  fireEvent.changeText(await findComposer(), '');
  fireEvent(await findComposer(), 'paste', device.clipboard.text);
  await see(Platform.OS === 'ios' ? /^pasted-image-.*\.jpg$/ : /^pasted-image-.*\.png$/);

  fireEvent.changeText(await findComposer(), 'Ask @');
  await press('Done');
  await expectText(/^Ask $/);
  fireEvent.changeText(await findComposer(), '');
  fireEvent.changeText(await findComposer(), 'Here @');
  await press('Boat papers', 'checkbox');
  await press('Done');
  await find('button', 'Attached sources: Boat papers');
  device.toPick = [
    { name: 'IMG_0042.HEIC', mimeType: 'image/heic', content: '\0\0\0\x18ftypheic\0\0\0\0mif1heic' },
  ];
  await press('Tools');
  await press('Attach files');
  await press('Photo library');
  await until('the pick', () => device.toPick.length === 0);
  await press('Send message');
  await see(/arrived safely/);
  // No file was left for the next message.
  expect(screen.queryByLabelText('Remove attachment')).toBeNull();
});
