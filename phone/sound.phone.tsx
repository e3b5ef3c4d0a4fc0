import { render, waitFor } from '@testing-library/react-native';
import { File } from 'expo-file-system';
import { DeviceEventEmitter, Platform } from 'react-native';
import { createSegmentCapture } from '@/meetings/recording/engine/segmentCapture';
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

async function expectMusic() {
  await until(() => audioSession.music === 'plays');
  expect(audioSession.music).toBe('plays');
}

async function playSound() {
  const options = { start: { positionMs: 0, isPlaying: true }, rate: 1, onStatus() {}, onError() {} };
  const sound = openSound({ uri: 'https://sounds.example/waltz.mp3' }, options);
  await sound.loaded;
  return sound;
}

test('whoever looks at a recording hears how loud it has been since they last took its level', async () => {
  await recorder.enterRecordingMode('meeting', { inBackground: true });
  const recording = await recorder.start({ isMeteringEnabled: true });
  const look = () => [recording.endedBy(), recording.recordedMs(), recording.readLevel()].at(-1);
  look();
  await wait(100);
  expect(look()).toBeGreaterThan(LEVEL_FLOOR_DB);
  await recording.stop();
  await recorder.leaveRecordingMode('meeting');
});

test('a sound that was put away with the phone, or behind a call, stays paused until it is played on', async () => {
  const sound = await playSound();
  device.events.emit('interruption', { type: 'began' });
  setAppState('background');
  device.events.emit('interruption', { type: 'ended' });
  setAppState('active');
  await wait(100);
  expect(device.playing.size).toBe(0);
  await sound.play();
  expect(device.playing.size).toBe(1);
  sound.unload();
});

test.each<[string, () => Promise<unknown>, () => Promise<unknown>]>([
  [
    'a dictation',
    () => recorder.enterRecordingMode('dictation'),
    () => recorder.leaveRecordingMode('dictation'),
  ],
  ['a call', () => callAudio.enter('pcm'), callAudio.leave],
])('what plays, or is about to, falls silent for %s, and stays so', async (_, enter, leave) => {
  const sound = await playSound();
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
});

test("the user's music is only turned down, and comes back after a recording and after a sound", async () => {
  // The call in the test before this has stopped the music.
  await expectMusic();
  await recorder.enterRecordingMode('dictation');
  expect(audioSession.music).not.toBe('has stopped');
  await recorder.leaveRecordingMode('dictation');
  await expectMusic();

  const sound = await playSound();
  expect(audioSession.music).not.toBe('has stopped');
  sound.unload();
  await expectMusic();
});

const onAndroid = Platform.OS === 'android' ? test : () => {};

onAndroid('a long part of a meeting is converted once the next one is being recorded', async () => {
  await recorder.enterRecordingMode('meeting', { inBackground: true });
  let isRecording: boolean | null = null;
  const { write } = File.prototype;
  const writing = jest.spyOn(File.prototype, 'write').mockImplementation(function (this: File, ...content) {
    if (this.extension === '.m4a') isRecording = audioSession.microphones.size > 0;
    write.apply(this, content);
  });
  const capture = createSegmentCapture({
    segmentMs: 100,
    longestMs: 10_000,
    onOpened: ignore,
    onMetering: ignore,
    onClosed: ignore,
    onSoundLost: ignore,
    onUserStop: ignore,
    onSlept: ignore,
  });
  await capture.start();
  await until(() => isRecording !== null);
  expect(isRecording).toBe(true);
  writing.mockRestore();
  await capture.halt();
  await recorder.leaveRecordingMode('meeting');
});

onAndroid('what plays falls silent as the headphones are unplugged', async () => {
  const sound = await playSound();
  DeviceEventEmitter.emit('headphonesUnplugged');
  expect(device.playing.size).toBe(0);
  sound.unload();
});

onAndroid('headphones get a call’s sound for as long as they are there', async () => {
  device.headphones = true;
  await callAudio.enter('webRtc');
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
  'a call by %s keeps microphone and loudspeaker, whatever else sounds or sets the session up',
  async (carrier) => {
    let heard = 0;
    await callAudio.enter(carrier);
    const microphone = await pcmMicrophone.start({ onChunk: () => heard++, onError() {} });
    const inCall = { isActive: audioSession.isActive, ...audioSession.settings };

    const sound = await playSound();
    sound.unload();
    // WebRTC sets up the session like this by itself, with the sound at the user's ear.
    audioSession.set({ category: 'playAndRecord', mode: 'voiceChat', options: ['allowBluetoothHFP'] });
    await callAudio.reassert();
    const before = heard;
    await until(() => heard > before + 5);
    expect(heard).toBeGreaterThan(before + 5);
    const session = () => ({ isActive: audioSession.isActive, ...audioSession.settings });
    expect(session()).toEqual(inCall);

    const { unmount } = render(
      <VideoView
        source={{ uri: 'https://films.example/tide.mp4' }}
        start={{ positionMs: 0, isPlaying: true }}
        {...{ connect: ignore, onStatus: ignore, onSize: ignore, onError: ignore }}
      />,
    );
    await waitFor(() => expect(session()).toEqual(inCall));
    unmount();

    await microphone.stop();
    await callAudio.leave();
    await expectMusic();
  },
);
