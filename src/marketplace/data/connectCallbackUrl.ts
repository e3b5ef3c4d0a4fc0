import { withQuery } from '@/services/requests';
import { settings } from '@/services/settings';

const PATH = '/auth/composio/callback';

/** By which an app's page leads back to a phone. */
export const RETURN_LINK = 'marrowtide://auth/composio/callback';

const LOCAL_HOST = /^(?:(?:localhost|127\.0\.0\.1|0\.0\.0\.0)$|10\.|192\.168\.|172\.(?:1[6-9]|2\d|3[01])\.)/;

/** The service's site as others reach it. */
export function publicOrigin(appOrigin: string) {
  try {
    if (!LOCAL_HOST.test(new URL(appOrigin).hostname.toLowerCase())) return appOrigin;
  } catch {}
  return settings.productionWebOrigin;
}

/** The page of the service's site to which the provider sends the user. It accepts none on a private network. */
export const connectCallbackUrl = (appOrigin: string, deeplink?: string) =>
  withQuery(publicOrigin(appOrigin).replace(/\/+$/, '') + PATH, { source: 'ios-app', mobile: 1, deeplink });
