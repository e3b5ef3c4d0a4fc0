// Simulates signing in with Google, Microsoft or an organisation. One page replaces all their sign-in pages.

import { randomBytes } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import type { Account, Region } from '../../core/accounts';
import { html, page } from '../../core/page';
import { readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import { requireRegion } from '../../core/senders';
import { type Area, oncePerService } from '../../core/service';
import { findOrganisation, organisations } from './organisations';

/** The app exchanges a code for a session. */
export const signInCodes = oncePerService(() => new Map<string, { account: Account; challenge: string }>());

/**
 * Titles the sign-in page when no organisation matches. A provider without an entry here is shown
 * under its raw name.
 */
const providerNames: Record<string, string> = { google: 'Google', azure: 'Microsoft' };

/**
 * The query of both authorize and callback. The form on the page repeats provider, redirect_to and
 * code_challenge as hidden inputs, so the callback gets them back without the service storing
 * anything in between.
 */
type SignIn = {
  /** The name of a provider, or the domain of an organisation. */
  provider?: string;
  redirect_to?: string;
  code_challenge?: string;
  email?: string;
  outcome?: string;
};

const providers: Area = (app, service) => {
  const { accounts } = service;
  // The pkce grant in sessions.ts looks up and removes the codes that the callback below puts in
  // this map.
  const codes = signInCodes(service);

  // The form's action is relative, so a page at /backend/in/auth/v1/authorize submits to
  // /backend/in/auth/v1/callback and the sign-in stays in its region.
  app.get<{ Querystring: SignIn }>('/backend/:region/auth/v1/authorize', async (request, reply) => {
    const { provider = 'google', code_challenge = '' } = request.query;
    const redirectTo = allowedAddress(request, request.query.redirect_to);
    const organisation = organisations.find(({ domain }) => domain === provider);
    const email = organisation ? `asha@${organisation.domain}` : 'maya@marrowtide.test';
    return reply.type('text/html').send(
      page(
        `Sign in with ${organisation?.name ?? providerNames[provider] ?? provider}`,
        html`<p>This page stands for the provider's own. Any address will do; a new one makes a new account.</p>
<form action="callback">
  <label>E-mail <input name="email" type="email" value="${email}" required></label>
  <input type="hidden" name="provider" value="${provider}">
  <input type="hidden" name="redirect_to" value="${redirectTo}">
  <input type="hidden" name="code_challenge" value="${code_challenge}">
  <button name="outcome" value="granted">Continue</button>
  <button name="outcome" value="denied" class="quiet" formnovalidate>Cancel</button>
</form>`,
      ),
    );
  });

  app.get<{ Querystring: SignIn }>('/backend/:region/auth/v1/callback', async (request, reply) => {
    // An empty challenge means a sign-in without PKCE, because authorize writes an empty hidden
    // input when the app sent none.
    const { provider = '', code_challenge: challenge = '', email = '', outcome } = request.query;
    // The address has come back through the browser as a query parameter, so it goes through the
    // same check again.
    const redirectTo = allowedAddress(request, request.query.redirect_to);
    // Setting the query or the hash replaces whatever the address already had there. Values become
    // text, as numbers can't go into URLSearchParams as they are.
    const redirectBack = (values: Record<string, unknown>) => {
      const url = new URL(redirectTo);
      const parameters = new URLSearchParams(
        Object.entries(values).map(([name, value]) => [name, String(value)]),
      );
      // With PKCE, the app expects the values in the query, and otherwise in the hash.
      if (challenge) url.search = `${parameters}`;
      else url.hash = `${parameters}`;
      return reply.redirect(url.href, 303);
    };

    // The Cancel button skips the browser's validation, so the address may be missing here. Any
    // outcome other than "granted" counts as a refusal.
    if (outcome !== 'granted' || !email.includes('@')) {
      return redirectBack({ error: 'access_denied', error_description: 'The user denied the request' });
    }
    const account = findOrCreate(requireRegion(request), email, provider);
    // With PKCE no session starts yet. It starts in the token route, once the app has sent the
    // verifier that fits this challenge.
    if (challenge) {
      // The 16 bytes become 22 characters of base64url, which need no escaping in a query.
      const code = randomBytes(16).toString('base64url');
      codes.set(code, { account, challenge });
      return redirectBack({ code });
    }
    // The user is left out because redirectBack makes a string of each value, which would reduce
    // an object to "[object Object]".
    const { user: _, ...tokens } = await accounts.issueTokens(accounts.startSession(account));
    return redirectBack(tokens);
  });

  app.post('/backend/:region/auth/v1/sso', async (request) => {
    const region = requireRegion(request);
    const body = readFields(request.body);
    const redirectTo = allowedAddress(request, readText(body.redirect_to));
    const organisation = findOrganisation(readText(body.domain));
    // An unknown domain gives undefined here, so it gets the same 404 as an organisation of
    // another region.
    if (organisation?.region !== region) {
      throw new ServiceError(404, 'sso_provider_not_found', 'No SSO provider assigned for this domain');
    }
    const parameters = new URLSearchParams({
      provider: organisation.domain,
      redirect_to: redirectTo,
      code_challenge: readText(body.code_challenge),
    });
    return { url: `${request.protocol}://${request.host}/backend/${region}/auth/v1/authorize?${parameters}` };
  });

  // The address identifies the account within a region. Someone who first used Google and now
  // comes with Microsoft keeps the account, whose providers become google and azure.
  function findOrCreate(region: Region, email: string, provider: string) {
    const account =
      accounts.findByEmail(region, email) ??
      service.createUser({ email, region, providers: [provider], consent: false, onboarding: 'needed' });
    if (!account.providers.includes(provider)) account.providers.push(provider);
    return account;
  }
};

/**
 * The session's tokens may only be sent to a link that opens the app, or to a page on this machine. As in Supabase, the
 * start page replaces any other address.
 */
function allowedAddress(request: FastifyRequest, address = '') {
  // An empty or relative address can't be parsed alone, so it ends up as the start page too.
  const url = URL.canParse(address) ? new URL(address) : undefined;
  const isOwn =
    url &&
    (['marrowtide:', 'exp:'].includes(url.protocol) ||
      (/^https?:$/.test(url.protocol) &&
        [request.hostname, 'localhost', '127.0.0.1'].includes(url.hostname)));
  return isOwn ? url.href : `${request.protocol}://${request.host}/`;
}

export default providers;
