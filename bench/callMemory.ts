import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { createTestGeminiCall } from '@/testing/testGeminiCall';

const WARM_UP_MINUTES = 10;
const MINUTES = 30;

setFlagsFromString('--expose-gc');

/**
 * Returns how many kB of memory a simulated call of 30 minutes uses up. Each minute brings 2.4 MB of sound, of which
 * the app may only keep the words.
 */
export async function growthOverCall() {
  const { engine, clock, seen, speak, receive, modelSays, modelEnds } = createTestGeminiCall();

  // Ten seconds in which the user speaks, and ten in which the assistant does.
  async function exchange() {
    for (let tenth = 0; tenth < 100; tenth++) {
      speak();
      if (tenth % 5 === 0) receive({ serverContent: { inputTranscription: { text: `word${tenth}` } } });
      await clock.pass(100);
    }
    for (let fifth = 0; fifth < 50; fifth++) {
      modelSays(`word${fifth}`, 200);
      await clock.pass(200);
    }
    modelEnds();
  }

  async function memoryAfter(minutes: number) {
    for (let third = 0; third < minutes * 3; third++) await exchange();
    // Empties what the test itself has recorded, which isn't the engine's memory.
    for (const noted of [seen.sent, seen.played, seen.activity]) noted.length = 0;
    runInNewContext('gc')();
    return process.memoryUsage().heapUsed;
  }

  await engine.connect();
  const warm = await memoryAfter(WARM_UP_MINUTES);
  const growth = (await memoryAfter(MINUTES)) - warm;
  if (engine.snapshot().turns.length < MINUTES * 6) throw new Error('The call did not go on.');
  return growth / 1000;
}
