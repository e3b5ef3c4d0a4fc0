// The local service simulates the hosted one. Its areas, such as chats and meetings, share what is in this file.

import type { FastifyInstance } from 'fastify';
import { type Account, createAccounts, REGIONS } from './accounts';
import { createDocs } from './docs';
import { createMails } from './mails';
import { createMemory } from './memory';
import { type Fields, readFields, readNumber, readText, readTexts } from './read';
import { createRealtime } from './realtime';
import { createSenders } from './senders';
import { createTables } from './tables';
import { now } from './time';

/**
 * One area of the local service, with its routes, tables and sample data. To add an area, create a file in `areas/`
 * that exports it by default.
 */
export type Area = (app: FastifyInstance, service: Service) => void;

export type Service = ReturnType<typeof createService>;

/** What a test can choose when it creates a user, such as `{ workspace: true }`. Each area reads its own options. */
export type UserOptions = Fields;

type Listener = (account: Account) => void;

export function createService(print: (line: string) => void) {
  const accounts = createAccounts();
  const memory = createMemory();
  const tables = createTables(memory);
  const newUserListeners: ((account: Account, options: UserOptions) => void)[] = [];
  const sampleDataListeners = { first: [] as Listener[], last: [] as Listener[] };
  const deletionListeners: Listener[] = [];

  return {
    accounts,
    memory,
    tables,
    senders: createSenders(accounts),
    realtime: createRealtime(accounts, tables),
    mails: createMails(print),
    docs: createDocs(),

    /** Lets an area create what the options of a new user ask for. */
    onNewUser: (listener: (account: Account, options: UserOptions) => void) =>
      newUserListeners.push(listener),

    /**
     * Adds sample data for users with the option `workspace`, after all `onNewUser` listeners. Use "last" for data that
     * refers to the samples of other areas.
     */
    addSampleData: (addSamples: Listener, order: keyof typeof sampleDataListeners = 'first') =>
      sampleDataListeners[order].push(addSamples),

    /** Lets an area delete what a deleted user had outside of the tables. */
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
      if (options.workspace === true)
        for (const addSamples of [...sampleDataListeners.first, ...sampleDataListeners.last])
          addSamples(account);
      return account;
    },
  };
}

/**
 * Creates a value, such as a table, at the first call for a service, and returns the same one to all further callers.
 */
export function oncePerService<T>(create: (service: Service) => T): (service: Service) => T {
  const entries = new WeakMap<Service, { value: T }>();
  return (service) => {
    const entry = entries.get(service) ?? { value: create(service) };
    entries.set(service, entry);
    return entry.value;
  };
}
