import { act, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { Platform } from 'react-native';
import { settings } from '@/services/settings';
import { pollUntil } from '@/services/timing';
import { audioSession } from './kit/audioSession';
import { device } from './kit/device';
import { until } from './kit/until';
import { find, goTo, openSignedIn, press, see } from './kit/walk';

/** Asks for a long story, because a short reply could be over before a busy machine shows it. */
const WISH = 'A story, 999 words.';

/** Returns how many pieces of sound from the microphone have reached the service. */
async function countSounds(userId: string): Promise<number> {
  const sessions = await fetch(`${settings.webOrigin}/local/gemini-live?for=${userId}`);
  const [{ sounds }] = await sessions.json();
  return sounds;
}

test('in a voice call, the user interrupts the assistant and gets a phone call, and the call is saved', async () => {
  const { id } = await openSignedIn({ user: { callHears: [WISH] } });

  await press('Live voice');
  await press(/is speaking\. Tap to interrupt$/);
  await find('button', /Open voice options$/);

  act(audioSession.interrupt);
  const before = await countSounds(id);
  const isHeard = (sounds: number | null) => sounds !== null && sounds > before + 5;
  const sounds = await pollUntil(() => countSounds(id), {
    isDone: isHeard,
    intervalMs: 100,
    timeoutMs: 60_000,
  });
  expect(isHeard(sounds)).toBe(true);

  goTo('/recipe/edit/new');
  // An iPhone shows this screen on top of the app's bar, so the screen has its own bar.
  const bars = () =>
    screen.queryAllByRole('button', { name: 'Open live voice', includeHiddenElements: true });
  await until('the bar of the call', () => bars().length === (Platform.OS === 'ios' ? 2 : 1));
  act(() => router.back());

  const locksOfOverlay = [...device.awake];
  await press('Go to chat');
  // Otherwise the phone would soon lock itself, and Android would stop the microphone.
  await until('the bar keeps the screen on', () =>
    [...device.awake].some((tag) => !locksOfOverlay.includes(tag)),
  );
  await press('Open live voice');

  await press('End session');
  await press('Close live voice');
  await see(WISH);
});
