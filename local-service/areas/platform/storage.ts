import type { FastifyRequest } from 'fastify';
import type { Area } from '../../core/service';
import { files, sendFile } from '../../records/files';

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
    const file = await files(service).open(request.params['*'], request.query.token ?? '', 'read');
    return sendFile(request, reply, file);
  });
};

export default storage;
