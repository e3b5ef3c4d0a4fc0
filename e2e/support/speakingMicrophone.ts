import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { speechSound, toWav, WORD_MS } from '../../local-service/voice/speechSound';
import { chromiumWith } from './chromiumWith';

const WORDS = ['Hello', 'there'];
const PAUSE_IN_WORDS = 7;

/** From one of its utterances to the next. */
export const SPEECH_CYCLE_MS = (WORDS.length + PAUSE_IN_WORDS) * WORD_MS;

/**
 * For `test.use`: a fake microphone that says a little and then pauses, over and over. Chromium's own beeps
 * twice a second, and a call that keeps its news for a quiet moment finds one only by chance.
 */
export const speakingMicrophone = chromiumWith(({ project, workerIndex }) => {
  const words = WORDS.map((word) => speechSound(word, 'Kore'));
  const pause = Buffer.alloc(PAUSE_IN_WORDS * (words[0]?.length ?? 0));
  const file = join(project.outputDir, `speech-${workerIndex}.wav`);
  mkdirSync(project.outputDir, { recursive: true });
  writeFileSync(file, toWav(Buffer.concat([...words, pause])));
  return [`--use-file-for-fake-audio-capture=${file}`];
});
