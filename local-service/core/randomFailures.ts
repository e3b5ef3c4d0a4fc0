// Lets some of the app's requests fail, to test that it recovers. A seed and the name of the browser test (`journey`)
// decide which ones, so they are the same in every run.

import { createHash } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import type { Fault } from './faults';
import { readText } from './read';
import type { Service } from './service';

/** Of the requests that may fail, one in this many does. */
const RARITY = 8;
/** Of this many requests to the same address, only the first may fail, so that a retry succeeds. */
const REQUESTS_PER_FAILURE = 4;

const refusedToken = { expireToken: true };
const lostAnswer = { loseAnswer: true };
const unavailable = { status: 503, code: 'SERVICE_UNAVAILABLE', message: 'The weather is rough.' };

/**
 * Failures that the app should recover from by itself. Changes don't fail with 503, because it is up to the user to
 * repeat them.
 */
const failures = {
  read: [refusedToken, lostAnswer, unavailable],
  change: [refusedToken, lostAnswer],
};

export function createRandomFailures({ senders, onNewUser }: Service, seed: string) {
  /** By the name of the browser test. */
  const failedRequests = new Map<string, string[]>();
  const journeysByUser = new Map<string, string>();
  const requestCounts = new Map<string, number>();
  onNewUser(({ id }, options) => journeysByUser.set(id, readText(options.journey)));

  function failureFor(request: FastifyRequest): Partial<Fault> | undefined {
    // Only the app's own requests have this header, not the browser test's.
    if (!request.headers['sec-fetch-mode']) return undefined;
    const sender = senders.namesOf(request).find((name) => journeysByUser.has(name));
    if (!sender) return undefined;

    // "/api/chats/3e05e363-…?limit=20" becomes "/api/chats/ID".
    const address = request.url.replace(/\?.*/, '').replace(/[\da-f-]{36}/g, 'ID');
    const key = `${sender} ${request.method} ${address}`;
    const count = requestCounts.get(key) ?? 0;
    requestCounts.set(key, count + 1);
    if (count % REQUESTS_PER_FAILURE > 0) return undefined;

    const journey = journeysByUser.get(sender) ?? '';
    const digest = createHash('sha256')
      .update([seed, journey, request.method, address, count].join('\n'))
      .digest();
    if (digest.readUInt32BE(0) % RARITY > 0) return undefined;
    const choice = failures[request.method === 'GET' ? 'read' : 'change'];
    const failure = choice[digest.readUInt32BE(4) % choice.length];
    const line = `${request.method} ${address}: ${Object.keys(failure ?? {})[0]}`;
    failedRequests.set(journey, [...(failedRequests.get(journey) ?? []), line]);
    return failure;
  }

  return { failureFor, failedRequestsOf: (journey: string) => failedRequests.get(journey) ?? [] };
}
