// Simulates the routes for the files in the user's library. A new document gets a preview after a short delay.

import type { FastifyRequest } from 'fastify';
import { readSentFile, readSentText } from '../../core/bodies';
import { readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area, Service } from '../../core/service';
import { files, originOf, sendFile } from '../../records/files';
import { type GalleryItem, gallery } from '../../records/gallery';

/**
 * Query values arrive as text, so numbers among them have to be converted before any sums.
 */
type Route = { Params: { id: string }; Querystring: Record<string, string | undefined> };

const PREVIEW_TAKES_MS = 2000;
/**
 * Only `text/` has to be at the start. The other words may be anywhere in the type, as in
 * "application/vnd.ms-excel". Among images, just HEIC and HEIF get a preview, so "image/png" has
 * none.
 */
const PREVIEWED = /^text\/|pdf|json|msword|officedocument|excel|image\/hei[cf]/;

const sizeOf = ({ file }: GalleryItem) => file.bytes?.length ?? 0;
/**
 * "image/png" gives 'image', and "application/pdf" gives 'file', as does everything that is no
 * picture, video or sound.
 */
const typeOf = ({ file }: GalleryItem) => /^(image|video|audio)\//.exec(file.mimeType)?.[1] ?? 'file';

/**
 * A missing or unknown `sort` finds no entry here, and the list route then uses `newestFirst`.
 * Files without a title sort as if it were empty, so they come first in 'title_asc'.
 */
const ORDERS = new Map<string | undefined, (a: GalleryItem, b: GalleryItem) => number>([
  ['oldest', (a, b) => (a.created_at < b.created_at ? -1 : 1)],
  ['title_asc', (a, b) => (a.title ?? '').localeCompare(b.title ?? '')],
  ['title_desc', (a, b) => (b.title ?? '').localeCompare(a.title ?? '')],
  ['size_asc', (a, b) => sizeOf(a) - sizeOf(b)],
  ['size_desc', (a, b) => sizeOf(b) - sizeOf(a)],
]);
const newestFirst = (a: GalleryItem, b: GalleryItem) => (a.created_at < b.created_at ? 1 : -1);

/** Every document has this preview. */
const PREVIEW =
  Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 420 540" width="420" height="540">
  <rect width="420" height="540" fill="#fbfaf7"/>
  <path d="M50 110h210" stroke="#4b5563" stroke-width="20"/>
  <path d="M50 170h320M50 205h320M50 240h270M50 300h320M50 335h320M50 370h190M50 430h320M50 465h240" stroke="#d1d5db" stroke-width="11"/>
</svg>`);

async function describe(service: Service, request: FastifyRequest, item: GalleryItem) {
  // `file` and `cover` are taken out so that the bytes of the file don't end up in the JSON.
  const { file, cover, ...fields } = item;
  // Signed anew for each response.
  const coverImageUrl = cover && (await files(service).link(originOf(request), cover));
  const link = `${originOf(request)}/api/gallery/assets/${item.id}/content`;
  // No timer makes the preview. Whether it exists follows from the item's age at each request: a
  // file added at 10:00:00 has null until 10:00:02, so the app has to ask again.
  const previewAt = Date.parse(item.created_at) + PREVIEW_TAKES_MS;
  const hasPreview = PREVIEWED.test(file.mimeType) && previewAt <= Date.now();
  return {
    ...fields,
    metadata: { ...fields.metadata, coverImageUrl },
    asset_type: typeOf(item),
    mime_type: file.mimeType,
    storage_path: file.path,
    file_size_bytes: sizeOf(item),
    public_url: link,
    preview_url: hasPreview ? `${link}?preview=1` : null,
    preview_generated_at: hasPreview ? new Date(previewAt).toISOString() : null,
  };
}

const galleryAssets: Area = (app, service) => {
  const { libraryOf, add, storageUsage } = gallery(service);
  const userIdOf = async (request: FastifyRequest) =>
    (await service.senders.requireSession(request)).account.id;
  // Searches only the library of the signed-in user, so the id of another user's file gives the
  // same 404 as an unknown one. `items` is returned too, because deleting needs the map.
  const requireItem = async (request: FastifyRequest<Route>) => {
    const { items } = libraryOf(await userIdOf(request));
    const item = items.get(request.params.id);
    if (!item) throw new ServiceError(404, 'ASSET_NOT_FOUND', 'There is no such file');
    return { items, item };
  };

  app.get<Route>('/api/gallery/assets', async (request) => {
    const userId = await userIdOf(request);
    const { limit = 24, offset = 0, sort, type, origin, q = '' } = request.query;
    // The spread makes a new array, so filtering and sorting leave the library as it is. The
    // search covers the title and the prompt together, in any case of letters.
    const found = [...libraryOf(userId).items.values()]
      .filter((item) => !type || typeOf(item) === type)
      // Any other origin than "upload" means files that the assistant has made.
      .filter(({ source }) => !origin || (source === 'upload') === (origin === 'upload'))
      .filter(({ title, prompt }) => [title, prompt].join(' ').toLowerCase().includes(q.toLowerCase()))
      .sort(ORDERS.get(sort) ?? newestFirst);
    // Without `Number`, "24" and "24" would join to "2424". With 50 files found, offset 24 and
    // limit 24 return items 24 to 47, and `hasMore` is true as 48 is below 50. `total` counts all
    // matches, not just this page.
    const end = Number(offset) + Number(limit);
    return {
      assets: await Promise.all(
        found.slice(Number(offset), end).map((item) => describe(service, request, item)),
      ),
      hasMore: end < found.length,
      total: found.length,
      storage: storageUsage(userId),
    };
  });

  app.post('/api/gallery/assets/upload', async (request) => {
    const userId = await userIdOf(request);
    // Looks at what is stored already, before the new file is read, so the size of that file
    // doesn't count yet. The error carries the usage for the app to show.
    if (storageUsage(userId).isOverLimit) {
      throw new ServiceError(413, 'LIBRARY_STORAGE_LIMIT_EXCEEDED', 'The storage is full', {
        storage: storageUsage(userId),
      });
    }
    const { name, mimeType, bytes } = await readSentFile(request);
    // The file is stored first, because the library item refers to it. Its title is the sent one
    // or else the file's name.
    const file = files(service).add(userId, name, mimeType, bytes, 'gallery-assets');
    return {
      asset: await describe(
        service,
        request,
        add(userId, file, { source: 'upload', title: readSentText(request, 'title', name) }),
      ),
    };
  });

  app.patch<Route>('/api/gallery/assets/:id', async (request) => {
    const { item } = await requireItem(request);
    // An empty title is stored as null, so "no title" has a single form.
    item.title = readText(readFields(request.body).title) || null;
    return { asset: await describe(service, request, item) };
  });

  app.delete<Route>('/api/gallery/assets/:id', async (request) => {
    const { items, item } = await requireItem(request);
    return { deleted: items.delete(item.id) };
  });

  app.get<Route>('/api/gallery/assets/:id/content', async (request, reply) => {
    // This runs for previews as well, so even the shared preview picture needs a session and an
    // existing item.
    const { item } = await requireItem(request);
    return sendFile(
      request,
      reply,
      request.query.preview ? { mimeType: 'image/svg+xml', bytes: PREVIEW } : item.file,
    );
  });
};

export default galleryAssets;
