import { find, openSignedIn, press, see } from './kit/walk';

/** A short answer could be over before a busy machine has drawn it. */
const WISH = 'A story, 999 words.';

test('a spoken wish is answered and interrupted, and the call is saved into a chat', async () => {
  await openSignedIn({ user: { callHears: [WISH] } });

  await press('Live voice');
  await press(/is speaking\. Tap to interrupt$/);
  await find('button', /Open voice options$/);
  await press('End session');
  await press('Close live voice');
  await see(WISH);
});
