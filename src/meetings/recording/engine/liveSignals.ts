import { currentCopy } from '@/i18n/copy';
import { createStore } from '@/services/createStore';
import { LEVEL_FLOOR_DB, MAX_SPEECH_RECORDING_SECONDS } from '@/services/device/media/speech';
import { isInForeground } from '@/services/device/system/foreground';
import { dismissDeadMicAlert, raiseDeadMicAlert } from '../data/deadMicNotice';
import { MAX_GAP_MS } from '../data/heardSound';
import { createDeadMicAlert, createNoInputDetector } from '../data/micHealth';
import { elapsedSeconds, isPaused, startWithoutPauses } from '../data/recordingSession';
import { getMeetingCreationCopy } from '../meetingCreation.copy';
import { onServiceTick } from './audioSession';
import type { SessionStore } from './sessionStore';

/** Makes each tick come just after a full second. */
const TICK_LAG_MS = 20;
const SMOOTHING = 0.3;

function alertDeadMic() {
  const { text } = currentCopy(getMeetingCreationCopy);
  const [title, body] = [text('record.noAudioAlertTitle'), text('record.noAudioAlertBody')];
  void raiseDeadMicAlert({ title, body, channelName: text('record.noAudioAlertChannel') });
}

/** What changes constantly during a recording: its duration, its level, and whether the microphone works. */
export function createLiveSignals(store: SessionStore, showOnLockScreen: (db: number) => void) {
  const elapsed = createStore(0);
  const level = createStore(LEVEL_FLOOR_DB);
  let smoothed = LEVEL_FLOOR_DB;
  let stopTicking = () => {};

  const isClockStopped = () => isPaused(store.session());
  // Shows a warning after a few seconds without sound.
  const noInput = createNoInputDetector({
    floorDb: -70,
    afterMs: 4000,
    pauseMinMs: 2000,
    isPaused: isClockStopped,
    onChange: (noInput) => store.changeMicrophone({ noInput }),
  });
  // Vibrates and notifies the user after two minutes without sound.
  const deadMic = createDeadMicAlert({
    floorDb: -90,
    afterMs: 120_000,
    stallMs: 45_000,
    isPaused: isClockStopped,
    onAlert: alertDeadMic,
    onClear: () => dismissDeadMicAlert().catch(() => {}),
  });

  const showTime = () => elapsed.set(elapsedSeconds(store.session()));

  function resetLevel() {
    smoothed = LEVEL_FLOOR_DB;
    level.set(smoothed);
  }

  function tick(onMaxDuration: () => void) {
    const seconds = elapsedSeconds(store.session());
    if (isInForeground()) elapsed.set(seconds);
    deadMic.check();
    if (seconds >= MAX_SPEECH_RECORDING_SECONDS) onMaxDuration();
  }

  function end() {
    stopTicking();
    deadMic.stop();
  }

  return {
    elapsed,
    level,
    showTime,
    end,

    /**
     * In the background, Android may delay all timers except for the foreground service's ticks. With each tick, and
     * after such a delay, `catchUp` does what the recorder's timers have missed.
     */
    begin({
      catchUp,
      noticeSleep,
      onMaxDuration,
    }: Record<'catchUp' | 'noticeSleep' | 'onMaxDuration', () => void>) {
      resetLevel();
      showTime();
      noInput.reset();
      deadMic.restart();

      let timer: ReturnType<typeof setTimeout>;
      let lastTickAt = Date.now();
      function schedule() {
        const intoSecond = (Date.now() - startWithoutPauses(store.session())) % 1000;
        timer = setTimeout(
          () => {
            schedule();
            const wasDelayed = Date.now() - lastTickAt >= MAX_GAP_MS;
            lastTickAt = Date.now();
            // Both subtract the time asleep from the recording's duration, which `tick` reads.
            if (wasDelayed) catchUp();
            else noticeSleep();
            tick(onMaxDuration);
          },
          1000 - intoSecond + TICK_LAG_MS,
        );
      }
      schedule();
      const stopListening = onServiceTick(() => {
        catchUp();
        tick(onMaxDuration);
      });
      stopTicking = () => {
        clearTimeout(timer);
        stopListening();
        stopTicking = () => {};
      };
    },

    addLevel(db: number) {
      smoothed = SMOOTHING * db + (1 - SMOOTHING) * smoothed;
      if (isInForeground()) level.set(smoothed);
      showOnLockScreen(smoothed);
      noInput.track(db);
      deadMic.track(db);
    },

    handlePause() {
      showTime();
      resetLevel();
      noInput.judgeOnPause();
    },

    handleResume() {
      noInput.beginCapture();
      deadMic.restart();
    },

    reset() {
      end();
      elapsed.set(0);
      resetLevel();
      noInput.reset();
    },
  };
}

export type LiveSignals = ReturnType<typeof createLiveSignals>;
