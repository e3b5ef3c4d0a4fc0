import { pipeline } from 'node:stream/promises';
import type { FastifyReply } from 'fastify';

/** Answers with server-sent events, or other pieces of text, as they come. When they fail, the connection breaks. */
export async function sendEvents(
  reply: FastifyReply,
  events: AsyncIterable<string>,
  type = 'text/event-stream',
) {
  reply.headers({ 'content-type': type, 'x-content-type-options': 'nosniff', 'cache-control': 'no-cache' });
  for (const [name, value] of Object.entries(reply.getHeaders())) {
    if (value !== undefined) reply.raw.setHeader(name, value);
  }
  reply.hijack();
  reply.raw.flushHeaders();
  // Whoever goes away just misses the rest.
  await pipeline(events, reply.raw).catch(() => {});
}
