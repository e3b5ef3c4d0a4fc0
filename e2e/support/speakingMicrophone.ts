import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Fixtures, PlaywrightWorkerOptions } from '@playwright/test';
import { speechSound, toWav, WORD_MS } from '../../local-service/voice/speechSound';
import { launchOptions } from '../../scripts/lib/chromium.mjs';

const WORDS = ['Hello', 'there'];
const PAUSE_IN_WORDS = 7;

/** From one of its utterances to the next. */
export const SPEECH_CYCLE_MS = (WORDS.length + PAUSE_IN_WORDS) * WORD_MS;

/**
 * For `test.use`: a fake microphone that says a little and then pauses, over and over. Chromium's own beeps
 * twice a second, and a call that keeps its news for a quiet moment finds one only by chance.
 */
export const speakingMicrophone: Fixtures<object, object, object, PlaywrightWorkerOptions> = {
  launchOptions: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads from the pattern what a fixture needs.
    ({}, use, { project, workerIndex }) => {
      const words = WORDS.map((word) => speechSound(word, 'Kore'));
      const pause = Buffer.alloc(PAUSE_IN_WORDS * (words[0]?.length ?? 0));
      const file = join(project.outputDir, `speech-${workerIndex}.wav`);
      mkdirSync(project.outputDir, { recursive: true });
      writeFileSync(file, toWav(Buffer.concat([...words, pause])));
      const { args, ...options } = launchOptions();
      return use({ ...options, args: [...args, `--use-file-for-fake-audio-capture=${file}`] });
    },
    { scope: 'worker' },
  ],
};
