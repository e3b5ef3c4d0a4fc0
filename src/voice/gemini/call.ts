/*
 * Creates the state of a call and starts whatever has to run beside it. `beginCall` sets up what
 * is needed before a connection exists, and `onLinkOpen` adds the timers and watchers that need an
 * open one. Both put the functions that end these into `call.stops`, so a new subscription belongs
 * there too. The state outlives a single connection: a reconnect passes through `onLinkOpen` again
 * with the same call.
 */
import { createTaskQueue } from '@/services/taskQueue';
import { patch, type Stop, watchValue } from '@/services/watchStores';
import { buildLiveVoiceLanguageFallback } from '@/voice/engine/liveInstructions';
import type { LiveConnectOptions } from '@/voice/engine/liveVoice';
import { playWaitingTone } from './audio/waitingTone';
import { watchDialogue } from './dialoguePhase';
import type { Call, Gemini } from './gemini';
import { runMeters } from './meters';
import { restartMicrophone } from './microphone';
import { emptyInjectionQueue } from './notes/injectionQueue';
import { queueNote, sendNotesWhenQuiet } from './notes/notes';
import { startTasks } from './tasks';

/**
 * An answer that begins within this time is preceded by no tone.
 */
const TONE_DELAY_MS = 400;

export function beginCall(gemini: Gemini, options: LiveConnectOptions): Call {
  const call: Call = {
    id: gemini.world.createId(),
    options,
    conversation: gemini.shownConversation,
    openingChat: null,
    userId: gemini.world.readUserId(),
    clockCorrectionMs: 0,
    sessionId: null,
    isSessionEnded: false,
    sessionScopeToken: null,
    tools: { searchContexts: false, searchMeetings: false },
    needsNewTools: false,
    resumptionHandle: null,
    isReconnecting: false,
    unfinished: null,
    hasBeenOpen: false,
    tokens: {},
    noteQueue: emptyInjectionQueue(),
    updateScope: createTaskQueue(),
    deferredContext: null,
    runTaskTool: null,
    microphone: null,
    heldSound: [],
    isMutedBySystem: false,
    isMicrophoneDead: false,
    warnedAt: { microphone: 0, video: 0 },
    stops: [],
  };
  gemini.call = call;
  gemini.lastCall = call;
  // The call doesn't wait for the correction, which stays 0 until it is known. It is written to
  // this `call` rather than to `gemini.call`, which may be another call by then.
  void gemini.world.findClockCorrection().then((ahead) => {
    call.clockCorrectionMs = ahead;
  });
  const { callAudio, onForeground } = gemini.world;
  call.stops.push(
    runMeters(gemini),
    reportLanguageChanges(gemini),
    // Another app may have changed the device's audio settings.
    onForeground(() => void callAudio.reassert()),
    callAudio.onInterruption((phase) => handleInterruption(gemini, call, phase)),
  );
  if (!options.suppressBackgroundTaskTools) call.stops.push(startTasks(gemini, call));
  return call;
}

/** Only the first connection starts the timers, which continue through reconnects. */
export function onLinkOpen(gemini: Gemini, call: Call) {
  call.isReconnecting = false;
  if (call.hasBeenOpen) return;
  call.hasBeenOpen = true;
  const { state, world } = gemini;
  // The elapsed time is the distance from this moment, not a count of ticks, so a skipped tick
  // makes the display late for a moment but never wrong for good.
  const openedAt = world.clock.now();
  call.stops.push(
    // In a hidden tab, the browser skips every second tick.
    world.clock.every(1000, () =>
      patch(state, { sessionElapsed: Math.round((world.clock.now() - openedAt) / 1000) }),
    ),
    watchDialogue(gemini),
    sendNotesWhenQuiet(gemini, call),
    playToneWhileWaiting(gemini),
  );
}

/** Plays no tone while the speaker is off (`isMuted`). */
function playToneWhileWaiting({ state, world }: Gemini): Stop {
  const isDue = () => state.snapshot().isWaiting && !state.snapshot().isMuted;
  return watchValue([state], isDue, (isOn) => {
    if (!isOn) return;
    // `stop` first cancels the delay and later ends the tone. The function returned below
    // therefore looks it up only when it is called; returning `stop` itself would hand out the
    // cancelled delay and leave the tone playing.
    let stop = world.clock.after(TONE_DELAY_MS, () => {
      stop = playWaitingTone(world.openPlayer, world.clock);
    });
    return () => stop();
  });
}

function reportLanguageChanges(gemini: Gemini): Stop {
  const { locale } = gemini.world;
  return locale.subscribe(() =>
    queueNote(gemini.call, 'silent', buildLiveVoiceLanguageFallback(locale.snapshot()), 'language'),
  );
}

/** An incoming phone call takes the microphone away, and mutes it. Its end unmutes it, unless the user had muted it. */
function handleInterruption(gemini: Gemini, call: Call, phase: 'began' | 'ended') {
  const { link, state } = gemini;
  if (phase === 'began') {
    call.isMicrophoneDead = true;
    link?.playback.stopAll();
    // If the user had muted the microphone already, `isMutedBySystem` stays false, so the end of
    // the interruption leaves it muted.
    if (!call.hasBeenOpen || state.snapshot().isMicMuted) return;
    call.isMutedBySystem = true;
    return patch(state, { isMicMuted: true });
  }
  restartMicrophone(gemini);
  if (call.isMutedBySystem) patch(state, { isMicMuted: false });
  call.isMutedBySystem = false;
}
