import type { FastifyInstance, FastifyRequest } from 'fastify';
import { ServiceError } from './ServiceError';

declare module 'fastify' {
  interface FastifyContextConfig {
    /**
     * Accepts requests that have a JSON content type and no body. Other routes of the app's own API refuse them, as
     * strict servers do.
     */
    allowsEmptyJson?: true;
  }
}

/** Options for a route. */
export const allowsEmptyJson = { config: { allowsEmptyJson: true } } as const;

/**
 * Parses JSON into its value and a multipart form into a `FormData`. Any other body becomes a `Buffer`, except plain
 * text, which becomes a string.
 */
export function addBodyParsers(app: FastifyInstance) {
  app.addContentTypeParser(
    'application/json',
    { parseAs: 'string' },
    async ({ url, routeOptions }: FastifyRequest, body: string) => {
      // The Supabase client ("/backend/") sends a JSON content type even without a body.
      if (!body && (url.startsWith('/backend/') || routeOptions.config.allowsEmptyJson)) return undefined;
      try {
        return JSON.parse(body);
      } catch {
        throw new ServiceError(400, 'bad_json', 'The body is not JSON');
      }
    },
  );

  app.addContentTypeParser(
    'multipart/form-data',
    { parseAs: 'buffer' },
    async ({ headers }: FastifyRequest, body: Buffer) =>
      new Response(new Uint8Array(body), { headers: { 'content-type': headers['content-type'] ?? '' } })
        .formData()
        .catch(() => {
          throw new ServiceError(400, 'bad_form', 'The body is not a form');
        }),
  );

  app.addContentTypeParser(
    '*',
    { parseAs: 'buffer' },
    async (_request: FastifyRequest, body: Buffer) => body,
  );
}

export async function readSentFile({ body }: FastifyRequest, field = 'file') {
  const sent = body instanceof FormData ? body.get(field) : null;
  if (!(sent instanceof File)) throw new ServiceError(400, 'INVALID_FILE', 'There is no file');
  return { name: sent.name, mimeType: sent.type, bytes: Buffer.from(await sent.arrayBuffer()) };
}

export function readSentText({ body }: FastifyRequest, field: string, otherwise = '') {
  const sent = body instanceof FormData ? body.get(field) : null;
  return typeof sent === 'string' ? sent : otherwise;
}
