import { parseUrl } from '@/services/urls';

/** A provider, such as Google, redirects back to the app with these parameters. */
export type AuthCallbackParams = Partial<Record<string, string>>;

/** A redirect with any of these parameters ends a sign-in. */
const RESULT_PARAMS = ['access_token', 'refresh_token', 'code', 'error', 'error_description', 'errorCode'];

/** Returns null unless the link is a redirect to `redirectUrl` that ends a sign-in. */
export function getAuthCallbackParams(url: string, redirectUrl: string): AuthCallbackParams | null {
  const link = parseUrl(url);
  const target = parseUrl(redirectUrl);
  if (!link || !target) return null;
  const isRedirect =
    link.protocol === target.protocol &&
    link.host === target.host &&
    link.pathname === target.pathname &&
    !link.username &&
    !link.password;
  if (!isRedirect) return null;

  const params = Object.fromEntries([...link.searchParams, ...new URLSearchParams(link.hash.slice(1))]);
  return RESULT_PARAMS.some((name) => Object.hasOwn(params, name)) ? params : null;
}

/** Each redirect may arrive twice, as the browser window's result and as a link, but runs the task once. */
export function createAuthCallbackProcessor<Result>() {
  let latest: { url: string; outcome: Promise<Result> } | undefined;

  const run = (url: string, task: () => Promise<Result>) => {
    if (latest?.url !== url) latest = { url, outcome: Promise.resolve().then(task) };
    return latest.outcome;
  };
  return Object.assign(run, {
    reset() {
      latest = undefined;
    },
  });
}
