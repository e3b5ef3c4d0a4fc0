import { say } from './kit/composer';
import { openSignedIn, see } from './kit/walk';

/** Words to which the local service's assistant has a special reply, and the end of that reply. */
const SCENES = {
  think: /believe that you counted/,
  formatting: /has a spare bed/,
  code: /Run it twice/,
  math: /nice to know/,
  sources: /everybody agreed on/,
  card: /middle of the boat/,
  chart: /never finished/,
  diagram: /I leave to you/,
  image: /lighthouse didn’t mind/,
  video: /Five seconds of evening/,
  music: /well tied up/,
  files: /people who like tables/,
  gallery: /seven are still there/,
  private: /worth nothing/,
  research: /Mind the pier/,
};

test('every kind of reply appears on a phone', async () => {
  await openSignedIn();
  for (const [word, ending] of Object.entries(SCENES)) {
    await say(word);
    await see(ending);
  }
});
