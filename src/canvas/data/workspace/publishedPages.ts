import { asNumber, asOneOf, asRecords, asText } from '@/services/parse';

const VISIBILITIES = ['unlisted', 'public', 'private'] as const;

/** A page that was published from a document, and who may open it. */
export type PublishedPage = {
  token: string;
  visibility: (typeof VISIBILITIES)[number];
  /** When the visibility was chosen, by the service's clock. */
  at: number;
};

export const readPublishedPages = (value: unknown): PublishedPage[] =>
  asRecords(value, ({ token, visibility, at }) => ({
    token: asText(token) ?? '',
    visibility: asOneOf(VISIBILITIES, visibility) ?? 'public',
    at: asNumber(at) ?? 0,
  })).filter(({ token }) => token);

/** Merges two lists, with the latest choice for each page. Returns the first list itself if the second has no news. */
export function joinPublishedPages(
  ours: PublishedPage[] = [],
  others: PublishedPage[] = [],
): PublishedPage[] {
  const news = others.filter(({ token, at }) => !ours.some((page) => page.token === token && page.at >= at));
  if (news.length === 0) return ours;
  return [...ours.filter(({ token }) => !news.some((page) => page.token === token)), ...news];
}
