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
 * One area of the service: its tables, its routes, and what a new user has of it. A file in `areas/`
 * with an area as its default export is all there is to add: the service finds it. A remote procedure is a route too:
 * `app.post('/backend/:region/rest/v1/rpc/NAME', …)`.
 */
export type Area = (app: FastifyInstance, service: Service) => void;

export type Service = ReturnType<typeof createService>;

/** What a user may be made with. Each area reads its own members. */
export type UserOptions = Fields;

type Listener = (account: Account) => void;

/** What all areas share. Everything lives in memory and ends with the service. */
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

    /** An area gives each new user what the options ask for. */
    onNewUser: (listener: (account: Account, options: UserOptions) => void) =>
      newUserListeners.push(listener),

    /**
     * An area gives the ready account its contents, and each user who asks for `workspace`. By then they have
     * all that `onNewUser` gives, their profile and their chats too. What refers to other areas' contents goes "last".
     */
    seed: (fill: Listener, turn: keyof typeof seeds = 'first') => seeds[turn].push(fill),

    /** For what an area keeps of a user outside the tables. */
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

/** Something that each running service has once, such as a table that several areas use. */
export function perService<T>(create: (service: Service) => T): (service: Service) => T {
  const made = new WeakMap<Service, { value: T }>();
  return (service) => {
    const present = made.get(service) ?? { value: create(service) };
    made.set(service, present);
    return present.value;
  };
}
