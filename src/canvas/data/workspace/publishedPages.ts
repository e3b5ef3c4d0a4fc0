import { asNumber, asOneOf, asRecords, asText } from '@/services/parse';

const VISIBILITIES = ['unlisted', 'public', 'private'] as const;

/** A page that was published from a document, and who may open it. */
export type PublishedPage = {
  token: string;
  visibility: (typeof VISIBILITIES)[number];
  /** When that was chosen, by the service's clock: each of the user's devices may have a say. */
  at: number;
};

export const readPublishedPages = (value: unknown): PublishedPage[] =>
  asRecords(value, ({ token, visibility, at }) => ({
    token: asText(token) ?? '',
    visibility: asOneOf(VISIBILITIES, visibility) ?? 'public',
    at: asNumber(at) ?? 0,
  })).filter(({ token }) => token);

/** Of each page the latest choice. The same list, if the others know nothing newer. */
export function joinPublishedPages(
  ours: PublishedPage[] = [],
  others: PublishedPage[] = [],
): PublishedPage[] {
  const news = others.filter(({ token, at }) => !ours.some((page) => page.token === token && page.at >= at));
  if (news.length === 0) return ours;
  return [...ours.filter(({ token }) => !news.some((page) => page.token === token)), ...news];
}
