import { callApi } from '@/services/callApi';
import { authBrowser } from '@/services/device/pages/authBrowser';
import type { AuthWindow } from '@/services/device/pages/authBrowser.types';
import { makeOnce } from '@/services/makeOnce';
import { apiPath, isSecureAddress } from '@/services/requests';
import { parseUrl } from '@/services/urls';

export type CalendarProvider = 'google' | 'microsoft';

/** Returns the provider's page, and a token that later proves that this app has started the authorization. */
export async function initiateCalendarConnect(provider: CalendarProvider = 'google') {
  // Android sends "ios-app" too.
  const query = { source: 'ios-app', oauth_flow: 'proof-v1' };
  const { url, completionToken } = await callApi(apiPath`calendar/auth/${provider}`, { query });
  if (!completionToken) throw new Error('Calendar connection requires an updated server');

  const page = parseUrl(url);
  const state = page?.searchParams.get('state');
  const isToken = typeof completionToken === 'string' && /^[0-9a-f]{64}$/.test(completionToken);
  if (!isToken || !isSecureAddress(url) || !state) throw new Error('Invalid calendar authorization response');
  return { url: String(url), state, completionToken };
}

export const completeCalendarConnect = (
  provider: CalendarProvider,
  body: { code: string; state: string; completionToken: string },
) =>
  makeOnce<unknown>(
    `calendar ${body.state}`,
    () => callApi(apiPath`calendar/auth/${provider}/callback`, { body }),
    // The code works only once, so a retry checks whether the calendar is linked.
    async () => (await callApi(apiPath`calendar/connection`)).connection ?? undefined,
  );

/** Browsers can't link a calendar, because the authorization ends with a link to the app. */
export const canLinkCalendar = authBrowser.redirectIsAppLink;

const isLinkToThisApp = ({ protocol, host }: URL) => protocol === 'marrowtide:' && host === 'meetings';

/** Call this directly in the press handler. */
export const openAuthorizationWindow = () => authBrowser.open('marrowtide://');

/** Opens the provider's page, and sends the service the code that the provider returns. */
export async function connectCalendar(provider: CalendarProvider, window: AuthWindow) {
  try {
    const { url, state, completionToken } = await initiateCalendarConnect(provider);
    const result = await window.visit(url);
    if (result.type !== 'success') throw new Error('OAuth session was cancelled');

    const link = parseUrl(result.url);
    const returned = link && isLinkToThisApp(link) ? link.searchParams : null;
    const code = returned?.get('calendar_code');
    if (
      !code ||
      returned?.get('calendar_provider') !== provider ||
      returned.get('calendar_state') !== state
    ) {
      throw new Error('Calendar authorization did not match this session');
    }
    await completeCalendarConnect(provider, { code, state, completionToken });
  } finally {
    window.close();
  }
}
