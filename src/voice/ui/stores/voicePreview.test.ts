/*
 * Presses preview buttons one after another and at the same time, and checks which samples remain
 * open. The player is mocked: opening a sample adds its voice to `audible` and unloading removes
 * it, so a sample that isn't unloaded shows up in the next comparison.
 */
import { openSound } from '@/services/device/media/sound';
import { signInNewUser } from '@/testing/testUser';
import { toggleVoicePreview } from './voicePreview';

jest.mock('@/services/device/media/sound', () => ({
  openSound: jest.fn(),
}));

test('the last press wins, a second press stops the sample, and a failed sample is silent', async () => {
  await signInNewUser();
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const audible = new Set<string>();
  jest.mocked(openSound).mockImplementation(({ uri }) => {
    // The voice is read from the second-last part of the address.
    const voice = uri.split('/').at(-2) ?? '';
    audible.add(voice);
    return { loaded: Promise.resolve(), unload: () => void audible.delete(voice) } as ReturnType<
      typeof openSound
    >;
  });
  const press = async (...voices: string[]) => {
    await Promise.all(voices.map((voice) => toggleVoicePreview({ voice })));
    return [...audible];
  };

  expect(await press('Puck')).toEqual(['Puck']);
  // The address of Puck's sample is known already, so the other two arrive after it has begun to play.
  expect(await press('Kore', 'Leda', 'Puck')).toEqual(['Puck']);
  expect(await press('Puck')).toEqual([]);
  await press('Kore');
  // Kore stops as soon as the next button is pressed, before the new sample fails.
  expect(await press('no voice')).toEqual([]);
  // Samples that were replaced while loading must not warn, only the failed one.
  expect(warn).toHaveBeenCalledTimes(1);
});
