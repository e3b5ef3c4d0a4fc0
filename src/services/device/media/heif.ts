export const HEIF_HEADER_BYTES = 64;

/** Pictures and sequences in HEVC. */
const HEIF_STILL_BRANDS = ['heic', 'heix', 'heim', 'heis', 'hevc', 'hevx', 'hevm', 'hevs'];
/** AVIF files have these as well, but other compatible brands. */
const HEIF_STRUCTURAL_BRANDS = ['mif1', 'msf1'];

/** Reads the file's first box: its size, "ftyp", the major brand, a version, and the compatible brands. */
function sniffIsHeif(header: Uint8Array) {
  const fourLettersAt = (offset: number) => String.fromCharCode(...header.subarray(offset, offset + 4));
  if (fourLettersAt(4) !== 'ftyp') return false;
  if (!HEIF_STRUCTURAL_BRANDS.includes(fourLettersAt(8))) return HEIF_STILL_BRANDS.includes(fourLettersAt(8));

  const boxSize = new DataView(header.buffer, header.byteOffset).getUint32(0);
  // A box of size 0 goes on to the end of the file.
  const end = Math.min(boxSize || header.length, header.length);
  for (let offset = 16; offset + 4 <= end; offset += 4) {
    if (HEIF_STILL_BRANDS.includes(fourLettersAt(offset))) return true;
  }
  return false;
}

const claimsHeif = (mimeType: string, name: string) =>
  /^\s*image\/hei[cf](-sequence)?\s*(;|$)/i.test(mimeType) || /\.(heic|heif|hif)$/i.test(name.trim());

/**
 * Whether the picture is HEIF, the format of iPhones' photos. Pickers report wrong names and types, so these only count
 * if the first bytes can't be read.
 */
export const needsJpegTranscode = (header: Uint8Array | null, mimeType: string, name: string) =>
  header && header.length >= 12 ? sniffIsHeif(header) : claimsHeif(mimeType, name);

/** Returns "a.b.jpg" for "a.b.heic". */
export const toJpegFilename = (name: string) => `${name.trim().replace(/(.)\.[^.]*$/, '$1') || 'image'}.jpg`;
