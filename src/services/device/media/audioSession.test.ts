/*
 * Checks which audio modes reach a mocked `setAudioModeAsync` when a meeting, a dictation and a
 * sound overlap. A mode is combined from everything still held, so a short use must neither end
 * nor alter what the meeting needs. The mocked permission decides whether the meeting may record
 * in the background.
 */
import { setAudioModeAsync } from 'expo-audio';
import { requestNotificationPermission } from '../system/requestNotificationPermission';
import { activateForSound, releaseSound } from './audioSession';
import { recorder } from './recorder';

jest.mock('../system/requestNotificationPermission', () => ({
  requestNotificationPermission: jest.fn(async () => true),
}));
jest.mock('expo-audio', () => ({ setAudioModeAsync: jest.fn(), setIsAudioActiveAsync: jest.fn() }));

const modes = () => jest.mocked(setAudioModeAsync).mock.calls.map(([mode]) => mode);

test('a meeting goes on recording during a dictation and a playback', async () => {
  const sound = {};
  await recorder.enterRecordingMode('meeting', { inBackground: true });
  await recorder.enterRecordingMode('dictation');
  await recorder.leaveRecordingMode('dictation');
  await activateForSound(sound);
  releaseSound(sound);
  const inBackground = { allowsBackgroundRecording: true, interruptionMode: 'doNotMix' };
  // Two entries, one leave and the sound make four modes. `releaseSound` adds none by now, because
  // it changes nothing before a wait.
  expect(modes()).toMatchObject(Array(4).fill({ allowsRecording: true, ...inBackground }));

  await recorder.leaveRecordingMode('meeting');
  expect(modes().at(-1)).toMatchObject({
    allowsRecording: false,
    interruptionMode: 'duckOthers',
  });
});

test.each([true, false])(
  'a meeting records in the background only if notifications are allowed (%s)',
  async (isAllowed) => {
    jest.mocked(requestNotificationPermission).mockResolvedValue(isAllowed);
    await recorder.enterRecordingMode('meeting', { inBackground: true });
    // A dictation ends when the app is left. It must not change what applies to the meeting.
    await recorder.enterRecordingMode('dictation');
    expect(recorder.whenAway.snapshot()).toBe(isAllowed ? 'goesOn' : 'stops');
    // The last mode was set for the dictation, which didn't ask for the background, so this value
    // comes from the meeting.
    expect(modes().at(-1)).toMatchObject({ allowsBackgroundRecording: isAllowed });
  },
);
