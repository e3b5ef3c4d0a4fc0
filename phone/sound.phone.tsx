/*
 * Tests how recordings, calls, sounds and the user's music share the phone's one audio session.
 * The app's services run against simulated native packages, which record their effects in
 * `audioSession` and `device`. Both outlive a single test, so each test unloads its sounds and
 * leaves the mode it has entered, or the next would start with a wrong count or session.
 */
import { render, waitFor } from '@testing-library/react-native';
import { File } from 'expo-file-system';
import { DeviceEventEmitter, Platform } from 'react-native';
import { createChunkCapture } from '@/meetings/recording/engine/chunkCapture';
import { callAudio } from '@/services/device/liveAudio/callAudio';
import { pcmMicrophone } from '@/services/device/liveAudio/pcmMicrophone';
import { recorder } from '@/services/device/media/recorder';
import { openSound } from '@/services/device/media/sound';
import { LEVEL_FLOOR_DB } from '@/services/device/media/speech';
import { VideoView } from '@/services/device/media/VideoView';
import { pollUntil, wait } from '@/services/timing';
import { audioSession } from './kit/audioSession';
import { device } from './kit/device';
import { setAppState } from './kit/walk';

const ignore = () => {};

const until = (isSo: () => boolean) =>
  pollUntil(async () => isSo(), { isDone: Boolean, intervalMs: 50, timeoutMs: 60_000 });

/**
 * Polls because the session can be released with a delay: the simulated player waits 100 ms after
 * the last sound has ended.
 */
async function expectMusic() {
  await until(() => audioSession.music === 'plays');
  expect(audioSession.music).toBe('plays');
}

/**
 * Resolves once the sound has loaded, and asks for it to play from the start. The caller has to
 * unload it, or it stays in `device.playing` and spoils later counts.
 */
async function playSound() {
  const options = { start: { positionMs: 0, isPlaying: true }, rate: 1, onStatus() {}, onError() {} };
  const sound = openSound({ uri: 'https://sounds.example/waltz.mp3' }, options);
  await sound.loaded;
  return sound;
}

test('a recording reports how loud it has been since its level was last read', async () => {
  await recorder.enterRecordingMode('meeting', { inBackground: true });
  const recording = await recorder.start({ isMeteringEnabled: true });
  // Reads the level last, right after the other two. On Android, a reading resets the meter, and
  // one that follows within 20 ms returns silence. So if either of the others read the meter too,
  // the level would come out as -160.
  const readAll = () => [recording.endedBy(), recording.recordedMs(), recording.readLevel()].at(-1);
  // The first reading on Android is silence and only starts the period that the next one covers.
  readAll();
  await wait(100);
  expect(readAll()).toBeGreaterThan(LEVEL_FLOOR_DB);
  await recording.stop();
  await recorder.leaveRecordingMode('meeting');
});

test('a sound that the background or a phone call has paused stays paused until the user plays it', async () => {
  const sound = await playSound();
  // The two pauses overlap, and the call ends while the app is in the background. The simulated
  // player resumes by itself what it has suspended, so the app has to prevent that.
  device.events.emit('interruption', { type: 'began' });
  setAppState('background');
  device.events.emit('interruption', { type: 'ended' });
  setAppState('active');
  // Leaves time for a late resume, which an immediate check would miss.
  await wait(100);
  expect(device.playing.size).toBe(0);
  await sound.play();
  expect(device.playing.size).toBe(1);
  sound.unload();
});

// Each row gives the name for the title, then how to enter the mode and how to leave it.
test.each<[string, () => Promise<unknown>, () => Promise<unknown>]>([
  [
    'a dictation',
    () => recorder.enterRecordingMode('dictation'),
    () => recorder.leaveRecordingMode('dictation'),
  ],
  ['a call', () => callAudio.enter('pcm'), callAudio.leave],
])(
  'a sound that is playing or about to play stops for %s, and doesn’t resume by itself',
  async (_, enter, leave) => {
    const sound = await playSound();
    // Not awaited, so this sound is still loading when the recording or call begins. It must not
    // start once it has loaded either.
    const next = playSound();
    await enter();
    expect(device.playing.size).toBe(0);
    const loaded = await next;
    await leave();
    await wait(100);
    expect(device.playing.size).toBe(0);
    await sound.play();
    expect(device.playing.size).toBe(1);
    for (const one of [sound, loaded]) one.unload();
  },
);

