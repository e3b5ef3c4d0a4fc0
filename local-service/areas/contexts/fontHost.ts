// Simulates a host of web fonts. It returns the app's own fonts for all families except monospaced ones.

import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';

const FILES = {
  sans: 'dm-sans/400Regular/DMSans_400Regular.ttf',
  serif: 'source-serif-4/400Regular/SourceSerif4_400Regular.ttf',
};

/**
 * Like the real host, this offers modern browsers only WOFF2 files. To get a single TrueType file, the app on phones
 * says that it is an old browser ("Android 4").
 */
const fontHost: Area = (app) => {
  app.get('/font-host/css', async (request, reply) => {
    const family = readText(readFields(request.query).family);
    if (!family || /mono|code/i.test(family))
      throw new ServiceError(400, 'UNKNOWN_FAMILY', 'There is no such family');
    const kind = /playfair|merriweather|lora|serif|garamond/i.test(family) ? 'serif' : 'sans';
    const file = `${request.protocol}://${request.host}/font-host/${kind}`;
    const isOldBrowser = /Android 4/.test(request.headers['user-agent'] ?? '');
    return reply
      .type('text/css')
      .send(
        isOldBrowser
          ? `@font-face { src: url(${file}.ttf) format('truetype'); }`
          : ['U+0400-04FF', 'U+0000-00FF']
              .map(
                (range) => `@font-face { src: url(${file}.woff2) format('woff2'); unicode-range: ${range}; }`,
              )
              .join('\n'),
      );
  });

  for (const [kind, file] of Object.entries(FILES)) {
    app.get<{ Params: { format: string } }>(`/font-host/${kind}.:format`, async (_request, reply) =>
      reply
        .type('font/ttf')
        .send(await readFile(join(__dirname, '../../../node_modules/@expo-google-fonts', file))),
    );
  }
};

export default fontHost;
