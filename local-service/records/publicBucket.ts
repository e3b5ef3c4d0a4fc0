import type { FastifyInstance } from 'fastify';
import { readSentFile } from '../core/bodies';
import { ServiceError } from '../core/ServiceError';
import type { Service } from '../core/service';
import { sendFile } from './files';

type ObjectRoute = { Params: { '*': string } };

/**
 * Simulates a bucket of Supabase Storage to which the app uploads files directly. Users can only write to the folder
 * with their own id, and everybody can read. For private files, use `files(service).add`.
 */
export function addPublicBucket(app: FastifyInstance, { senders, onDeletedUser }: Service, bucket: string) {
  const objects = new Map<string, { mimeType: string; bytes: Buffer }>();
  onDeletedUser(({ id }) => {
    for (const path of objects.keys()) if (path.startsWith(`${id}/`)) objects.delete(path);
  });

  app.post<ObjectRoute>(`/backend/:region/storage/v1/object/${bucket}/*`, async (request) => {
    const { account } = await senders.requireSession(request);
    const path = request.params['*'];
    if (!path.startsWith(`${account.id}/`)) {
      throw new ServiceError(403, 'AccessDenied', 'new row violates row-level security policy');
    }
    if (objects.has(path) && request.headers['x-upsert'] !== 'true') {
      throw new ServiceError(409, 'Duplicate', 'The resource already exists');
    }
    // The client sends bytes as the body itself, and a Blob in a form field without a name.
    const sent = Buffer.isBuffer(request.body)
      ? { mimeType: request.headers['content-type'] ?? '', bytes: request.body }
      : await readSentFile(request, '');
    objects.set(path, sent);
    return { Id: path, Key: `${bucket}/${path}` };
  });

  app.get<ObjectRoute>(`/backend/:region/storage/v1/object/public/${bucket}/*`, async (request, reply) =>
    sendFile(request, reply, objects.get(request.params['*']) ?? { mimeType: '', bytes: null }),
  );
}
