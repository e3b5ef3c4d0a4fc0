// Simulates the model of a GPT-Live voice call. It doesn't recognise speech: each time the user speaks, the next line
// of a script counts as their words.

import { randomUUID } from 'node:crypto';
import { setTimeout as wait } from 'node:timers/promises';
import type { InputTranscriptDeltaEvent, OutputTranscriptDeltaEvent } from 'openai/resources/live/live';
import { type Fields, readFields } from '../../core/read';
import { THINKING_MS } from '../delays';
import { type Cue, chooseScript, type LiveCall } from '../liveScript';
import { createSpeechDetector } from '../speechDetector';
import { speechSound, WORD_MS } from '../speechSound';
import type { SpokenTurn } from '../voiceChats';
import { SAMPLE_RATE } from './answerOffer';
import type { TextEvent } from './gatherTexts';

export const TYPED_PREFIX = 'The user has typed: ';
const SILENCE_MS = 800;
/** For this long, an answer can't be interrupted. Otherwise a fake microphone, which never stops, would cut it off. */
const UNDISTURBED_MS = 1500;

type ModelOptions = Pick<LiveCall, 'instruction' | 'tools'> & {
  voice: string;
  startedAt: number;
  /** The lines that a test has chosen as the user's words. */
  linesToHear: () => string[] | undefined;
  send: (event: InputTranscriptDeltaEvent | OutputTranscriptDeltaEvent) => void;
  play: (pcm: Buffer) => void;
  /** Asks the app for a search or a task. The app sends the result to `read`, with this id as `delegation_id`. */
  delegate: (id: string, name: string, args: Fields) => void;
  save: (turn: SpokenTurn) => void;
};

export function startGptModel(options: ModelOptions) {
  const script = chooseScript(options.tools);
  const writeAnswer = script.begin();
  const scriptedLines = [...script.linesToHear];
  const pendingToolCalls = new Map<string, (result: Fields) => void>();
  /** From the app, for when neither side is speaking. */
  const news: string[] = [];
  const currentTurns = new Map<SpokenTurn['role'], SpokenTurn & { endMs: number }>();
  /** The answer that the model is preparing or speaking. A new object means a new answer. */
  let currentAnswer: { speaksSince?: number } | null = null;
  let typedText = '';

  const call: LiveCall = {
    ...options,
    pictureCount: () => 0,
    callTool: (name, args) =>
      new Promise((resolve) => {
        const id = randomUUID();
        pendingToolCalls.set(id, resolve);
        options.delegate(id, name, args);
      }),
  };

  function transcribe(role: SpokenTurn['role'], delta: string) {
    const event_id = randomUUID();
    // Starts when the last word ended. On a busy machine, the clock would show pauses that the sound doesn't have.
    const start_ms = currentTurns.get(role)?.endMs ?? Date.now() - options.startedAt;
    const end_ms = start_ms + WORD_MS;
    const type = role === 'user' ? 'session.input_transcript.delta' : 'session.output_transcript.delta';
    options.send({ type, event_id, delta, start_ms, end_ms });
    const current = currentTurns.get(role) ?? {
      key: event_id,
      role,
      transcript: '',
      startedAt: new Date().toISOString(),
    };
    currentTurns.set(role, {
      ...current,
      transcript: (current.transcript + delta).trimStart(),
      endMs: end_ms,
    });
  }

  function saveTurn(role: SpokenTurn['role']) {
    const finishedTurn = currentTurns.get(role);
    currentTurns.delete(role);
    if (finishedTurn) options.save(finishedTurn);
  }

  function endAnswer() {
    currentAnswer = null;
    pendingToolCalls.clear();
    saveTurn('model');
  }

  async function answer(cue: Cue) {
    endAnswer();
    const thisAnswer: typeof currentAnswer = {};
    currentAnswer = thisAnswer;
    await wait(THINKING_MS);
    if (currentAnswer !== thisAnswer) return;
    const words = (await writeAnswer(cue, call)).split(/\s+/);
    const start = Date.now();
    thisAnswer.speaksSince = start;
    for (const [index, word] of words.entries()) {
      if (currentAnswer !== thisAnswer) return;
      options.play(speechSound(word, options.voice, SAMPLE_RATE));
      transcribe('model', ` ${word}`);
      await wait(Math.max(0, start + (index + 1) * WORD_MS - Date.now()));
    }
    if (currentAnswer === thisAnswer) endAnswer();
    announceIfQuiet();
  }

  function announceIfQuiet() {
    const text = currentAnswer || currentTurns.has('user') ? undefined : news.shift();
    if (text) void answer({ from: 'app', text });
  }

  const isInterruptible = () => {
    if (!currentAnswer) return true;
    const { speaksSince } = currentAnswer;
    return speaksSince !== undefined && Date.now() - speaksSince > UNDISTURBED_MS;
  };
  const detector = createSpeechDetector(SILENCE_MS, {
    // Without a line, the sound counts as noise.
    nextLine: () => (isInterruptible() ? (options.linesToHear() ?? scriptedLines).shift() : undefined),
    onStart: endAnswer,
    onWords: (words) => transcribe('user', words),
    onEnd(text) {
      saveTurn('user');
      void answer({ from: 'user', text });
    },
  });

  /**
   * Passes the result of a task (JSON) or of a search (text) to the script. A task gets a text only if it failed, and
   * the script of a search ignores the status.
   */
  function passResult(id: string, content: string) {
    // For example "Source 1: Diary\nThe lamp went out."
    const source = /^Source 1: (.*)\n(.*)/m.exec(content);
    const summary = source ? `From ${source[1]}: ${source[2]}` : 'I found nothing about that.';
    pendingToolCalls.get(id)?.(
      content.startsWith('{') ? readFields(JSON.parse(content).result) : { status: 'error', summary },
    );
    pendingToolCalls.delete(id);
  }

  function followInstruction(instruction: string) {
    if (instruction.startsWith('Respond to the latest typed')) void answer({ from: 'user', text: typedText });
    else if (instruction.startsWith('Greet the user'))
      void answer({ from: 'app', text: 'The session has just started.' });
    else if (instruction.startsWith('Stop speaking')) endAnswer();
  }

  return {
    hear: detector.hear,
    read({ type, content, delegation_id }: TextEvent) {
      if (delegation_id) passResult(delegation_id, content);
      else if (type === 'session.instructions.append') followInstruction(content);
      else if (type === 'session.commentary.append') news.push(content);
      else if (content.startsWith(TYPED_PREFIX)) typedText = content.slice(TYPED_PREFIX.length);
      announceIfQuiet();
    },
    stop() {
      news.length = 0;
      saveTurn('user');
      endAnswer();
    },
  };
}
