// Simulates the routes for a context's brand kit: colours, fonts, tone and logos.

import { randomUUID } from 'node:crypto';
import { readSentFile, readSentText } from '../../core/bodies';
import { type Fields, readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { findOwnContext } from '../../records/contexts';
import { access, type ContextRoute } from '../../records/knowledge/access';

/**
 * Shared by the routes that read, save and delete the kit. The two asset routes add `/assets` to
 * it.
 */
const KIT = '/api/contexts/:id/brand-kit';
/**
 * The only keys that `readSlot` lets through to `kit.assets`. The route that deletes a kit walks
 * this same list, so a new slot added here is also cleaned up there.
 */
const SLOTS = ['logo_primary', 'logo_dark', 'logo_light', 'logo_mark', 'favicon'];
const MAX_LOGO_BYTES = 5 * 1024 * 1024;

/**
 * `assets` maps a slot's name to the details of its logo. The image bytes are kept apart from the
 * kit, in `logos`.
 */
type Kit = Fields & { id: string; assets: Fields };

const HOUSE_KIT = {
  name: 'Harbour office',
  description: 'For letters, posters and the festival’s site',
  colors: { primary: '#0F4C5C', secondary: '#5F9EA0', accent: '#E36414', bg: '#FBF7F0', text: '#1B2A2F' },
  typography: {
    heading: { family: 'Cormorant Garamond', weight: 600 },
    body: { family: 'DM Sans', weight: 400 },
  },
  voice: {
    tone: ['Warm', 'Plain', 'Unhurried'],
    do: ['Name the boat and the time', 'End with the next step'],
    dont: ['Promise good weather'],
    example_copy: 'The first boat leaves at 07:20. Come ten minutes early, and bring a coat.',
  },
  layout: { density: 'spacious', radius: 'lg' },
};

/**
 * Reads the size from the start of a PNG file: the width is a big-endian number at byte 16, the
 * height one at byte 20. The last read ends at byte 24, hence the length check. Other image types
 * give an empty object, so their assets have no width or height.
 */
const pngSize = (bytes: Buffer) =>
  bytes.length >= 24 && bytes.toString('latin1', 1, 4) === 'PNG'
    ? { width: bytes.readUInt32BE(16), height: bytes.readUInt32BE(20) }
    : {};

function readSlot(slot: string) {
  if (!SLOTS.includes(slot)) throw new ServiceError(400, 'INVALID_SLOT', 'There is no such logo slot');
  return slot;
}

const brandKits: Area = (app, service) => {
  const { requireContext } = access(service);
  // Keyed by the context's id, so a context has one kit at most.
  const kits = service.memory.createMap<Kit>();
  // Keyed by the random path in the logo's public address. An asset's `path` is the link from a
  // kit to its entry here.
  const logos = new Map<string, { mimeType: string; bytes: Buffer }>();

  service.addSampleData((account) => {
    // `contextLists` has added this context.
    const context = findOwnContext(service, account.id, 'Brand voice');
    // The copy gets its own id and a new `assets` object, so logos added to one account's kit
    // don't appear in another's.
    if (context) kits.set(context.id, { ...HOUSE_KIT, id: randomUUID(), assets: {} });
  });

  // Takes the result of `requireContext`, so a caller has passed the access check before it learns
  // whether a kit exists.
  function kitOf({ project }: { project: { id: string } }) {
    const kit = kits.get(project.id);
    if (!kit) throw new ServiceError(404, 'NOT_FOUND', 'This context has no brand kit');
    return kit;
  }

  // The bytes go first, because the asset holds the only link to them. With the two steps swapped,
  // the path would be lost and the bytes would stay in `logos`.
  function dropLogo(kit: Kit, slot: string) {
    logos.delete(readText(readFields(kit.assets[slot]).path));
    delete kit.assets[slot];
  }

  app.get<ContextRoute>(KIT, async (request) => ({ brandKit: kitOf(await requireContext(request)) }));

  app.put<ContextRoute>(KIT, async (request) => {
    const { project } = await requireContext(request, 'manage');
    const change = readFields(request.body);
    if (!readText(change.name).trim())
      throw new ServiceError(400, 'INVALID_NAME', 'A brand kit needs a name');
    const kit = kits.get(project.id) ?? { id: randomUUID(), assets: {} };
    // The order of the spreads matters. Sent fields replace stored ones, and fields that weren't
    // sent stay. `id` and `assets` come last, so a request can't overwrite them. The merge is
    // shallow: sending `colors` with only `primary` drops the other colours.
    const brandKit = { ...kit, ...change, id: kit.id, assets: kit.assets };
    kits.set(project.id, brandKit);
    return { brandKit };
  });

  app.delete<ContextRoute>(KIT, async (request) => {
    const opened = await requireContext(request, 'manage');
    // Logos are dropped while the kit still exists, since its assets name their paths. `kitOf`
    // also gives the 404 here when there is no kit.
    for (const slot of SLOTS) dropLogo(kitOf(opened), slot);
    kits.delete(opened.project.id);
    return {};
  });

  app.post<ContextRoute>(`${KIT}/assets`, async (request) => {
    const kit = kitOf(await requireContext(request, 'manage'));
    const slot = readSlot(readSentText(request, 'slot'));
    const file = await readSentFile(request);
    if (!file.mimeType.startsWith('image/'))
      throw new ServiceError(400, 'UNSUPPORTED_FILE_TYPE', 'A logo is an image');
    if (file.bytes.length > MAX_LOGO_BYTES)
      throw new ServiceError(413, 'FILE_TOO_LARGE', 'A logo has 5 MB at most');
    // The old logo is dropped only after the slot, type and size have passed, so a refused upload
    // leaves it in place.
    dropLogo(kit, slot);
    // A new path for each upload gives a replaced logo a new address, and the old address then
    // answers 404.
    const path = randomUUID();
    logos.set(path, file);
    const asset = {
      path,
      publicUrl: `${request.protocol}://${request.host}/brand-logos/${path}`,
      mime: file.mimeType,
      ...pngSize(file.bytes),
    };
    kit.assets[slot] = asset;
    return { slot, ...asset };
  });

  app.delete<ContextRoute>(`${KIT}/assets`, async (request) => {
    dropLogo(
      kitOf(await requireContext(request, 'manage')),
      readSlot(readText(readFields(request.body).slot)),
    );
    return {};
  });

  app.get<{ Params: { path: string } }>('/brand-logos/:path', async (request, reply) => {
    const logo = logos.get(request.params.path);
    if (!logo) throw new ServiceError(404, 'NOT_FOUND', 'There is no such logo');
    // An SVG can contain scripts. The sandbox prevents them from running.
    return reply.type(logo.mimeType).header('Content-Security-Policy', 'sandbox').send(logo.bytes);
  });
};

export default brandKits;
