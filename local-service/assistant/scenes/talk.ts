// Scripted replies of the simulated assistant in plain text.

import { askPermission } from '../questions';
import { type Scene, say, sayExactly, think } from '../script';
import { writeWords } from '../writeWords';

/**
 * Each suggestion contains a trigger word of another scene, such as "Research" for the ferries in
 * `work.ts`, so a change of trigger words may need a change here. The texts can be indented and
 * wrapped like code because `say` and `think` unwrap them; only the blank lines remain as
 * paragraph breaks.
 */
const talk: Scene[] = [
  {
    triggerWords: ['explain', 'plain', 'tide', 'tides'],
    description: 'a reply in plain text',
    title: 'Why there are two tides a day',
    suggestions: ['Think about the two lighthouses', 'Research the ferries to the islands'],
    script: [
      say(`
        There are two high tides a day because the sea bulges on *both* sides of the Earth: towards the Moon,
        where its pull is strongest, and away from it, where its pull is weakest and the water lags behind.

        The Earth turns under these two bulges once a day, so most coasts meet each of them. The Moon moves on
        meanwhile, which is why tomorrow’s high water comes about **50 minutes later** than today’s.

        Twice a month the Sun pulls along the same line. Then the sea rises higher and falls lower: a *spring
        tide*, whatever the season. A week later the two pull across each other, and hardly anything happens.

        So if you want to walk out to the wreck, go two days after the full moon, and be back before lunch.
      `),
    ],
  },
  {
    triggerWords: ['think', 'reasoning', 'puzzle'],
    description: 'reasoning before the reply',
    title: 'The two lighthouses',
    suggestions: ['Explain the tides', 'Plan a day on the islands'],
    script: [
      think(`
        Two lighthouses. One flashes every 12 seconds, the other every 18, and they have just flashed together.
        When does that happen next?

        The moment must be a multiple of 12 and of 18. 12, 24, 36… and 18, 36. So 36 fits both.

        Is there anything earlier? 12 and 24 aren’t multiples of 18. No. How often in an hour, then? 3600 / 36 is
        100, exactly.
      `),
      say(`
        Here is a small one that I like. Two lighthouses flash together; one then flashes every **12 seconds**,
        the other every **18**. When do you see them together again?

        After **36 seconds**: the first number that is a multiple of both. If you sit on the pier for an hour, you
        will see it exactly a hundred times, and nobody will believe that you counted.
      `),
    ],
  },
  {
    triggerWords: ['words'],
    description:
      'a reply of any length, such as “500 words” or “20000 words at 200 a second”; add “then wait” to keep the turn running',
    title: 'A year at the light',
    // A function, because the script depends on the message. The defaults apply when nothing
    // matches and also when only the optional rate is missing. "20000 words at 200 a second" gives
    // 20000 and 200, which takes 100 seconds at a pace of 1; "500 words" keeps the rate of 35 and
    // takes about 14 seconds.
    script: ({ message }) => {
      const [, count = '300', rate = '35'] = /(\d+) words(?: at (\d+))?/i.exec(message) ?? [];
      const diary = sayExactly(writeWords(Number(count)), Number(rate));
      // The turn keeps running until the user answers this request.
      const waiting = askPermission(
        { tool: 'diary.close', summary: 'Close the diary.' },
        { allowed: [], denied: [] },
      );
      // Steps are performed one after the other, so the request appears only after the last word
      // of the diary.
      return /then wait/i.test(message) ? [diary, waiting] : [diary];
    },
  },
  {
    triggerWords: ['repeat'],
    description: 'exactly what you write after this word, for example to try out markdown',
    title: 'An echo',
    // Drops everything up to the first separate word "repeat", even across line breaks, with a
    // colon and the white space after it: "Please repeat: **bold**" leaves "**bold**". A second
    // "repeat" stays in the echo. This needs `sayExactly`, since `say` would join the user's
    // lines. If nothing follows the word, the echo adds no text.
    script: ({ message }) => [sayExactly(message.replace(/^.*?\brepeat\b:?\s*/is, ''))],
  },
];

export default talk;
