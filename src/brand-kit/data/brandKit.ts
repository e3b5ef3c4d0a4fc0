/*
 * Reads and changes the brand kit of a context, with the query cache as the one place that screens
 * read from. Saving and clearing a logo edit the cached kit before the service answers; uploading
 * and deleting change it only on success. A save first fetches the current kit and merges the
 * change into it, and then sends the changed sections. Where a response may not tell the whole
 * state, the kit is fetched again.
 */
import { useMutation, useQuery } from '@tanstack/react-query';
import { hasStatus } from '@/services/apiErrors';
import { type ApiCall, callApi } from '@/services/callApi';
import type { ContextId } from '@/services/ids';
import { deletion, makeSure } from '@/services/makeOnce';
import { mergeChange } from '@/services/mergeChange';
import { cacheEdit, editOptimistically, optimistically } from '@/services/optimistic';
import { isRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { newest } from '@/services/recentWrites';
import { apiPath } from '@/services/requests';
import { type BrandKitRecord, type LogoSlot, readBrandAsset, readBrandKit } from './brandKitRecord';
import { mimeToExtension } from './logoFiles';

/**
 * Logos are left out because they have a path of their own for uploading and clearing.
 */
export type BrandKitFields = Partial<Omit<BrandKitRecord, 'id' | 'assets'>>;
/** `before` has the old values of the changed fields. Without it, a new kit is created. */
export type BrandKitChange = BrandKitFields & { before?: BrandKitFields };
export type LogoUpload = {
  slot: LogoSlot;
  uri: string;
  mimeType: string;
  fileName?: string;
  removeBackground?: boolean;
};

const DEADLINE_MS = 20_000;
const LOGO_DEADLINE_MS = 120_000;

/**
 * Queries, optimistic edits and `newest` meet at this key, so all of them must build it here.
 */
export const brandKitQueryKey = (contextId: ContextId) => ['brand-kit', contextId];

const kitPath = (contextId: ContextId) => apiPath`contexts/${contextId}/brand-kit`;
const logosPath = (contextId: ContextId) => apiPath`contexts/${contextId}/brand-kit/assets`;
/**
 * Takes the status later: `failureMessage('Logo upload failed')(500)` gives "Logo upload failed
 * (500)".
 */
const failureMessage = (what: string) => (status: number) => `${what} (${status})`;
const refetchKit = (contextId: ContextId) =>
  void queryClient.invalidateQueries({ queryKey: brandKitQueryKey(contextId) });

// Describes an optimistic change of the cached kit.
const editKit = (contextId: ContextId, edit: (kit: BrandKitRecord) => BrandKitRecord) => [
  cacheEdit<BrandKitRecord | null>(brandKitQueryKey(contextId), (kit) => kit && edit(kit)),
];

/**
 * Gives null if the response holds no kit. After a PUT this says nothing about whether the kit
 * exists.
 */
async function callBrandKit(contextId: ContextId, call: ApiCall) {
  const { brandKit } = await callApi(kitPath(contextId), { ...call, deadlineMs: DEADLINE_MS });
  return isRecord(brandKit) ? readBrandKit(brandKit) : null;
}

export const fetchBrandKit = (contextId: ContextId, signal?: AbortSignal) =>
  callBrandKit(contextId, {
    signal,
    expects404: true,
    fallbackMessage: failureMessage('Failed to load brand kit'),
  }).catch((error) => {
    // A context without a kit is a normal result, so it becomes null in the cache and not a failed
    // query. Other errors still reach the caller.
    if (hasStatus(error, 404)) return null;
    throw error;
  });

export const useBrandKit = (contextId: ContextId) =>
  useQuery({
    queryKey: brandKitQueryKey(contextId),
    // The signal lets the query library abort the request when the query is cancelled.
    queryFn: ({ signal }) => fetchBrandKit(contextId, signal),
    enabled: contextId !== '',
  });

/** The service replaces whole sections, so this first merges the changes of other users. */
async function saveBrandKit(contextId: ContextId, { before, ...change }: BrandKitChange) {
  // `newest` adds this device's latest changes, which the response may lack.
  const current = newest(brandKitQueryKey(contextId), await fetchBrandKit(contextId));
  // The kit has already been created, for example on another device.
  if (current && !before) return current;
  // Otherwise the PUT would carry only the changed fields, for a kit that no longer exists.
  if (!current && before) throw new Error('Somebody has deleted the brand kit');
  const merged: BrandKitFields = current
    ? mergeChange<BrandKitFields>(change, before ?? {}, current)
    : change;
  // The name and the description are always sent.
  const names = ['name', 'description', ...Object.keys(change)] as (keyof BrandKitFields)[];
  // Takes the merged values, not the raw change. A change of `colors` sends `name`, `description`
  // and `colors`; if the name itself has changed it is listed twice, but stays one member of the
  // object.
  const body = Object.fromEntries(names.map((name) => [name, merged[name]]));
  return makeSure(() =>
    callBrandKit(contextId, {
      method: 'PUT',
      body,
      fallbackMessage: failureMessage('Failed to save brand kit'),
    }),
  );
}

export const useUpsertBrandKit = (contextId: ContextId) =>
  useMutation({
    // Merges a second time, now with the kit just fetched, as the cached one may be older.
    mutationFn: (change: BrandKitChange) => saveBrandKit(contextId, change),
    // The result becomes the third argument of `onError`. While the cache holds no kit there is
    // nothing to edit, so a creation shows only after its success.
    onMutate: ({ before = {}, ...change }) =>
      editOptimistically(
        editKit(contextId, (kit) => ({ ...kit, ...mergeChange<BrandKitFields>(change, before, kit) })),
      ),
    // The function is missing if `onMutate` itself failed, hence the optional call.
    onError: (_error, _body, rollBack) => rollBack?.(),
    // A response without the kit doesn't mean that it was deleted, and null would close an open editor.
    onSuccess: (kit) =>
      kit ? queryClient.setQueryData(brandKitQueryKey(contextId), kit) : refetchKit(contextId),
  });

/**
 * Not optimistic: the kit stays on the screen until the service has confirmed the deletion.
 */
export const useDeleteBrandKit = (contextId: ContextId) =>
  useMutation({
    mutationFn: () =>
      deletion(() =>
        callBrandKit(contextId, {
          method: 'DELETE',
          fallbackMessage: failureMessage('Failed to delete brand kit'),
        }),
      ),
    onSuccess() {
      // Null means "no kit", the same as after a 404, so screens switch at once and the refetch
      // then confirms it.
      queryClient.setQueryData(brandKitQueryKey(contextId), null);
      refetchKit(contextId);
    },
  });

export const useUploadLogo = (contextId: ContextId) =>
  useMutation({
    // The form carries the flag as the text "true" or "false", or leaves it undefined. An empty
    // file name counts as missing, and the slot with the extension of the type takes its place.
    mutationFn: ({ slot, uri, mimeType, fileName, removeBackground }: LogoUpload) =>
      makeSure(() =>
        callApi(logosPath(contextId), {
          form: {
            slot,
            removeBackground: removeBackground?.toString(),
            file: { uri, mimeType, name: fileName || `${slot}.${mimeToExtension(mimeType)}` },
          },
          deadlineMs: LOGO_DEADLINE_MS,
          fallbackMessage: failureMessage('Logo upload failed'),
        }),
      ),
    onSuccess(response, { slot }) {
      // The response describes the one logo, so only its slot is replaced. If no kit is cached,
      // the cache stays as it is and the refetch brings the logo.
      queryClient.setQueryData<BrandKitRecord | null>(
        brandKitQueryKey(contextId),
        (kit) => kit && { ...kit, assets: { ...kit.assets, [slot]: readBrandAsset(response) } },
      );
      refetchKit(contextId);
    },
  });

export const useClearLogo = (contextId: ContextId) =>
  useMutation({
    // The optimistic edit below sets only this slot to undefined and keeps the other logos.
    mutationFn: (slot: LogoSlot) =>
      makeSure(() =>
        callApi(logosPath(contextId), {
          method: 'DELETE',
          body: { slot },
          deadlineMs: DEADLINE_MS,
          fallbackMessage: failureMessage('Failed to clear logo'),
        }),
      ),
    ...optimistically((slot: LogoSlot) =>
      editKit(contextId, (kit) => ({ ...kit, assets: { ...kit.assets, [slot]: undefined } })),
    ),
  });
