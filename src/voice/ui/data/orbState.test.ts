/*
 * Checks the orb's caption and the screen reader's status side by side for the same call, then the
 * call timer and the choice of the subtitle from the speech progress. The rows of the first table
 * hold only what differs from a plain connected call, and together they fix which sign wins when
 * several are set.
 */
import type { LiveTurn } from '@/voice/engine/liveTurns';
import {
  deriveOrbState,
  formatVoiceTimer,
  type OrbCallState,
  spokenStatus,
  voiceCaptionSubtitle,
} from './orbState';

/**
 * The line break and space in the title must shrink to one space in the caption.
 */
const task = (status: string, currentStep?: string) => ({
  voiceActiveTask: { status, currentStep, title: 'Tide\n table', request: '' },
});

test.each<[Partial<OrbCallState>, string, string, string]>([
  [{ connectionState: 'error' }, 'error', 'Voice unavailable', 'Live voice error'],
  [
    { connectionState: 'disconnected', error: 'x'.repeat(200) },
    'error',
    `${'x'.repeat(79)}…`,
    'Live voice error',
  ],
  [{ connectionState: 'connecting', sessionElapsed: 0 }, 'connecting', 'Connecting…', 'Connecting'],
  [{ connectionState: 'connecting', sessionElapsed: 9 }, 'connecting', 'Reconnecting…', 'Reconnecting…'],
  [{ error: 'Another engine stands in' }, 'listening', 'Listening', 'Listening'],
  [
    { connectionState: 'disconnected', ...task('awaiting_approval') },
    'idle',
    'Voice ready',
    'Live voice ready',
  ],
  [{ ...task('awaiting_question'), isMicMuted: true }, 'awaiting', 'Needs your answer', 'Microphone muted'],
  [{ isMicMuted: true, isModelSpeaking: true }, 'muted', 'Muted — your mic is off', 'Ada is speaking'],
  [{ isWaiting: true, ...task('running') }, 'thinking', 'Thinking', 'Ada is thinking'],
  [task('queued'), 'listening', 'Listening', 'Listening'],
  [task('running', 'Reading'), 'working', 'Working on: Tide table — Reading', 'Listening'],
])('%j', (signs, mode, caption, spoken) => {
  // `signs` comes last, so a row can replace the connected state.
  const call = { connectionState: 'connected', ...signs } as const;
  expect([deriveOrbState(call), spokenStatus(call, 'Ada')]).toEqual([{ mode, caption }, spoken]);
});

test('the timer has no hours', () => {
  // 59.99 must not round up to a minute, and a negative time counts as zero.
  expect([59.99, 600, 3725, -1].map(formatVoiceTimer)).toEqual(['0:59', '10:00', '62:05', '0:00']);
});

/**
 * The user's turn comes last, so the model's has to be found by role, not by position.
 */
const turnsWith = (transcript: string) =>
  [
    { role: 'model', transcript },
    { role: 'user', transcript: 'Good.' },
  ] as LiveTurn[];

test.each([
  [0, 'Hello there.'],
  [0.2, 'Hello there.'],
  [0.35, 'How are you today?'],
  [0.8, 'I am fine.'],
  [null, 'I am fine.'],
])('the subtitle at %s of the speech', (progress, subtitle) => {
  // The text has 42 characters. At 0.35, 14.7 rounds to 15, and one less is 14, inside the second
  // sentence.
  expect(voiceCaptionSubtitle(turnsWith('Hello there. How are you today? I am fine.'), progress)).toBe(
    subtitle,
  );
});

test('a danda (।) also ends a sentence', () => {
  expect(voiceCaptionSubtitle(turnsWith('नमस्ते। आप कैसे हैं। मैं ठीक हूँ।'), 0.4)).toBe('आप कैसे हैं।');
  // No space follows these marks, so they must end a sentence by themselves.
  expect(voiceCaptionSubtitle(turnsWith('こんにちは。元気ですか。はい。'), 0.5)).toBe('元気ですか。');
  expect(voiceCaptionSubtitle(turnsWith('はい。本当ですか！？'))).toBe('本当ですか！？');
});
