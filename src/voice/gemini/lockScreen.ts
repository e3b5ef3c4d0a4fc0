/*
 * Mirrors the state of a call in a lock screen activity and passes button presses back to the
 * engine. `showOnLockScreen` watches the connection state, begins an activity when a call becomes
 * active and finishes it when the call ends or fails. While it lasts, `beginActivity` sends the
 * whole content again whenever the status, the task or the sound level changes noticeably.
 * `reportedLevel` and `reported` remember what was sent last, which keeps the number of updates
 * low.
 */
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { currentCopy } from '@/i18n/copy';
import { currentIosUiText } from '@/i18n/uiText';
import type { LiveActivityContent } from '@/services/liveActivity/liveActivity';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import {
  isCallActive,
  type LiveEngineState,
  type LiveOperations,
  reconnectingText,
} from '@/voice/engine/liveVoice';
import { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';
import { emitVoiceWorkHandoff } from '@/voice/tasks/workHandoff';
import type { Gemini } from './gemini';
import { METER_INTERVAL_MS } from './meters';

/** The lock screen gets a new level only when it has changed by one of these steps. */
const LEVEL_STEPS = 11;
/**
 * More than this must pass between two reports of a level. Changes of the status or the task don't
 * wait for it.
 */
const LEVEL_REPORT_INTERVAL_MS = 450;
const FAILURE_LINGERS_SECONDS = 20;

/**
 * The order matters: connecting hides everything else, and a model that speaks counts as talking
 * even if `isWaiting` is set.
 */
function whoIsTalking({ connectionState, isModelSpeaking, isWaiting }: LiveEngineState) {
  if (connectionState === 'connecting') return 'connecting';
  if (isModelSpeaking) return 'assistant';
  return isWaiting ? 'thinking' : 'you';
}

function titleOf(call: LiveEngineState) {
  const copy = currentCopy(getIosChatChromeCopy);
  // Being muted comes first, so the title shows it even while the model speaks or the link is
  // being replaced.
  if (call.isMicMuted) return copy.muted;
  if (call.isModelSpeaking) return currentIosUiText(liveVoiceTexts, 'Responding…');
  return reconnectingText(call) ?? copy.listening;
}

/** Shows each call on the lock screen (as an "activity"), and handles the buttons there. */
export function showOnLockScreen(gemini: Gemini, engine: LiveOperations): Stop {
  const { state, world } = gemini;
  let activity: ReturnType<typeof beginActivity> | null = null;

  function finish(how: 'ended' | 'lost' | 'dismissed') {
    // Does nothing without an activity, so the several paths that lead here can't finish the same
    // one twice.
    activity?.finish(how);
    activity = null;
  }

  const actions = {
    // The engine can only toggle, so the state is checked first: a second press of the same button
    // must not undo the first.
    voice_mute: () => state.snapshot().isMicMuted || engine.toggleMic(),
    voice_unmute: () => state.snapshot().isMicMuted && engine.toggleMic(),
    voice_interrupt: engine.tapToInterrupt,
    voice_end: () => engine.disconnect(),
    voice_cancel: () => engine.disconnect(),
    // The engines of all chats receive these events, but only the one with the running call may open its chat.
    voice_view_plan: () =>
      gemini.call && emitVoiceWorkHandoff(gemini.call.conversation.chatId, { isByUser: true }),
    // Works only after a failure, so a late press can't replace a running call. The new call gets
    // the options of the last one.
    voice_reconnect: () =>
      state.snapshot().connectionState === 'error' && engine.connect(gemini.lastCall?.options),
    voice_dismiss() {
      finish('dismissed');
      engine.clearError();
    },
  };

  return stopAll([
    watchValue(
      [state],
      () => state.snapshot().connectionState,
      (connectionState) => {
        // `??=` keeps the activity when one active state follows another, so a reconnect doesn't
        // begin a second one.
        if (!isCallActive({ connectionState })) finish(connectionState === 'error' ? 'lost' : 'ended');
        else if (world.liveActivity.isSupported()) activity ??= beginActivity(gemini);
      },
    ),
    ...Object.entries(actions).map(([action, handler]) => world.onActivityAction(action, handler)),
    () => finish('ended'),
  ]);
}

function beginActivity({ state, peaks, lockScreenTask, world: { liveActivity, clock } }: Gemini) {
  const subtitle = state.snapshot().settings.voice;
  // A `step` of null means that there is no level to show, and counts as 0.
  let reportedLevel: { step: number | null; at: number } = { step: null, at: 0 };

  const content = (): LiveActivityContent => ({
    status: 'active',
    title: titleOf(state.snapshot()),
    subtitle,
    // The lock screen shows levels from 0 to 4.
    level: Math.round(((reportedLevel.step ?? 0) / LEVEL_STEPS) * 4),
    detail: state.snapshot().videoMode === 'screen' ? 'sharingScreen' : undefined,
    ...lockScreenTask.snapshot(),
  });
  const report = () => liveActivity.report('voice', content());

  // Returns null if there is no level to follow, which differs from 0, a silent speaker.
  function readPeak() {
    const speaker = whoIsTalking(state.snapshot());
    if (state.snapshot().isMicMuted) return null;
    return { assistant: peaks.output, you: peaks.input, connecting: null, thinking: null }[speaker];
  }

  function reportLevel() {
    const peak = readPeak();
    if (peak === null) return;
    // A peak of 0.5 gives step 6 of 11, which `content` turns into level 2 of 4. Peaks above 1
    // stay at the top step.
    const step = Math.min(LEVEL_STEPS, Math.round(peak * LEVEL_STEPS));
    // A step that comes too early isn't remembered, so the next tick compares a fresh peak with
    // the one last sent.
    if (step === reportedLevel.step || clock.now() - reportedLevel.at <= LEVEL_REPORT_INTERVAL_MS) return;
    reportedLevel = { step, at: clock.now() };
    report();
  }

  // Joins what matters for a report into one string, so that the many other changes of the state
  // can be ignored by a simple comparison.
  function readStatus() {
    const now = state.snapshot();
    return [whoIsTalking(now), now.isMicMuted, now.isMuted, titleOf(now)].join();
  }
  let reported = readStatus();

  function reportStatus() {
    // Once the call is no longer active, `finish` sends the last content, and an ordinary update
    // must not get in its way.
    if (!isCallActive(state.snapshot()) || reported === readStatus()) return;
    reported = readStatus();
    // The level is 0 while the call connects, the model thinks or the microphone is muted.
    if (readPeak() === null) reportedLevel.step = null;
    report();
  }

  liveActivity.begin('voice', {}, content());
  const stop = stopAll([
    state.subscribe(reportStatus),
    lockScreenTask.subscribe(report),
    clock.every(METER_INTERVAL_MS, reportLevel),
  ]);

  return {
    finish(how: 'ended' | 'lost' | 'dismissed') {
      // Stops the updates first, so that no "active" content can follow the final one.
      stop();
      if (how !== 'lost')
        return liveActivity.finish('voice', how === 'dismissed' ? { dismissal: 'immediate' } : {});
      const failure: LiveActivityContent = {
        ...content(),
        status: 'failed',
        title: currentIosUiText(liveVoiceTexts, 'Session lost'),
        errorText:
          state.snapshot().error ??
          currentIosUiText(liveVoiceTexts, 'The live session dropped. Tap to reconnect.'),
      };
      // The failure is reported and then passed to `finish` as well, so it is also the content
      // that lingers.
      liveActivity.report('voice', failure);
      liveActivity.finish('voice', { content: failure, lingerSeconds: FAILURE_LINGERS_SECONDS });
    },
  };
}
