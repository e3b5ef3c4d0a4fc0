/*
 * Walks through live voice as one user: a first call that ends at once, a persona made from an
 * existing one, then a second call with camera, typed message and transcript. The steps share one
 * signed-in app, so each relies on the screen that the previous one left. What the simulated voice
 * service received is read over HTTP, by the user's id.
 */
import { act, screen } from '@testing-library/react-native';
import { settings } from '@/services/settings';
import { pollUntil } from '@/services/timing';
import { until } from './kit/until';
import { fill, find, openSignedIn, press, see } from './kit/walk';

/**
 * Waits for the first native view of this type. Native types are plain strings, so a component's
 * function doesn't match; until the view is there, `[0]` is undefined.
 */
const native = (name: string) =>
  until(`the ${name}`, () => screen.UNSAFE_root.findAll(({ type }) => String(type) === name)[0]);

test('a user copies a persona, calls it, turns the camera on and reads the transcript', async () => {
  const { id } = await openSignedIn({ user: { callHears: [] } });
  const readSessions = async () => (await fetch(`${settings.webOrigin}/local/gemini-live?for=${id}`)).json();

  await press('Live voice');
  await press('End session');
  // Simulates a GPU that can't compile the shader. The app then draws the orb as an SVG.
  const surface = await native('GLView');
  act(() => surface.props.onContextCreate({ createShader: () => null }));
  await native('RNSVGRadialGradient');

  await press('More options');
  await press('Captions: full', 'radio');
  await press('Voice and persona settings');
  // Filling in this field leaves the keyboard open.
  await fill('INSTRUCTIONS', '');
  await press(/^Charon/, 'radio');
  await press('Voice persona: Marin');
  await press('Duplicate and customize Harbour Master');
  await fill('NAME', 'Pilot');
  await press('Save persona');
  await press('Pilot');
  await press('Done');

  await press('Start live voice');
  await find('button', /^Voice session with Pilot: Listening/);
  await press('More options');
  await press('Camera', 'switch');
  const camera = await native('CameraView');
  act(() => camera.props.onCameraReady());
  // Looks only at the latest session, since the first call may have left one too. No session, or
  // one with 0 frames, counts as not seen.
  const isSeen = (sessions: { frames: number }[]) => Boolean(sessions.at(-1)?.frames);
  // Asks every 50 ms for up to a minute. `act` lets React apply the updates that arrive meanwhile.
  await act(() => pollUntil(readSessions, { isDone: isSeen, intervalMs: 50, timeoutMs: 60_000 }));
  expect((await readSessions()).at(-1)).toMatchObject({ voice: 'Charon' });
  expect(isSeen(await readSessions())).toBe(true);

  await press('Type a message');
  await fill('Message to the assistant', 'Hello');
  await press('Send message');
  await see(/shall we do today/);
  await press('More options');
  // The label contains the count, so this press also checks that there are two turns.
  await press('Transcript, 2 turns');
  await see('2 turns this session');
  await press('Close');
  await press('End session');
  await press('Close live voice');
});
