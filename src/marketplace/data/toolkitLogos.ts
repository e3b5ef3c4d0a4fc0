import { useQuery } from '@tanstack/react-query';
import { fetchWithUiLocale } from '@/services/requests';
import { settings } from '@/services/settings';

// biome-ignore lint/suspicious/noControlCharactersInRegex: These characters are to be removed.
const INVISIBLE = /[\u0000-\u001f\u007f-\u009f\u200b-\u200f\u202a-\u202e\u2060-\u206f\ufeff]/g;
/** Matches "https://host/github/fff": the host, the icon's name, and a colour that is ignored. */
const NAMED_ICON = /^https?:\/\/([^/?#]+)\/([^/?#]+)(?:\/[^/?#]+)?$/i;

export const sanitizeLogoUrl = (text?: string | null) =>
  (text ?? '').replace(INVISIBLE, '').replace(/\s+/g, ' ').trim();

export const iconUrl = (name: string) => `${settings.iconSvgBase}/${name.toLowerCase()}.svg`;

/** Replaces a named icon's address by that of its SVG file. */
export function normalizeToolkitLogoUrl(text?: string | null) {
  const url = sanitizeLogoUrl(text);
  const [, host, name] = NAMED_ICON.exec(url) ?? [];
  return name && host?.toLowerCase() === settings.iconHost ? iconUrl(name) : url;
}

export const looksLikeRasterLogoUrl = (url: string) => /\.(png|jpe?g|webp|gif|ico)($|\?)/i.test(url);

export const looksLikeSvgLogoUrl = (url: string) =>
  /\.svg($|\?)|simple-icons@/i.test(url) || url.toLowerCase().includes(`${settings.iconHost}/`);

export const looksLikeSvgMarkup = (text: string) => /^\s*<\?xml|<svg/.test(text.slice(0, 400));

/** Tints a drawing that doesn't set its own colour. */
export function patchSvgXmlForNative(xml: string, color: string) {
  const tinted = xml.replace(/currentColor/gi, color);
  const tag = /<svg\b[^>]*>/i.exec(tinted)?.[0];
  return !tag || /\bfill\s*=/i.test(tag) ? tinted : tinted.replace(/<svg/i, `$& fill="${color}"`);
}

async function fetchToolkitLogoSvg(url: string) {
  const response = await fetchWithUiLocale(url, { headers: { Accept: 'image/svg+xml,image/*,*/*;q=0.8' } });
  if (!response.ok) throw new Error(`Logo fetch failed (${response.status})`);
  const markup = await response.text();
  if (!looksLikeSvgMarkup(markup)) throw new Error('Logo response was not SVG');
  return markup;
}

export type Logo =
  { kind: 'none' | 'loading' } | { kind: 'svg'; markup: string } | { kind: 'image'; url: string };

/** If the URL doesn't tell the format, tries it as a drawing and then as a picture. */
export function useToolkitLogo(logoUrl?: string | null): Logo {
  const url = normalizeToolkitLogoUrl(logoUrl);
  const isRaster = looksLikeRasterLogoUrl(url);
  const { data, isError } = useQuery({
    queryKey: ['toolkit-logo', url],
    queryFn: () => fetchToolkitLogoSvg(url),
    enabled: url !== '' && !isRaster,
    staleTime: Infinity,
    gcTime: Infinity,
    retry: false,
    networkMode: 'always',
    // Logos aren't private, so those on screen stay when the user changes.
    meta: { isPublic: true },
  });

  if (data) return { kind: 'svg', markup: data };
  if (isRaster || (isError && !looksLikeSvgLogoUrl(url))) return { kind: 'image', url };
  return { kind: !url || isError ? 'none' : 'loading' };
}
