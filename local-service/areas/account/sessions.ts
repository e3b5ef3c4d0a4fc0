// Simulates the routes of Supabase Auth for sessions and for the signed-in user.

import { createHash } from 'node:crypto';
import { describeAccount } from '../../core/accounts';
import { requireStrongPassword } from '../../core/passwords';
import { readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import { requireRegion } from '../../core/senders';
import type { Area } from '../../core/service';
import { signInCodes } from './providers';

const sessions: Area = (app, service) => {
  const { accounts, senders } = service;
  const codes = signInCodes(service);

  // One route serves three ways to get tokens, chosen by grant_type in the query. A password and a
  // code start a new session, while a refresh token continues one.
  app.post<{ Querystring: { grant_type?: string } }>('/backend/:region/auth/v1/token', async (request) => {
    const region = requireRegion(request);
    const body = readFields(request.body);

    switch (request.query.grant_type) {
      case 'password': {
        const account = accounts.findByEmail(region, readText(body.email));
        // An unknown address and a wrong password give the same answer, so the answer doesn't tell
        // whether an account exists.
        if (!account || !accounts.hasPassword(account, readText(body.password))) {
          throw new ServiceError(400, 'invalid_credentials', 'Invalid login credentials');
        }
        // Comes after the password check, so only someone with the right password learns that the
        // address is unconfirmed.
        if (!account.confirmedAt) throw new ServiceError(400, 'email_not_confirmed', 'Email not confirmed');
        return accounts.issueTokens(accounts.startSession(account));
      }
      case 'refresh_token':
        return accounts.refresh(region, readText(body.refresh_token));
      case 'pkce': {
        const code = codes.get(readText(body.auth_code));
        // Removed before the checks, so a code works once at most. An attempt with a wrong
        // verifier uses it up as well.
        codes.delete(readText(body.auth_code));
        // Only the app that began the sign-in knows the verifier, whose hash is the challenge.
        const challenge = createHash('sha256').update(readText(body.code_verifier)).digest('base64url');
        // A code that is unknown or already used has no account, so it fails this comparison just
        // like a code from another region.
        if (code?.account.region !== region) {
          throw new ServiceError(
            404,
            'flow_state_not_found',
            'invalid flow state, no valid flow state found',
          );
        }
        if (code.challenge !== challenge) {
          throw new ServiceError(400, 'bad_code_verifier', 'code challenge does not match');
        }
        return accounts.issueTokens(accounts.startSession(code.account));
      }
      // A request without a grant_type ends here too.
      default:
        throw new ServiceError(400, 'validation_failed', 'unsupported_grant_type');
    }
  });

  app.get('/backend/:region/auth/v1/user', async (request) =>
    describeAccount((await senders.requireSession(request)).account),
  );

  // The password and the metadata can be changed together or separately. The password checks throw
  // before anything is stored, so a refused password leaves the metadata unchanged too.
  app.put('/backend/:region/auth/v1/user', async (request) => {
    const { account } = await senders.requireSession(request);
    const { password, data } = readFields(request.body);
    if (typeof password === 'string') {
      if (accounts.hasPassword(account, password)) {
        throw new ServiceError(
          422,
          'same_password',
          'New password should be different from the old password.',
        );
      }
      // Has to come before setPassword, so that a weak password never replaces the current one.
      requireStrongPassword(password);
      accounts.setPassword(account, password);
    }
    // Merges only at the top level: fields missing from the request keep their values, and a
    // nested object is replaced as a whole.
    account.metadata = { ...account.metadata, ...readFields(data) };
    return describeAccount(account);
  });

  app.post<{ Querystring: { scope?: string } }>('/backend/:region/auth/v1/logout', async (request, reply) => {
    // Without a scope, the user is signed out on all devices.
    accounts.endSessions(await senders.requireSession(request), request.query.scope ?? 'global');
    return reply.code(204).send();
  });
};

export default sessions;
