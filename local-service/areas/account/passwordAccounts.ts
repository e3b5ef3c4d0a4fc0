// Simulates signing up with a password, confirming the address, and resetting the password. No mails are sent: tests
// read their links from `/local/mails`.

import { randomBytes } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import type { Account } from '../../core/accounts';
import { html, page } from '../../core/page';
import { requireStrongPassword } from '../../core/passwords';
import { readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { now } from '../../core/time';
import { findOrganisation } from './organisations';

/** Users who sign up with a password belong to this region. */
const REGION = 'sg';

/**
 * Signing up creates an unconfirmed account and mails a link with a token, and opening that link
 * confirms the address. A forgotten password takes a similar path, but its link leads to a form.
 * The tokens are kept only in memory, so links stop working when the service restarts.
 */
const passwordAccounts: Area = (app, service) => {
  const { accounts, mails } = service;
  /** By the token in each emailed link, which works once. */
  const accountsByToken = new Map<string, Account>();

  const sendLink = (
    request: FastifyRequest,
    account: Account,
    path: string,
    subject: string,
    text: string,
  ) => {
    // Gives 22 characters that need no escaping in a URL.
    const token = randomBytes(16).toString('base64url');
    accountsByToken.set(token, account);
    const link = `${request.protocol}://${request.host}/account/${path}?token=${token}`;
    mails.send({ to: account.email, subject, text, link });
  };
  const sendConfirmation = (request: FastifyRequest, account: Account) =>
    sendLink(request, account, 'confirm', 'Confirm your address', 'Open this link to finish signing up.');

  /** Returns providers such as "google", if the user has no password. */
  const socialProviders = (account?: Account) =>
    account?.providers.includes('email') ? [] : (account?.providers ?? []);

  app.post('/api/auth/password/signup', async (request) => {
    const body = readFields(request.body);
    const email = readText(body.email).trim().toLowerCase();
    const password = readText(body.password);
    // Only builds the error. The callers throw it themselves, so TypeScript knows that the code
    // after it isn't reached.
    const refuse = (status: number, code: string, message: string, extra = {}) =>
      new ServiceError(status, code, message, { ok: false, ...extra });

    // Needs a dot in the domain: “maya@marrowtide” is refused.
    if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email)) throw refuse(400, 'invalid_email', 'This is no address');
    // An address with a tag, such as "maya+news@marrowtide.test".
    if (/^[^@]+\+/.test(email))
      throw refuse(400, 'email_alias_not_allowed', 'Use the address without its tag');
    if (findOrganisation(email))
      throw refuse(403, 'sso_required', 'Your organisation requires single sign-on');

    const existing = accounts.findByEmail(REGION, email);
    const providers = socialProviders(existing);
    // Comes before the check for a confirmed account. Otherwise a user who signed up with Google,
    // say, would only hear that the address is taken, and not how to sign in.
    if (providers.length > 0) throw refuse(409, 'social_account', 'Sign in as before', { providers });
    if (existing?.confirmedAt) throw refuse(409, 'user_already_exists', 'This address has an account');
    // Checked before anything is stored, so a weak password neither creates an account nor
    // replaces the password of an unconfirmed one.
    requireStrongPassword(password);

    // Until the address is confirmed, the latest password counts.
    if (existing) accounts.setPassword(existing, password);
    // Consent and onboarding are left open, so that the user goes through both after signing in.
    // An unconfirmed account is used again, and just gets another link.
    const account =
      existing ??
      service.createUser({ email, password, confirmed: false, consent: false, onboarding: 'needed' });
    sendConfirmation(request, account);
    return { ok: true, status: 'confirmation_sent' };
  });

  // This and the next route hide whether an address has an account.
  app.post('/api/auth/password/resend', async (request) => {
    const account = accounts.findByEmail(REGION, readText(readFields(request.body).email));
    if (account && !account.confirmedAt) sendConfirmation(request, account);
    return { ok: true, status: 'sent' };
  });
  app.post('/api/auth/password/forgot', async (request) => {
    const account = accounts.findByEmail(REGION, readText(readFields(request.body).email));
    // Accounts without a password or a confirmed address get a link too. Saving the new password
    // then completes both.
    if (account) {
      sendLink(
        request,
        account,
        'password',
        'Choose a new password',
        'Open this link to choose a new password.',
      );
    }
    return { ok: true, status: 'sent' };
  });

  app.post('/api/auth/password/account-hint', async (request) => ({
    providers: socialProviders(accounts.findByEmail(REGION, readText(readFields(request.body).email))),
  }));

  const usedLinkPage = page('This link has been used', html`<p>Ask for a new one in the app.</p>`);

  app.get<{ Querystring: { token?: string } }>('/account/confirm', async (request, reply) => {
    const token = request.query.token ?? '';
    const account = accountsByToken.get(token);
    // Used up at the first opening, so opening the link again shows the page for used links.
    accountsByToken.delete(token);
    // Keeps the earlier time if the address was already confirmed.
    if (account) account.confirmedAt ??= now();
    const done = page('Your address is confirmed', html`<p><a href="/login">Sign in to Marrowtide</a></p>`);
    return reply.type('text/html').send(account ? done : usedLinkPage);
  });

  // Only looks the token up, so the form can be reloaded before it is sent. The form has no
  // `action`, so the browser posts it to the same URL, with the token still in the query.
  app.get<{ Querystring: { token?: string } }>('/account/password', async (request, reply) =>
    reply.type('text/html').send(
      accountsByToken.has(request.query.token ?? '')
        ? page(
            'Choose a new password',
            html`<form method="post">
  <label>New password <input name="password" type="password" autocomplete="new-password" required></label>
  <button>Save</button>
</form>`,
          )
        : usedLinkPage,
    ),
  );

  // Fastify itself parses only JSON and plain text, and would answer the form below with status
  // 415. This turns `password=a+b` into `{ password: 'a b' }`.
  app.addContentTypeParser(
    'application/x-www-form-urlencoded',
    { parseAs: 'string' },
    async (_request: FastifyRequest, body: string) => Object.fromEntries(new URLSearchParams(body)),
  );
  app.post<{ Querystring: { token?: string } }>('/account/password', async (request, reply) => {
    const token = request.query.token ?? '';
    const account = accountsByToken.get(token);
    if (!account) return reply.type('text/html').send(usedLinkPage);
    const password = readText(readFields(request.body).password);
    // Must come before the token is deleted, so that the link still works after a password was
    // refused as too weak.
    requireStrongPassword(password);
    accountsByToken.delete(token);
    accounts.setPassword(account, password);
    // Whoever opened the link received the mail, which confirms the address as well.
    account.confirmedAt ??= now();
    const done = page('Your password is changed', html`<p><a href="/login">Sign in to Marrowtide</a></p>`);
    return reply.type('text/html').send(done);
  });
};

export default passwordAccounts;
