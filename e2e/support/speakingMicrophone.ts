import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { speechSound, toWav, WORD_MS } from '../../local-service/voice/speechSound';
import { chromiumWith } from './chromiumWith';

const WORDS = ['Hello', 'there'];
const PAUSE_IN_WORDS = 7;

/** From the start of one utterance to the start of the next. */
export const SPEECH_CYCLE_MS = (WORDS.length + PAUSE_IN_WORDS) * WORD_MS;

/**
 * For `test.use`: a simulated microphone that says a few words and then pauses. Chromium's own beeps twice a second, so
 * a call that waits for silence would find it only by chance.
 */
export const speakingMicrophone = chromiumWith(({ project, workerIndex }) => {
  const words = WORDS.map((word) => speechSound(word, 'Kore'));
  const pause = Buffer.alloc(PAUSE_IN_WORDS * (words[0]?.length ?? 0));
  const file = join(project.outputDir, `speech-${workerIndex}.wav`);
  mkdirSync(project.outputDir, { recursive: true });
  writeFileSync(file, toWav(Buffer.concat([...words, pause])));
  return [`--use-file-for-fake-audio-capture=${file}`];
});
