/*
 * Checks that the app's single audio mode keeps serving a meeting while a dictation and a playback
 * come and go, by reading what a mocked `setAudioModeAsync` received.
 */
import { setAudioModeAsync } from 'expo-audio';
import { recorder } from './recorder';
import { prepareForPlayback } from './sound';

jest.mock('expo-audio', () => ({ setAudioModeAsync: jest.fn(), setIsAudioActiveAsync: jest.fn() }));

const modes = () => jest.mocked(setAudioModeAsync).mock.calls.map(([mode]) => mode);

test('a meeting records on through a dictation and a playback', async () => {
  await recorder.enterRecordingMode('meeting', { inBackground: true });
  await recorder.enterRecordingMode('dictation');
  await recorder.leaveRecordingMode('dictation');
  await prepareForPlayback();
  // The array's length counts too: one mode each for two entries, one leave and the playback.
  expect(modes()).toMatchObject(Array(4).fill({ allowsRecording: true, allowsBackgroundRecording: true }));

  await recorder.leaveRecordingMode('meeting');
  expect(modes().at(-1)).toMatchObject({ allowsRecording: false, shouldPlayInBackground: false });
});
