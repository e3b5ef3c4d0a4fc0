// Scripted replies of the simulated assistant that fail, or lose their connection.

import { cutConnection, endIncomplete, fail, pause, runOutOfTime, type Scene, say, tool } from '../script';

/**
 * Where a step stands decides what kind of mishap it is. `fail` after a pause alone gives a reply
 * without a word; after a `say` it breaks off a text that has begun. `fail`, `endIncomplete` and
 * `runOutOfTime` are each the last step of their script. `cutConnection` is different: more steps
 * have to follow it, because the text after the cut is what shows that the reply went on without a
 * listener. The call with `true` is the variant in which the stream ends without an error. The
 * silence lasts 30,000 ms, with nothing said before it, not even a status.
 */
const mishaps: Scene[] = [
  {
    triggerWords: ['error', 'fail'],
    description: 'a reply that fails before its first word',
    title: 'A turn that failed',
    script: [pause(1200), fail('The model is overloaded. Please try again in a moment.')],
  },
  {
    triggerWords: ['break off'],
    description: 'a reply that fails in the middle',
    title: 'A turn that broke off',
    script: [
      say('The island has three beaches. The first one lies below the old chapel, and the second'),
      fail('The model stopped answering.'),
    ],
  },
  {
    triggerWords: ['speechless'],
    description: 'a model that answers nothing',
    title: 'Not a word',
    script: [pause(1200), endIncomplete('empty')],
  },
  {
    triggerWords: ['timeout', 'time out'],
    description: 'a reply that exceeds its time limit',
    title: 'Too many harbours',
    script: [
      say('I’m comparing all 214 harbours of the coast. This may take a while.'),
      tool('research.crawl_site', { url: 'https://harbours.example' }, { durationMs: 6000 }),
      runOutOfTime('The task took too long. What I found until then is kept.'),
    ],
  },
  {
    triggerWords: ['cut', 'lost connection'],
    description: 'a connection that breaks, while the assistant continues',
    title: 'A broken connection',
    script: [
      say('This sentence reaches you in one piece.'),
      pause(300),
      cutConnection(),
      say(`
        Here the connection broke, and I kept on talking to nobody in particular. If you can read this, the app has
        found its way back, and not a word was lost.
      `),
      pause(2000),
      say('Well done, both of you.'),
    ],
  },
  {
    triggerWords: ['time limit'],
    onlyIn: 'agent',
    description: 'a stream that ends without an error, while the assistant continues',
    title: 'A polite end',
    script: [
      say('I’ll write the mail now.'),
      cutConnection(true),
      pause(2000),
      say('It has gone out, once. Whoever told you of it had no more time.'),
    ],
  },
  {
    triggerWords: ['silence', 'quiet'],
    description: 'half a minute of silence before the reply',
    title: 'A long silence',
    script: [pause(30_000), say('Sorry, I was listening to the sea.')],
  },
];

export default mishaps;
