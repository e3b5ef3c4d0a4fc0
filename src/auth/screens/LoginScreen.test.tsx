/*
 * Runs the login screen in a router with the app's providers and checks when it leaves for the
 * next screen, when it stays, and what its form remembers. Users are created on a local server and
 * signed in through the real client; only the search for the next route is replaced, so a test can
 * delay it or let it fail. Each test begins signed out in the region 'sg'.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { LocalizationProvider } from '@/i18n/LocalizationProvider';
import { QueryProvider } from '@/services/QueryProvider';
import { AuthProvider } from '@/services/session/AuthProvider';
import { setActiveRegion, supabase } from '@/services/session/supabase';
import { settings } from '@/services/settings';
import { ThemeProvider } from '@/theme/ThemeProvider';
import { LoginScreen } from './LoginScreen';

/**
 * Jest moves `jest.mock` above the imports and lets its factory use outer variables only if their
 * names start with "mock". The inner arrow function reads `mockLanding` when it is called, by
 * which time the variable has its value.
 */
const mockLanding = jest.fn<Promise<string>, []>();
jest.mock('../stores/setup', () => ({ findSetupRoute: () => mockLanding() }));

/** Lets `findSetupRoute` wait until the returned function is called. */
function delayLanding() {
  // Replaced as soon as the promise is created, since its executor runs at once. Every call of the
  // mock gets this same promise, so one release answers them all.
  let release = () => {};
  mockLanding.mockReturnValue(
    new Promise((resolve) => {
      release = () => resolve('/(tabs)');
    }),
  );
  return () => release();
}

/**
 * The server answers with the credentials of the new user, which go straight to the client. `act`
 * lets React process the new session before the test goes on.
 */
async function signIn(options: object = {}) {
  const response = await fetch(`${settings.webOrigin}/local/users`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(options),
  });
  await act(async () => void (await supabase.auth.signInWithPassword(await response.json())));
}

async function openLogin() {
  renderRouter(
    {
      // The names in parentheses are route groups and don't appear in the address, so '/login'
      // opens '(auth)/login'.
      _layout: () => (
        <QueryProvider>
          <AuthProvider beforeSignOut={async () => {}}>
            <ThemeProvider>
              <LocalizationProvider>
                <Stack />
              </LocalizationProvider>
            </ThemeProvider>
          </AuthProvider>
        </QueryProvider>
      ),
      '(tabs)/index': () => <Text>home</Text>,
      '(auth)/login': LoginScreen,
    },
    { initialUrl: '/login' },
  );
  // `renderRouter` has just switched to fake timers, under which the real requests and waits of
  // these tests could hang.
  jest.useRealTimers();
}

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const openCard = async () => {
  fireEvent.press(await screen.findByRole('button', { name: /^Get started/ }));
  await screen.findByRole('button', { name: 'Continue with Google' });
};

beforeEach(async () => {
  // The router's test library sets up fake timers.
  jest.useRealTimers();
  // The reset also clears the recorded calls, so `toHaveBeenCalled` can't be satisfied by an
  // earlier test.
  mockLanding.mockReset().mockResolvedValue('/(tabs)');
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  await setActiveRegion('sg');
  await supabase.auth.signOut();
});

test('signed-in users leave the login screen', async () => {
  await signIn();
  await openLogin();
  await screen.findByText('home');
});

test('if the next screen can’t be determined, the user goes to the chat', async () => {
  mockLanding.mockRejectedValue(new Error('broken'));
  await signIn();
  await openLogin();
  await screen.findByText('home');
});

test('an error stays visible although there is a session', async () => {
  await openLogin();
  await openCard();
  press('Continue with email');
  press('Sign in');
  expect(screen.getByRole('alert')).toHaveTextContent('Enter your email address.');

  // Holds back the next route, so the screen can be examined with a session but before it leaves.
  // `getByRole` throws if the alert has given way to the spinner.
  const release = delayLanding();
  await signIn();
  screen.getByRole('alert');
  await act(async () => release());
  await screen.findByText('home');
});

test('a result for one region is ignored after a switch to another', async () => {
  const release = delayLanding();
  await signIn();
  await openLogin();
  // The search must be under way before the region changes; otherwise there would be no outdated
  // result to ignore.
  await waitFor(() => expect(mockLanding).toHaveBeenCalled());
  await act(async () => {
    await setActiveRegion('in');
    release();
  });
  await screen.findByRole('button', { name: /^Get started/ });

  // The ignored result must not block a later sign-in in the new region.
  mockLanding.mockReset().mockResolvedValue('/(tabs)');
  await signIn({ region: 'in' });
  await screen.findByText('home');
});

test('the card keeps the email address when the form changes, but not the password', async () => {
  await openLogin();
  await openCard();
  press('Continue with email');
  expect(screen.queryByRole('button', { name: 'Continue with Google' })).toBeNull();
  fireEvent.changeText(screen.getByLabelText('Email'), 'maya@example.test');
  fireEvent.changeText(screen.getByLabelText('Password'), 'tidepool');
  press('Sign up');
  expect(screen.getByLabelText('Email')).toHaveProp('value', 'maya@example.test');
  expect(screen.getByLabelText('Password')).toHaveProp('value', '');

  press('All sign-in options');
  press('Use your organization’s single sign-on (SSO)');
  // Spaces alone count as no address.
  fireEvent.changeText(screen.getByLabelText('Work email'), '  ');
  expect(screen.getByRole('button', { name: 'Continue with single sign-on' })).toBeDisabled();
});
