import type { FastifyRequest } from 'fastify';
import type { Senders } from './senders';

/** A value that a test changes for its own user or lane alone, so that the tests beside it don't notice. */
export function createSenderSetting<T>(senders: Senders, initial: T) {
  const values = new Map<string, T>();
  let forEverybody = initial;
  return {
    set(name: string, value: T) {
      if (name) values.set(name.toLowerCase(), value);
      else forEverybody = value;
    },
    get(request: FastifyRequest) {
      const name = senders.names(request).find((candidate) => values.has(candidate));
      return (name !== undefined && values.get(name)) || forEverybody;
    },
  };
}
