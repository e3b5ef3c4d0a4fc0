/*
 * Reads and changes the live sources of a context through the service. Reader functions turn each
 * response into a fixed shape, and the exported types of sources and discovered items are derived
 * from them. The list is cached under a key that extends the context's own. Changes go through
 * helpers that deal with lost responses, and only after they succeed is the cache updated and
 * invalidated. Validation and discovery change nothing and leave the cache alone.
 */
import { useQuery } from '@tanstack/react-query';
import { invalidateQueries } from '@/contexts/data/contextChanges';
import { callApi } from '@/services/callApi';
import type { ContextId } from '@/services/ids';
import { deletion, makeSure } from '@/services/makeOnce';
import { makeOnceAcrossRestarts } from '@/services/makeOnceAcrossRestarts';
import { asFlag, asNumber, asRecord, asRecords, asText } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { showChange, showNew } from '@/services/showChange';

/**
 * These values are sent to the service unchanged. `Schedule` is derived from them, so an entry
 * added here is accepted by the functions below. A source that has been read keeps its interval as
 * plain text, which may be something else.
 */
export const SCHEDULES = ['1h', '6h', '24h', '7d'] as const;
export type Schedule = (typeof SCHEDULES)[number];

/** An external page, feed or file from which the service regularly makes documents. */
export type LiveSource = ReturnType<typeof readLiveSource>;

/**
 * A missing id, type or interval becomes empty text and a missing count becomes 0, so callers can
 * use these without a check. The address, status, error and time of the last crawl have no such
 * default and need one.
 */
export const readLiveSource = (source: Record<string, unknown>) => ({
  id: asText(source.id) ?? '',
  url: asText(source.url),
  source_category: asText(source.source_category),
  source_type: asText(source.source_type) ?? '',
  source_config: asRecord(source.source_config),
  status: asText(source.status),
  schedule_interval: asText(source.schedule_interval) ?? '',
  last_crawl_at: asText(source.last_crawl_at),
  last_error: asText(source.last_error),
  total_items_ingested: asNumber(source.total_items_ingested) ?? 0,
  total_items_tracked: asNumber(source.total_items_tracked) ?? 0,
  consecutive_errors: asNumber(source.consecutive_errors) ?? 0,
});

/** The web address, or the item of a connected app, that a new source reads. */
export type LiveSourceTarget =
  | { source_category: 'web'; source_type: string; url: string }
  | {
      source_category: 'service';
      source_type: string;
      /**
       * `createLiveSource` looks for `target_id` among a listed source's settings to recognise the
       * source it has made.
       */
      selection: { source_type: string; connection_id: string; target_id: string; target_kind: string };
    };

/** The device stores an unsent address under this name. */
export const SOURCE_FORM = 'source';

const sourcesPath = (contextId: ContextId) => apiPath`contexts/${contextId}/live-sources`;

/**
 * React Query matches keys by their beginning, so invalidating the context's detail key also
 * covers this list.
 */
const liveSourcesKey = (contextId: ContextId) => [...queryKeys.projects.detail(contextId), 'live-sources'];

const readLiveSources = async (contextId: ContextId) =>
  asRecords((await callApi(sourcesPath(contextId))).sources, readLiveSource);

export const useLiveSources = (contextId: ContextId) =>
  useQuery({
    queryKey: liveSourcesKey(contextId),
    queryFn: () => readLiveSources(contextId),
    enabled: contextId !== '',
    staleTime: 30_000,
  });

export type LiveSourceValidation = Awaited<ReturnType<typeof validateLiveSource>>;

/**
 * Checks an address before a source is made from it. If the service doesn't say whether robots.txt
 * allows crawling, it counts as allowed.
 */
export async function validateLiveSource(contextId: ContextId, body: { url: string; source_type: string }) {
  const response = await callApi(apiPath`contexts/${contextId}/live-sources/validate`, {
    changesNothing: true,
    body,
  });
  return {
    valid: asFlag(response.valid),
    detected_type: asText(response.detected_type),
    page_count: asNumber(response.page_count),
    robots_txt_allows: asFlag(response.robots_txt_allows, true),
  };
}

/**
 * Creates a source at most once, even if the response is lost and the user tries again. The
 * recovery step reads the list and picks a source with the same target that wasn't known before.
 * With a and b in the cached list and a, b and c in the new one, only c can be the result.
 */
