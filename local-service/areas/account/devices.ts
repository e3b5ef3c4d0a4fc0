// Simulates the limit on an account's signed-in devices.

import type { Account, Session } from '../../core/accounts';
import { readFields, readNumber, readText, readTexts } from '../../core/read';
import type { Area } from '../../core/service';
import { now } from '../../core/time';

type Device = {
  /** A device that signs in again counts as a new one. */
  session: Session;
  name: string;
  kind: string;
  last_seen_at: string;
  /**
   * A revoked device keeps its entry, so that its next request can be told why it isn't allowed.
   */
  state: 'admitted' | 'revoked';
};

/** High, because tests and developers seldom sign out. */
const DEFAULT_LIMIT = 100;

const devices: Area = (app, service) => {
  const { accounts, senders } = service;
  const devicesBySession = new Map<string, Device>();
  const limits = new Map<string, number>();

  service.docs.describeTestUserOption(
    'devices: {limit, others: ["Pixel 9"]}',
    'how many devices can be signed in, and the names of those that already are',
  );
  service.onNewUser((account, options) => {
    const { limit, others } = readFields(options.devices);
    limits.set(account.id, readNumber(limit, DEFAULT_LIMIT));
    // These devices skip the limit check but count towards it: with a limit of 1 and one name
    // here, the next phone is blocked. `admit` is defined further down, so this callback mustn't
    // run before the area is set up.
    for (const name of readTexts(others)) admit(accounts.startSession(account), name, 'mobile');
  });

  const admit = (session: Session, name: string, kind: string) =>
    devicesBySession.set(session.id, { session, name, kind, last_seen_at: now(), state: 'admitted' });

  // Leaves out devices whose session has ended, so signing out frees a place although the entry
  // stays in the map.
  const signedInDevices = (account: Account) =>
    [...devicesBySession.values()].filter(
      ({ session, state }) =>
        session.account === account && state === 'admitted' && accounts.hasSession(session.id),
    );

  app.post('/backend/:region/rest/v1/rpc/manage_device_session', async (request) => {
    const session = await senders.requireSession(request);
    const { account } = session;
    // The parameters of a database function begin with "p_".
    const { p_action: action, p_kind, p_name, p_target } = readFields(request.body);
    const name = readText(p_name, 'Unknown device');
    const kind = readText(p_kind, 'web');

    const limit = limits.get(account.id) ?? DEFAULT_LIMIT;
    // Desktop devices are neither limited nor counted. With a limit of 1, a desktop and a phone,
    // another phone is blocked but another desktop isn't. This is a function because admitting or
    // revoking changes the result during a request.
    const isFull = () =>
      kind !== 'desktop' && signedInDevices(account).filter((one) => one.kind !== 'desktop').length >= limit;

    if (action === 'revoke') {
      const target = devicesBySession.get(readText(p_target));
      // An unknown id, or one of another account, is ignored without an error.
      if (target?.session.account === account) target.state = 'revoked';
    }
    const device = devicesBySession.get(session.id);
    // Only a session without an entry can be admitted, so a revoked one stays revoked until the
    // user signs in again.
    if (action === 'admit' && !device && !isFull()) admit(session, name, kind);
    if (device) Object.assign(device, { name, kind, last_seen_at: now() });

    // Looked up again, because `device` was read before `admit` may have added the entry.
    const state = devicesBySession.get(session.id)?.state;
    // Only sent if the device isn't allowed.
    const code =
      state === 'revoked'
        ? 'DEVICE_SESSION_REVOKED'
        : isFull()
          ? 'DEVICE_LIMIT_REACHED'
          : 'DEVICE_SESSION_REQUIRED';
    return {
      allowed: state === 'admitted',
      ...(state !== 'admitted' && { code }),
      limits: { total: limit, web: limit },
      exempt: false,
      devices: signedInDevices(account).map((one) => ({
        id: one.session.id,
        name: one.name,
        kind: one.kind,
        last_seen_at: one.last_seen_at,
        current: one.session === session,
      })),
    };
  });
};

export default devices;
