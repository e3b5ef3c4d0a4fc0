import { find, openSignedIn, press, see } from './kit/walk';

test('a spoken greeting is answered, and the call is saved into a chat', async () => {
  await openSignedIn({ user: { callHears: ['Hello, can you hear me?'] } });

  await press('Live voice');
  await find('button', /is speaking\. Tap to interrupt$/);
  await find('button', /Open voice options$/);
  await press('End session');
  await press('Close live voice');
  await see(/What shall we do today\?/);
});