export async function createLiveSource(
  contextId: ContextId,
  target: LiveSourceTarget,
  schedule_interval: Schedule,
) {
  // A web source is recognised by its exact address. For an app, all settings are searched,
  // because the name of the one with the id depends on the app, such as `channel_id` or `team_id`.
  const hasSameTarget = ({ url, source_config }: LiveSource) =>
    target.source_category === 'web'
      ? url === target.url
      : Object.values(source_config).includes(target.selection.target_id);
  // The name contains the context and the target but not the interval. A retry with another
  // interval therefore continues the same creation instead of starting a second one.
  const source = await makeOnceAcrossRestarts(
    `live source ${contextId} ${JSON.stringify(target)}`,
    () =>
      callApi(sourcesPath(contextId), {
        body: { ...target, schedule_interval, ingestion_mode: 'raw' },
        parse: (response) => readLiveSource(asRecord(response)),
      }),
    // After a lost response, looks for a source that wasn't in the cached list.
    async (_, knownIds) => {
      const created = (await readLiveSources(contextId)).find(
        (listed) => !knownIds.includes(listed.id) && hasSameTarget(listed),
      );
      // The user may have chosen another interval since the first try.
      if (created && created.schedule_interval !== schedule_interval)
        await updateLiveSource(contextId, created.id, { schedule_interval });
      // The list was read before the interval was updated, so the requested one replaces what it
      // says. Without a match the result is undefined.
      return created && { ...created, schedule_interval };
    },
    queryClient.getQueryData<LiveSource[]>(liveSourcesKey(contextId))?.map(({ id }) => id),
  );
  showNew(liveSourcesKey(contextId), source, 'last');
  // A new source affects the whole context, so this invalidates the detail key and, with it, the
  // list. A new interval or a pause only invalidates the list.
  invalidateQueries(queryKeys.projects.detail(contextId));
  return source;
}

export async function deleteLiveSource(contextId: ContextId, sourceId: string) {
  await deletion(() =>
    callApi(apiPath`contexts/${contextId}/live-sources/${sourceId}`, { method: 'DELETE' }),
  );
  // Runs only after the deletion has succeeded, so a failed one leaves the source in the list.
  // Null takes the place of changed fields, as nothing remains to show.
  showChange(sourceId, null);
  invalidateQueries(queryKeys.projects.detail(contextId));
}

export async function updateLiveSource(
  contextId: ContextId,
  sourceId: string,
  body: { schedule_interval: Schedule },
) {
  await makeSure(() =>
    callApi(apiPath`contexts/${contextId}/live-sources/${sourceId}`, { method: 'PATCH', body }),
  );
  // The request's body is also the change to the cached source, so its fields must have the same
  // names as those of `LiveSource`.
  showChange(sourceId, body);
  invalidateQueries(liveSourcesKey(contextId));
}

export async function togglePauseLiveSource(contextId: ContextId, sourceId: string, paused: boolean) {
  await makeSure(() =>
    callApi(apiPath`contexts/${contextId}/live-sources/${sourceId}/pause`, { body: { paused } }),
  );
  // The request contains a flag, but a source has a status text, so the flag is translated for the
  // cache.
  showChange(sourceId, { status: paused ? 'paused' : 'active' });
  invalidateQueries(liveSourcesKey(contextId));
}

/**
 * Asks for a crawl outside the schedule. It shows no change itself, because the crawl's time and
 * counts are only known once the list has been read again.
 */
export async function refreshLiveSource(contextId: ContextId, sourceId: string) {
  await makeSure(
    () => callApi(apiPath`contexts/${contextId}/live-sources/${sourceId}/crawl`, { body: {} }),
    // The service refuses the retry with these if the first request has arrived.
    [409, 429],
  );
  invalidateQueries(liveSourcesKey(contextId));
}

export type LiveSourceDiscoveryRequest = {
  source_type: string;
  connection_id: string;
  query?: string;
  /**
   * The `next_cursor` of the previous response, to get the page after it. Left out for the first
   * page.
   */
  cursor?: string;
  target_kind?: 'file' | 'folder';
};

export type LiveSourceDiscoveryItem = ReturnType<typeof readDiscoveryItem>;

const readDiscoveryItem = (item: Record<string, unknown>) => ({
  id: asText(item.id) ?? '',
  title: asText(item.title) ?? '',
  subtitle: asText(item.subtitle),
  target_kind: asText(item.target_kind) ?? '',
  icon_url: asText(item.icon_url),
});

/** Lists what a connected app has that can become a source. */
export async function discoverServiceSource(
  contextId: ContextId,
  body: LiveSourceDiscoveryRequest,
  signal?: AbortSignal,
) {
  const response = await callApi(apiPath`contexts/${contextId}/live-sources/discovery`, {
    changesNothing: true,
    body,
    signal,
  });
  return { items: asRecords(response.items, readDiscoveryItem), next_cursor: asText(response.next_cursor) };
}
