import type { FastifyInstance } from 'fastify';
import { type Account, createAccounts, REGIONS } from './accounts';
import { createGuide } from './guide';
import { createMails } from './mails';
import { createPast } from './past';
import { type Fields, readFields, readNumber, readText, readTexts } from './read';
import { createRealtime } from './realtime';
import { createSenders } from './senders';
import { createTables } from './tables';
import { now } from './time';

/**
 * One area of the service, with its tables, routes and sample data. To add an area, create a file in `areas/` that
 * exports it by default. A remote procedure is an ordinary route: `app.post('/backend/:region/rest/v1/rpc/NAME', …)`.
 */
export type Area = (app: FastifyInstance, service: Service) => void;

export type Service = ReturnType<typeof createService>;

/** The options for creating a user. Each area reads its own. */
export type UserOptions = Fields;

type Listener = (account: Account) => void;

/** What all areas share. All data is in memory, and is lost when the service stops. */
export function createService(print: (line: string) => void) {
  const accounts = createAccounts();
  const past = createPast();
  const tables = createTables(past);
  const newUserListeners: ((account: Account, options: UserOptions) => void)[] = [];
  const seeds = { first: [] as Listener[], last: [] as Listener[] };
  const deletionListeners: Listener[] = [];

  return {
    accounts,
    past,
    tables,
    senders: createSenders(accounts),
    realtime: createRealtime(accounts, tables),
    mails: createMails(print),
    guide: createGuide(),

    /** Called for each new user, so that an area can create what the user's options ask for. */
    onNewUser: (listener: (account: Account, options: UserOptions) => void) =>
      newUserListeners.push(listener),

    /**
     * Adds an area's sample data to the ready account, and to users with the option `workspace`. This happens after
     * `onNewUser`, so the user's profile and chats exist. Data that refers to other areas' samples is added "last".
     */
    seed: (fill: Listener, turn: keyof typeof seeds = 'first') => seeds[turn].push(fill),

    /** For deleting what an area stores about a user outside of the tables. */
    onDeletedUser: (listener: Listener) => deletionListeners.push(listener),

    deleteUser(account: Account) {
      accounts.remove(account);
      tables.removeRowsOf(account.id);
      for (const listener of deletionListeners) listener(account);
    },

    createUser(options: UserOptions & { id?: string; email: string; password?: string }) {
      const providers = readTexts(options.providers);
      const account = accounts.create({
        id: options.id,
        email: options.email,
        password: options.password,
        region: REGIONS.find((region) => region === options.region) ?? 'sg',
        providers: providers.length > 0 ? providers : ['email'],
        confirmedAt: options.confirmed === false ? null : now(),
        metadata: {
          full_name: readText(options.name, options.email.split('@')[0]),
          ...readFields(options.metadata),
        },
        tokenLifetime: readNumber(options.tokenLifetime, 3600),
      });
      for (const listener of newUserListeners) listener(account, options);
      if (options.workspace === true) for (const fill of [...seeds.first, ...seeds.last]) fill(account);
      return account;
    },
  };
}

/** Creates a value once for each running service, such as a table that several areas use. */
export function perService<T>(create: (service: Service) => T): (service: Service) => T {
  const made = new WeakMap<Service, { value: T }>();
  return (service) => {
    const present = made.get(service) ?? { value: create(service) };
    made.set(service, present);
    return present.value;
  };
}
