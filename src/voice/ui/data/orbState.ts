/*
 * Maps the state of a call to what is shown and read out: the orb's mode with its caption, a
 * status for screen readers, the timer and the subtitle. The two status functions share the test
 * for a failed call but rank the other signs differently, so a new sign needs its place in both.
 * Texts come from `translateNow` unless the caller passes its own `ui`.
 */
import { currentIosUiText, type useIosUiCopy } from '@/i18n/uiText';
import { formatAudioClock } from '@/media/data/audioTime';
import { shorten } from '@/services/shorten';
import { currentSpokenCaption, type LiveTurn } from '@/voice/engine/liveTurns';
import { isCallActive, type LiveEngineState, reconnectingText } from '@/voice/engine/liveVoice';
import type { OrbMode } from '@/voice/orb/data/orbProps';
import { type VoiceText, voiceTexts } from '../voiceTexts.copy';

type Translate = ReturnType<typeof useIosUiCopy<VoiceText>>;

const translateNow: Translate = (text, ...values) => currentIosUiText(voiceTexts, text, ...values);

/**
 * What the orb and the screen reader need to know about a call. `isMicMuted` is false while the user holds the button
 * to talk.
 */
export type OrbCallState = Pick<LiveEngineState, 'connectionState'> & Partial<LiveEngineState>;

export type OrbState = { mode: OrbMode; caption: string };

/**
 * Removes the space that can remain before the ellipsis, so "Reading …" becomes "Reading…".
 */
const oneLine = (text: string, maxLength: number) =>
  shorten(text.trim().replace(/\s+/g, ' '), maxLength).replace(/ …$/, '…');

/** During a call, `error` is only a notice. */
const hasFailed = (call: OrbCallState) =>
  call.connectionState === 'error' || (Boolean(call.error) && !isCallActive(call));

/**
 * The first match wins, so the order is the ranking: an open approval or question outranks a muted
 * microphone, which hides speaking and thinking, and a running task shows only when none of these
 * apply.
 */
export function deriveOrbState(call: OrbCallState, ui = translateNow): OrbState {
  const { connectionState, error, voiceActiveTask: task } = call;
  if (hasFailed(call))
    return { mode: 'error', caption: error ? oneLine(error, 80) : ui('Voice unavailable') };
  if (connectionState === 'connecting')
    return { mode: 'connecting', caption: reconnectingText(call) ?? ui('Connecting…') };
  // Returns before the task is looked at, so a task left in the state doesn't show as waiting
  // without a call.
  if (connectionState === 'disconnected') return { mode: 'idle', caption: ui('Voice ready') };
  if (task?.status === 'awaiting_approval') return { mode: 'awaiting', caption: ui('Needs your approval') };
  if (task?.status === 'awaiting_question') return { mode: 'awaiting', caption: ui('Needs your answer') };
  if (call.isMicMuted) return { mode: 'muted', caption: ui('Muted — your mic is off') };
  if (call.isModelSpeaking) return { mode: 'speaking', caption: ui('Speaking') };
  if (call.isWaiting) return { mode: 'thinking', caption: ui('Thinking') };
  // Also returns when there is no task, so `task.title` can be read below. A queued task still
  // counts as listening.
  if (task?.status !== 'starting' && task?.status !== 'running')
    return { mode: 'listening', caption: ui('Listening') };

  const work = ui('Working on: {{p0}}', { p0: task.title });
  const caption = task.currentStep ? oneLine(`${work} — ${task.currentStep}`, 80) : oneLine(work, 64);
  return { mode: 'working', caption };
}

/** Only for screen readers. */
export function spokenStatus(call: OrbCallState, name: string, ui = translateNow) {
  if (hasFailed(call)) return ui('Live voice error');
  if (call.connectionState === 'connecting') return reconnectingText(call) ?? ui('Connecting');
  // Unlike on the orb, this comes before the muted microphone, so a muted user still learns who is
  // speaking.
  if (call.isModelSpeaking) return ui('{{p0}} is speaking', { p0: name });
  if (call.isWaiting) return ui('{{p0}} is thinking', { p0: name });
  if (call.connectionState !== 'connected') return ui('Live voice ready');
  return ui(call.isMicMuted ? 'Microphone muted' : 'Listening');
}

/** 3725 seconds give "62:05". */
export const formatVoiceTimer = (seconds: number) => formatAudioClock(seconds * 1000);

/** Returns the sentence that the model is speaking, or its last one if `progress` (from 0 to 1) is unknown. */
export function voiceCaptionSubtitle(turns: readonly LiveTurn[], progress?: number | null) {
  const turn = turns.findLast(({ role }) => role === 'model');
  const text = (turn?.transcript || turn?.interimTranscript || '').trim();
  if (typeof progress !== 'number' || !Number.isFinite(progress)) return currentSpokenCaption(text);

  // One less: if the spoken part ends with "Hello.", that sentence is still the current one.
  const playedLength = Math.max(0, Math.round(text.length * Math.min(1, progress)) - 1);
  const toSentenceEnd = text.slice(playedLength).search(/[.!?…।۔](?=\s|$)|[。！？\n]/);
  // Cuts just after the mark, so the sentence being spoken becomes the last one, which
  // `currentSpokenCaption` picks. Without a further mark, the whole text is used.
  return currentSpokenCaption(toSentenceEnd < 0 ? text : text.slice(0, playedLength + toSentenceEnd + 1));
}
