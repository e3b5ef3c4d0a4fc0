import type { FastifyRequest } from 'fastify';
import { ServiceError } from '../core/ServiceError';
import type { Area } from '../core/service';
import { files } from '../records/files';

type LinkRoute = { Params: { '*': string }; Querystring: { token?: string } };

const MAX_BYTES = 100 * 1024 * 1024;

/** Sends and takes files by signed link, as the platform's storage does. */
const storage: Area = (app, service) => {
  app.removeAllContentTypeParsers();
  app.addContentTypeParser(
    '*',
    { parseAs: 'buffer', bodyLimit: MAX_BYTES },
    async (_request: FastifyRequest, body: Buffer) => body,
  );

  app.put<LinkRoute>('/storage/v1/object/upload/sign/*', async (request) => {
    const file = await files(service).open(request.params['*'], request.query.token ?? '', 'write');
    file.bytes = Buffer.isBuffer(request.body) ? request.body : Buffer.alloc(0);
    return { Key: file.path };
  });

  app.get<LinkRoute>('/storage/v1/object/sign/*', async (request, reply) => {
    const { bytes, mimeType } = await files(service).open(
      request.params['*'],
      request.query.token ?? '',
      'read',
    );
    if (!bytes) throw new ServiceError(404, 'not_found', 'Object not found');
    reply.headers({
      'content-type': mimeType,
      'accept-ranges': 'bytes',
      'cache-control': 'private, max-age=3600',
      // The app may come from this very address: a page among the files must not act in its name.
      'content-security-policy': "script-src 'none'",
      'x-content-type-options': 'nosniff',
    });

    // Players ask for stretches; some play nothing from a server that can't send them.
    const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(request.headers.range ?? '') ?? [];
    if (!first && !last) return reply.send(bytes);
    const start = first ? Number(first) : Math.max(bytes.length - Number(last), 0);
    const end = first && last ? Math.min(Number(last) + 1, bytes.length) : bytes.length;
    if (start >= end) return reply.code(416).header('content-range', `bytes */${bytes.length}`).send();
    return reply
      .code(206)
      .header('content-range', `bytes ${start}-${end - 1}/${bytes.length}`)
      .send(bytes.subarray(start, end));
  });
};

export default storage;
