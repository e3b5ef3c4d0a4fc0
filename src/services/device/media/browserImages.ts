/** In pixels. Some iPhones draw nothing on a larger canvas. */
const MAX_CANVAS_AREA = 16_000_000;

/** Throws if the browser can't decode the picture. Most browsers can't decode HEIC. */
export async function drawAsJpeg(bytes: Blob, { quality, width }: { quality: number; width?: number }) {
  const image = await createImageBitmap(bytes);
  const scale = Math.min(
    (width ?? image.width) / image.width,
    Math.sqrt(MAX_CANVAS_AREA / (image.width * image.height)),
  );
  const canvas = new OffscreenCanvas(
    Math.round(image.width * scale),
    Math.max(1, Math.round(image.height * scale)),
  );
  const context = contextOf(canvas);
  // Transparent areas would otherwise turn black.
  context.fillStyle = 'white';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(image, 0, 0, canvas.width, canvas.height);
  image.close();
  return canvas.convertToBlob({ type: 'image/jpeg', quality });
}

/** In pixels. A phone's photo may be too large to be stored. */
const MAX_SQUARE_SIZE = 640;

/**
 * Crops a picture to a square, and scales a large one down. A HEIC photo becomes a JPEG, if the browser can decode it.
 * Returns other formats and small squares unchanged.
 */
export async function cropToSquare(bytes: Blob): Promise<Blob> {
  if (!/^image\/(?:jpeg|png|hei[cf])$/.test(bytes.type)) return bytes;
  const image = await createImageBitmap(bytes).catch(() => null);
  if (!image) return bytes;
  const { width, height } = image;
  const cropSize = Math.min(width, height);
  const side = Math.min(cropSize, MAX_SQUARE_SIZE);
  if (width === side && height === side) return bytes;
  const canvas = new OffscreenCanvas(side, side);
  const [left, top] = [Math.round((width - cropSize) / 2), Math.round((height - cropSize) / 2)];
  contextOf(canvas).drawImage(image, left, top, cropSize, cropSize, 0, 0, side, side);
  image.close();
  return canvas.convertToBlob({ type: bytes.type === 'image/png' ? bytes.type : 'image/jpeg', quality: 0.8 });
}

function contextOf(canvas: OffscreenCanvas) {
  const context = canvas.getContext('2d');
  if (!context) throw new Error('The picture is too large to draw');
  context.imageSmoothingQuality = 'high';
  return context;
}
