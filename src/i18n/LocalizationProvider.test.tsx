/*
 * Tests the provider with a small screen that reads texts in four ways and records which languages
 * they were in. Changing the mocked account signs users in and out, and the tests compare the
 * recorded sequence, so a brief wrong or mixed language fails as well as a wrong final one. The
 * shown language outlasts a single test, so each one begins signed out and drops the older
 * records.
 */
import { act, render } from '@testing-library/react-native';
import { StrictMode, useLayoutEffect } from 'react';
import { I18nManager } from 'react-native';
import { parseApiErrorResponse } from '@/services/apiErrors';
import { createStore, useStore } from '@/services/createStore';
import { getRequestUiLocale } from '@/services/requests';
import { DataAround } from '@/testing/renderUi';
import { LocalizationProvider, type LocalizationState, useLocalization } from './LocalizationProvider';
import { getIosSurfaceLabelsCopy } from './surfaceLabels.copy';
import { currentIosUiText, defineUiTexts, useIosUiCopy } from './uiText';

type Account = { userId?: string; profile?: { id: string; preferred_language: string } };

/**
 * Jest lifts its mocks above the imports and lets their factories use outer variables only if the
 * names begin with "mock".
 */
const mockAccount = createStore<Account>({});
const mockUseAccount = () => useStore(mockAccount);
const settingsTexts = defineUiTexts('settingsTexts', ['Remove']);

jest.mock('@/services/user/profile', () => ({ useProfile: () => ({ data: mockUseAccount().profile }) }));

/**
 * The mocked subscription below replaces `report` with the provider's listener, so a test can
 * announce that the connection is back.
 */
const mockNetwork = { isOnline: true, report: () => {} };
jest.mock('@/services/device/network/reachability', () => ({
  subscribeReachability(report: () => void) {
    mockNetwork.report = report;
    return () => {};
  },
}));
jest.mock('./languages/bn', () => {
  // Thrown while the module is being loaded, as a failed download would be. A later import runs
  // this factory again, which lets the retry succeed.
  if (!mockNetwork.isOnline)
    throw Object.assign(new Error('The texts could not be fetched'), { name: 'AsyncRequireError' });
  return jest.requireActual('./languages/bn');
});

/** The language of each shown screen, or "en+hi" for a mixed one. */
const screens: string[] = [];
let localization: LocalizationState;

/**
 * Each text belongs to one language, so a shown text reveals where it came from.
 */
const LANGUAGES: Record<string, string> = {
  Cancel: 'en',
  Remove: 'en',
  Close: 'en',
  'रद्द करें': 'hi',
  हटाएँ: 'hi',
  'बंद करें': 'hi',
  'रद्द गर्नुहोस्': 'ne',
  हटाउनुहोस्: 'ne',
  'बन्द गर्नुहोस्': 'ne',
  'বাতিল করুন': 'bn',
  সরান: 'bn',
  'বন্ধ করুন': 'bn',
};

function Screen() {
  const state = useLocalization();
  const text = useIosUiCopy(settingsTexts);
  const texts = [
    state.t('actions.cancel'),
    text('Remove'),
    getIosSurfaceLabelsCopy(state.locale).common.close,
  ];
  // Has no dependency list, so it runs after each commit and `localization` is the latest state.
  // An English "Cancel" beside Hindi texts gives "en+hi". A repeated language isn't recorded twice
  // in a row.
  useLayoutEffect(() => {
    localization = state;
    const alert = currentIosUiText(settingsTexts, 'Remove');
    const screen = [...new Set([...texts, alert].map((shown) => LANGUAGES[shown]))].join('+');
    if (screen !== screens.at(-1)) screens.push(screen);
  });
  return null;
}

/**
 * Sets the user and the profile together, as if the profile had loaded at once.
 */
const signIn = (id: string, preferred_language: string) =>
  act(async () => mockAccount.set({ userId: id, profile: { id, preferred_language } }));
const signOut = () => act(async () => mockAccount.set({}));
const choose = (language: string) => act(async () => localization.setLocale(language));

function App() {
  const { userId } = mockUseAccount();
  return (
    <DataAround user={userId === undefined ? null : { id: userId }}>
      <LocalizationProvider>
        <Screen />
      </LocalizationProvider>
    </DataAround>
  );
}

