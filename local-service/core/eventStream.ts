import { pipeline } from 'node:stream/promises';
import type { FastifyReply } from 'fastify';

/**
 * Streams server-sent events, or other text, as soon as they are available. If `events` throws, the connection breaks.
 */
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
  // This also fails when the client closes the connection, which isn't an error.
  await pipeline(events, reply.raw).catch(() => {});
}
