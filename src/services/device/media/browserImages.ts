/** Fails for what the browser can't decode, as most can't HEIC. */
export async function drawAsJpeg(bytes: Blob, { quality, width }: { quality: number; width?: number }) {
  const image = await createImageBitmap(bytes);
  const scale = (width ?? image.width) / image.width;
  const canvas = new OffscreenCanvas(
    Math.round(image.width * scale),
    Math.max(1, Math.round(image.height * scale)),
  );
  const pen = penOf(canvas);
  // What is transparent would turn black.
  pen.fillStyle = 'white';
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.drawImage(image, 0, 0, canvas.width, canvas.height);
  image.close();
  return canvas.convertToBlob({ type: 'image/jpeg', quality });
}

/** What can't be written again in its own format stays as it is. */
export async function cropToSquare(bytes: Blob): Promise<Blob> {
  if (!/^image\/(?:jpeg|png)$/.test(bytes.type)) return bytes;
  const image = await createImageBitmap(bytes).catch(() => null);
  if (!image || image.width === image.height) return bytes;
  const side = Math.min(image.width, image.height);
  const canvas = new OffscreenCanvas(side, side);
  penOf(canvas).drawImage(image, Math.round((side - image.width) / 2), Math.round((side - image.height) / 2));
  image.close();
  return canvas.convertToBlob({ type: bytes.type, quality: 0.8 });
}

function penOf(canvas: OffscreenCanvas) {
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('The picture is too large to draw');
  pen.imageSmoothingQuality = 'high';
  return pen;
}
