/*
 * Takes a new user from a link through sign-in and consent to a first message, and then to the app
 * in Hindi. The link arrives before there is a session, so the app has to keep it until consent is
 * given.
 */
import { act } from '@testing-library/react-native';
import { formatLocaleRelativeValue } from '@/i18n/format';
import { redirectLink } from '@/shell/launch/redirectLink';
import { prepareService } from '@/testing/testUser';
import { say } from './kit/composer';
import { openSettings } from './kit/settings';
import { fill, find, openApp, press, see } from './kit/walk';

test('a new user opens a link, signs in, gives consent, returns from the link’s screen, sends a message, and changes the language to Hindi', async () => {
  const { email, password } = await prepareService('/local/users', { consent: false, pace: 0 });
  openApp();
  await find('button', /^Get started/);
  // Three slashes leave the host empty, so the path is /notifications. Its screen, the inbox, is
  // expected only after consent.
  act(() => void redirectLink({ path: 'marrowtide:///notifications', initial: false }));
  await press(/^Get started/);
  await press('Continue with email');
  await fill('Email', email);
  await fill('Password', password);
  await press('Sign in');
  await press('Accept AI processing and continue');
  await see('Inbox');
  await press('Go back');
  await say('Explain the tides');
  await see(/back before lunch/);

  await openSettings();
  await press(/^Language/);
  await press('हिन्दी, Hindi', 'radio');
  await openSettings();
  await find('button', /साइन आउट|लॉग आउट/);
  // Also checks the formatter directly: minus two hours has to read as two hours ago in Hindi.
  expect(formatLocaleRelativeValue('hi-IN', -2, 'hour')).toBe('2 घंटे पहले');
});
