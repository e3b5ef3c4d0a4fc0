// Simulates uploads and downloads by signed links of Supabase Storage.

import type { FastifyRequest } from 'fastify';
import type { Area } from '../../core/service';
import { files, sendFile } from '../../records/files';

type LinkRoute = { Params: { '*': string }; Querystring: { token?: string } };

/**
 * 100 MiB, or 104,857,600 bytes. Fastify refuses a larger body before the route runs.
 */
const MAX_BYTES = 100 * 1024 * 1024;

/**
 * A plain upload is returned byte for byte. For a form, Response does the parsing, and needs the
 * original content type because it holds the boundary between the parts. A missing body, or a form
 * without a `file` part, gives an empty buffer.
 */
async function readBytes({ body, headers }: FastifyRequest) {
  const bytes = Buffer.isBuffer(body) ? body : Buffer.alloc(0);
  const type = headers['content-type'] ?? '';
  if (!type.startsWith('multipart/form-data')) return bytes;
  const form: unknown = await new Response(new Uint8Array(bytes), {
    headers: { 'content-type': type },
  }).formData();
  const file = form instanceof FormData ? form.get('file') : null;
  return file instanceof File ? Buffer.from(await file.arrayBuffer()) : Buffer.alloc(0);
}

const storage: Area = (app, service) => {
  // Doesn't parse the body, so that even a JSON file is stored as it is.
  app.removeAllContentTypeParsers();
  // Fastify refuses content types that have no parser, so this one accepts them all.
  app.addContentTypeParser(
    '*',
    { parseAs: 'buffer', bodyLimit: MAX_BYTES },
    async (_request: FastifyRequest, body: Buffer) => body,
  );

  app.put<LinkRoute>('/storage/v1/object/upload/sign/*', async (request) => {
    const file = await files(service).requireLinkedFile(
      request.params['*'],
      request.query.token ?? '',
      'write',
    );
    // Reached only after the link was accepted for writing. A repeated upload replaces the earlier
    // bytes.
    file.bytes = await readBytes(request);
    return { Key: file.path };
  });

  app.get<LinkRoute>('/storage/v1/object/sign/*', async (request, reply) => {
    const file = await files(service).requireLinkedFile(
      request.params['*'],
      request.query.token ?? '',
      'read',
    );
    return sendFile(request, reply, file);
  });
};

export default storage;
