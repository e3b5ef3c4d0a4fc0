import { randomBytes, randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { jwtVerify, SignJWT } from 'jose';
import { ServiceError } from '../core/ServiceError';
import { perService } from '../core/service';

export type StoredFile = {
  /** Begins with the bucket. */
  path: string;
  name: string;
  mimeType: string;
  /** Null until the file has been sent. */
  bytes: Buffer | null;
};

/** Long, so that the pictures of a conversation last as long as the conversation. */
const LINK_LIFETIME = '30 days';

const purposes = { read: 'sign', write: 'upload/sign' };

/** The users' files. A signed link opens one, or lets it be sent, without a sign-in. */
export const files = perService(() => {
  const key = randomBytes(32);
  const stored = new Map<string, StoredFile>();

  return {
    add(userId: string, name: string, mimeType: string, bytes: Buffer | null): StoredFile {
      const fileName = name.split(/[\\/]/).at(-1) || 'attachment';
      const file = { path: `chat-attachments/${userId}/${randomUUID()}/${fileName}`, name, mimeType, bytes };
      stored.set(file.path, file);
      return file;
    },

    async link(origin: string, { path }: StoredFile, purpose: keyof typeof purposes = 'read') {
      const token = await new SignJWT({ path, purpose })
        .setProtectedHeader({ alg: 'HS256' })
        .setExpirationTime(LINK_LIFETIME)
        .sign(key);
      const address = path.split('/').map(encodeURIComponent).join('/');
      return `${origin}/storage/v1/object/${purposes[purpose]}/${address}?token=${token}`;
    },

    /** The file that a signed link stands for. */
    async open(path: string, token: string, purpose: keyof typeof purposes) {
      const signed = await jwtVerify(token, key).catch(() => null);
      const file = stored.get(path);
      if (signed?.payload.path !== path || signed.payload.purpose !== purpose || !file) {
        throw new ServiceError(400, 'InvalidSignature', 'This link is not valid, or no longer');
      }
      return file;
    },
  };
});

/** Where the sender of a request reaches this service. */
export const originOf = ({ protocol, host }: FastifyRequest) => `${protocol}://${host}`;

export const kindOfFile = (mimeType: string) => /^(image|audio)\//.exec(mimeType)?.[1] ?? 'file';
