// Serves the files of an exported browser app.

import { createReadStream, createWriteStream } from 'node:fs';
import { readdir, rename, stat } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { setTimeout } from 'node:timers/promises';
import { constants, createBrotliCompress, createGzip } from 'node:zlib';
import serveFiles from '@fastify/static';
import type { FastifyInstance } from 'fastify';

const COMPRESSIBLE = /\.(html|js|css|json|map|svg|ttf|otf|wasm|ico|txt)$/i;

const encodings = [
  { extension: '.gz', compressor: () => createGzip({ level: 9 }) },
  {
    extension: '.br',
    // The last two levels take ten times as long, and save only a few percent.
    compressor: () => createBrotliCompress({ params: { [constants.BROTLI_PARAM_QUALITY]: 9 } }),
  },
];

/** `scriptLag` delays each script by so many milliseconds. */
type Serving = { compress: boolean; scriptLag: number };

export async function addBrowserApp(app: FastifyInstance, folder: string, { compress, scriptLag }: Serving) {
  if (compress) await compressFiles(folder);
  app.addHook('onRequest', async ({ url }) => {
    if (scriptLag && url.startsWith('/_expo/static/js/')) await setTimeout(scriptLag);
  });
  await app.register(serveFiles, {
    root: resolve(folder),
    preCompressed: compress,
    cacheControl: false,
    setHeaders: (response, path) => {
      // These file names contain a hash of the content.
      const isImmutable = /[\\/]_expo[\\/]static[\\/]/.test(path);
      response.setHeader('cache-control', isImmutable ? 'public, max-age=31536000, immutable' : 'no-cache');
      // Otherwise, another site could show the app in an invisible frame above its own page, so that users click in the
      // app without knowing.
      response.setHeader('content-security-policy', "frame-ancestors 'none'");
    },
  });
}

async function compressFiles(folder: string) {
  const files = await readdir(folder, { recursive: true });
  const wanted = files
    .filter((file) => COMPRESSIBLE.test(file))
    .flatMap((file) => encodings.map((encoding) => ({ ...encoding, source: join(folder, file) })));

  await Promise.all(
    wanted.map(async ({ extension, compressor, source }) => {
      const target = source + extension;
      const [original, copy] = await Promise.all([stat(source), stat(target).catch(() => null)]);
      if (copy && copy.mtimeMs >= original.mtimeMs) return;
      // Another service may be compressing the same files. Renaming the finished copy prevents it from serving half of
      // one.
      const unfinishedCopy = `${target}.${process.pid}`;
      await pipeline(createReadStream(source), compressor(), createWriteStream(unfinishedCopy));
      await rename(unfinishedCopy, target);
    }),
  );
}