beforeEach(async () => {
  mockAccount.set({});
  render(
    <StrictMode>
      <App />
    </StrictMode>,
  );
  // Lets the work started by the first render finish before the records are trimmed.
  await act(async () => {});
  // Keeps only the last entry, so "hi" followed by "en" leaves just "en".
  screens.splice(0, screens.length - 1);
});

// Languages that can't be shown, and an empty one, fall back to English. Urdu therefore keeps the
// left-to-right direction too.
test.each([
  ['hi', 'hi', 'hi-IN'],
  ['ne-NP', 'ne', 'ne-NP-u-nu-latn'],
  ['es', 'en', 'en'],
  ['ur', 'en', 'en'],
  ['', 'en', 'en'],
])('a profile in "%s" is shown in %s, formatted as %s', async (language, locale, intlLocale) => {
  await signIn('ana', language);
  expect(localization).toMatchObject({ locale, intlLocale, direction: 'ltr' });
  expect(screens.at(-1)).toBe(locale);
  expect(getRequestUiLocale()).toBe(locale);
});

test('a language chosen in the app applies at once to requests, texts and errors', async () => {
  await signIn('ana', 'hi');
  // Read inside the same callback as the switch, before React renders again, to prove that
  // requests don't wait for a render.
  let requestLocale = '';
  await act(async () => {
    localization.setLocale('ne');
    requestLocale = getRequestUiLocale();
  });

  expect(requestLocale).toBe('ne');
  expect(screens).toEqual(['en', 'hi', 'ne']);
  expect(parseApiErrorResponse({ status: 401 }).message).toContain('साइन इन गर्नुहोस्');

  // Spanish can't be shown yet, so the service mustn't use it either.
  await choose('es');
  expect([screens.at(-1), getRequestUiLocale()]).toEqual(['en', 'en']);
});

test('each user has their own language', async () => {
  await signIn('ana', 'en');
  await choose('ne');
  // This function still belongs to Ana's session, unlike `localization.setLocale`, which is
  // replaced at the next render.
  const { setLocale } = localization;

  await signOut();
  expect([screens.at(-1), getRequestUiLocale()]).toEqual(['en', 'en']);

  // Simulates a save that ends after its user has signed out.
  await act(async () => setLocale('hi'));
  await choose('hi');
  expect([screens.at(-1), getRequestUiLocale()]).toEqual(['en', 'en']);

  // Ben's profile isn't loaded yet, and Ana's is still in the cache.
  await act(async () => mockAccount.set({ userId: 'ben', profile: { id: 'ana', preferred_language: 'ne' } }));
  expect(screens.at(-1)).toBe('en');
  await signIn('ben', 'hi');
  // The exact list shows that Ben never saw Ana's Nepali, not even for one render.
  expect(screens).toEqual(['en', 'ne', 'en', 'hi']);
});

test('if texts can’t be fetched, the language stays until the connection returns', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  mockNetwork.isOnline = false;
  await signIn('ana', 'hi');
  // The wanted language is now Bengali, but the screen stays in Hindi, with one warning.
  await choose('bn'); // No other test may load Bengali, or loading it couldn't fail here.
  expect(screens.at(-1)).toBe('hi');
  expect(warn).toHaveBeenCalledTimes(1);

  mockNetwork.isOnline = true;
  await act(async () => mockNetwork.report());
  expect(screens).toEqual(['en', 'hi', 'bn']);
  expect(localization.intlLocale).toBe('bn-BD');
  warn.mockRestore();
});

test('the layout direction is set once the profile is known', async () => {
  const forceRTL = jest.spyOn(I18nManager, 'forceRTL');
  // A user without a profile: the language is still unknown, so the direction must not be touched.
  await act(async () => mockAccount.set({ userId: 'ana' }));
  expect(forceRTL).not.toHaveBeenCalled();
  await signIn('ana', 'hi');
  expect(forceRTL).toHaveBeenCalledWith(false);
});

test('a screen outside the provider throws', () => {
  // React also logs an error thrown during rendering, which would clutter the test output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => render(<Screen />)).toThrow('useLocalization must be used within LocalizationProvider');
});
