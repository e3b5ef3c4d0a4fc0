import { fill, find, openSignedIn, press, see } from './kit/walk';

test('a new user begins by voice, goes on by typing, and opens the workspace made for them', async () => {
  await openSignedIn({ at: '/onboarding', user: { onboarding: 'needed', consent: false, callHears: [] } });
  await press('Continue');
  await press('Start voice conversation');
  await press('Mute microphone');
  await find('button', 'Unmute microphone');
  await press('Back');

  await press('Continue');
  await press('Start typing');
  await fill('Type your reply…', 'My notes are in Notion');
  await press('Send');
  await find('button', 'Connect Notion');
  await fill('Type your reply…', 'Yes');
  await press('Send');
  await see('Weekly update');
  await press('Add a source: My work');
  await press('Open Marrowtide');
  await find('button', 'Accept AI processing and continue');
});
