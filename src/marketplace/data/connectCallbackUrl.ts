import { withQuery } from '@/services/requests';
import { settings } from '@/services/settings';

const PATH = '/auth/composio/callback';

/** Opens this app again after a sign-in to an app such as Gmail. */
export const RETURN_LINK = 'marrowtide://auth/composio/callback';

const LOCAL_HOST = /^(?:(?:localhost|127\.0\.0\.1|0\.0\.0\.0)$|10\.|192\.168\.|172\.(?:1[6-9]|2\d|3[01])\.)/;

/** Returns the public address of the service's site. */
export function publicOrigin(appOrigin: string) {
  try {
    if (!LOCAL_HOST.test(new URL(appOrigin).hostname.toLowerCase())) return appOrigin;
  } catch {}
  return settings.productionWebOrigin;
}

/** The page that opens after the sign-in. The provider accepts no address in a private network. */
export const connectCallbackUrl = (appOrigin: string, deeplink?: string) =>
  withQuery(publicOrigin(appOrigin).replace(/\/+$/, '') + PATH, { source: 'ios-app', mobile: 1, deeplink });
