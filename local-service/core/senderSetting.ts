import type { FastifyRequest } from 'fastify';
import type { Senders } from './senders';

/**
 * A setting that a test can change for its own user or lane (the name of its signed-out requests), without affecting
 * other tests.
 */
export function createSenderSetting<T>(senders: Senders, initial: T) {
  const values = new Map<string, T>();
  let forEverybody = initial;
  return {
    set(name: string, value: T) {
      if (name) values.set(name.toLowerCase(), value);
      else forEverybody = value;
    },
    get(request: FastifyRequest) {
      const name = senders.namesOf(request).find((candidate) => values.has(candidate));
      return (name !== undefined && values.get(name)) || forEverybody;
    },
  };
}
