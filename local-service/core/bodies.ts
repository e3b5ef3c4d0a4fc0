import type { FastifyInstance, FastifyRequest } from 'fastify';
import { ServiceError } from './ServiceError';

declare module 'fastify' {
  interface FastifyContextConfig {
    /** Whoever announces JSON and sends nothing is refused elsewhere, as strict servers do. */
    takesEmptyJson?: true;
  }
}

export const takesEmptyJson = { config: { takesEmptyJson: true } } as const;

/** Every route gets JSON as its value, a multipart form as a `FormData`, and anything else as a `Buffer`. */
export function addBodyParsers(app: FastifyInstance) {
  app.addContentTypeParser(
    'application/json',
    { parseAs: 'string' },
    async ({ url, routeOptions }: FastifyRequest, body: string) => {
      // The platform's client announces JSON even where it sends no body.
      if (!body && (url.startsWith('/backend/') || routeOptions.config.takesEmptyJson)) return undefined;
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

/** The file in a field of a multipart form; a request without one is refused. */
export async function readSentFile({ body }: FastifyRequest, field = 'file') {
  const sent = body instanceof FormData ? body.get(field) : null;
  if (!(sent instanceof File)) throw new ServiceError(400, 'INVALID_FILE', 'There is no file');
  return { name: sent.name, mimeType: sent.type, bytes: Buffer.from(await sent.arrayBuffer()) };
}

/** A text in a field of a multipart form. */
export function readSentText({ body }: FastifyRequest, field: string, otherwise = '') {
  const sent = body instanceof FormData ? body.get(field) : null;
  return typeof sent === 'string' ? sent : otherwise;
}