test("the user's own music is only turned down, and returns after a recording and after a sound", async () => {
  // The call in the test before this has stopped the music.
  await expectMusic();
  // Dictation may lower the music but not end it, so the check excludes only the stopped state.
  await recorder.enterRecordingMode('dictation');
  expect(audioSession.music).not.toBe('has stopped');
  await recorder.leaveRecordingMode('dictation');
  await expectMusic();

  const sound = await playSound();
  expect(audioSession.music).not.toBe('has stopped');
  sound.unload();
  await expectMusic();
});

/**
 * On other platforms this does nothing, so the tests below aren't even registered there.
 */
const onAndroid = Platform.OS === 'android' ? test : () => {};

onAndroid('a long segment of a meeting is only converted while the next one is being recorded', async () => {
  await recorder.enterRecordingMode('meeting', { inBackground: true });
  // Stays null until an .m4a file is written, which tells "not converted yet" from "converted
  // without a recording".
  let isRecording: boolean | null = null;
  const { write } = File.prototype;
  // A plain function, because `this` has to be the file being written. It notes whether a
  // microphone is in use at that moment, and then passes the content on to the real method.
  const writing = jest.spyOn(File.prototype, 'write').mockImplementation(function (this: File, ...content) {
    if (this.extension === '.m4a') isRecording = audioSession.microphones.size > 0;
    write.apply(this, content);
  });
  const capture = createChunkCapture({
    chunkMs: 100,
    longestMs: 10_000,
    onOpened: ignore,
    onMetering: ignore,
    onClosed: ignore,
    onSoundLost: ignore,
    onUserStop: ignore,
    onSlept: ignore,
  });
  await capture.start();
  // Segments last 100 ms here, so the first is soon complete. Its conversion must find the
  // microphone already in use for the next one.
  await until(() => isRecording !== null);
  expect(isRecording).toBe(true);
  writing.mockRestore();
  await capture.halt();
  await recorder.leaveRecordingMode('meeting');
});

onAndroid('a sound stops when the headphones are unplugged', async () => {
  const sound = await playSound();
  DeviceEventEmitter.emit('headphonesUnplugged');
  // Checked without waiting: the sound has to stop while the event is being handled.
  expect(device.playing.size).toBe(0);
  sound.unload();
});

onAndroid('a call uses the headphones as long as they are connected', async () => {
  device.headphones = true;
  await callAudio.enter('webRtc');
  // The app's answer to a changed route is to assert the call's audio again, which should bring
  // the loudspeaker back once the headphones are gone.
  const stop = callAudio.onRouteChange(() => void callAudio.reassert());
  expect(audioSession.speakerphone).toBe(false);
  await wait(2200);
  device.headphones = false;
  await until(() => audioSession.speakerphone);
  expect(audioSession.speakerphone).toBe(true);
  stop();
  await callAudio.leave();
});

test.each(['pcm', 'webRtc'] as const)(
  'a call by %s keeps its microphone and loudspeaker while other sounds play or change the audio session',
  async (carrier) => {
    let chunks = 0;
    await callAudio.enter(carrier);
    const microphone = await pcmMicrophone.start({ onChunk: () => chunks++, onError() {} });
    // A copy of the session as the call has set it up, against which the later states are
    // compared.
    const inCall = { isActive: audioSession.isActive, ...audioSession.settings };

    // When its last sound ends, the simulated player may deactivate the session although the call
    // still needs it.
    const sound = await playSound();
    sound.unload();
    // What WebRTC itself does to the session: the sound then comes from the earpiece.
    audioSession.set({ category: 'playAndRecord', mode: 'voiceChat', options: ['allowBluetoothHFP'] });
    await callAudio.reassert();
    // Counted only after the session has been disturbed and reasserted, so earlier chunks prove
    // nothing. If 12 have arrived by now, the test waits for at least 18.
    const before = chunks;
    await until(() => chunks > before + 5);
    expect(chunks).toBeGreaterThan(before + 5);
    const session = () => ({ isActive: audioSession.isActive, ...audioSession.settings });
    expect(session()).toEqual(inCall);

    const { unmount } = render(
      <VideoView
        source={{ uri: 'https://films.example/tide.mp4' }}
        start={{ positionMs: 0, isPlaying: true }}
        {...{ connect: ignore, onStatus: ignore, onSize: ignore, onError: ignore }}
      />,
    );
    // The simulated video player switches the session to film playback whenever it plays or
    // pauses, so the call's settings may return only after a moment.
    await waitFor(() => expect(session()).toEqual(inCall));
    unmount();

    // The microphone stops before the call is left. Only then can the user's music come back.
    await microphone.stop();
    await callAudio.leave();
    await expectMusic();
  },
);
