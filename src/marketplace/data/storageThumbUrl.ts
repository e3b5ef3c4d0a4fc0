const OBJECT_PATH = '/storage/v1/object/public/';
const RENDER_PATH = '/storage/v1/render/image/public/';

type Thumb = { width: number; height?: number; resize?: string; quality?: number };

/** Returns the URL of a smaller version of a picture in the public storage. Any other URL stays as it is. */
export function storageThumbUrl<Missing extends null | undefined = never>(
  url: string | Missing,
  { width, height, resize = 'cover', quality = 65 }: Thumb,
): string | Missing {
  if (!url || url.includes(RENDER_PATH)) return url;
  const start = url.indexOf(OBJECT_PATH);
  const object = url.slice(start + OBJECT_PATH.length);
  if (start < 0 || !object || object.includes('?')) return url;

  const size = `width=${Math.round(width)}${height ? `&height=${Math.round(height)}` : ''}`;
  return `${url.slice(0, start)}${RENDER_PATH}${object}?${size}&resize=${encodeURIComponent(resize)}&quality=${quality}`;
}
