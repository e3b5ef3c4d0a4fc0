import { type InfiniteData, keepPreviousData, useInfiniteQuery } from '@tanstack/react-query';
import { callApi } from '@/services/callApi';
import { asNumber, asRecord, asRecords, asText } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { getCurrentSession } from '@/services/session/session';

/** A document or a page that was published from the canvas. */
export type PublishedArtifact = ReturnType<typeof readArtifact>;

function readArtifact(artifact: Record<string, unknown>) {
  const author = asRecord(artifact.author);
  return {
    token: asText(artifact.token) ?? '',
    title: asText(artifact.title) ?? '',
    type: asText(artifact.type) ?? 'code',
    category: asText(artifact.category),
    viewCount: asNumber(artifact.viewCount) ?? 0,
    featured: artifact.featured === true,
    thumbnailUrl: asText(artifact.thumbnailUrl),
    author: {
      displayName: asText(author.displayName),
      username: asText(author.username),
      avatarUrl: asText(author.avatarUrl),
    },
  };
}

export type PublishedArtifactPage = {
  data: PublishedArtifact[];
  nextCursor: { offset: number } | null;
  hasMore: boolean;
  total: number;
};

export type ArtifactFeedParams = {
  sort?: string;
  category?: string;
  search?: string;
  tag?: string;
  /** Without a scope, the feed has all public artifacts. */
  scope?: 'mine' | 'shared_with_me';
};

const PAGE_SIZE = 20;

async function fetchPage(
  params: ArtifactFeedParams,
  offset: number,
  signal: AbortSignal,
): Promise<PublishedArtifactPage> {
  const { sort = 'trending', category, search, tag, scope } = params;
  const accessToken = scope ? ((await getCurrentSession())?.access_token ?? null) : null;
  if (scope && !accessToken) return { data: [], nextCursor: null, hasMore: false, total: 0 };

  const page = await callApi(scope ? apiPath`canvas/artifacts` : apiPath`canvas/artifacts/public`, {
    query: {
      limit: PAGE_SIZE,
      offset,
      sort,
      category: category || null,
      q: search || null,
      tag: tag || null,
      scope,
    },
    accessToken,
    signal,
    fallbackMessage: (status) => `Failed to fetch artifacts: ${status}`,
  });
  const data = asRecords(page.artifacts, readArtifact);
  // After an empty page, the same page would be requested again and again.
  const hasMore = (page.has_more ?? page.hasMore) === true && data.length > 0;
  return {
    data,
    hasMore,
    total: asNumber(page.total) ?? 0,
    nextCursor: hasMore ? { offset: offset + data.length } : null,
  };
}

/** Despite its name, also lists the user's own artifacts and those shared with them, by `scope`. */
export const useInfinitePublicArtifacts = (params: ArtifactFeedParams, { enabled = true } = {}) =>
  useInfiniteQuery({
    queryKey: queryKeys.artifacts.public(params),
    queryFn: ({ pageParam, signal }) => fetchPage(params, pageParam, signal),
    initialPageParam: 0,
    getNextPageParam: ({ nextCursor }) => nextCursor?.offset,
    placeholderData: keepPreviousData,
    enabled,
  });

/** Joins the pages without duplicates: a grid draws only one card per token, and would leave a gap for another. */
export const flattenPublicArtifacts = (data?: InfiniteData<PublishedArtifactPage>) => [
  ...new Map(
    data?.pages.flatMap((page) => page.data.map((artifact) => [artifact.token, artifact] as const)),
  ).values(),
];
