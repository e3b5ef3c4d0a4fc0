/*
 * Loads a chat's links, creates new ones and picks the one to show. Responses pass through
 * `readChatShare`, so the rest of the app sees one shape with defaults filled in. The query and
 * the mutation share the key from `sharesKey`: a created link is shown under it at once, and then
 * the list is marked as outdated. `createChatShare` also reads under that key, to know which links
 * existed before.
 */
import { skipToken, useMutation, useQuery } from '@tanstack/react-query';
import { currentCopy } from '@/i18n/copy';
import { callApi } from '@/services/callApi';
import { haptics } from '@/services/device/system/haptics';
import { makeOnce } from '@/services/makeOnce';
import { asNumber, asRecord, asRecords, asText } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { newest } from '@/services/recentWrites';
import { apiPath } from '@/services/requests';
import { showNew } from '@/services/showChange';
import { trackUpload } from '@/services/unsentWork';
import { getChatShareCopy } from '@/sharing/chatShare.copy';

/** A link with which others can read a chat. */
export type ChatShare = ReturnType<typeof readChatShare>;

/**
 * Accepts either name for the password flag and turns flags such as 1 into booleans. A link counts
 * as active unless the service says `false`, and as public if it has no scope.
 */
const readChatShare = (share: Record<string, unknown>) => ({
  /** Links have no other id than their URL. */
  id: asText(share.share_url) ?? '',
  share_url: asText(share.share_url) ?? '',
  view_count: asNumber(share.view_count) ?? 0,
  fork_count: asNumber(share.fork_count) ?? 0,
  has_password: Boolean(share.has_password || share.password_protected),
  is_active: share.is_active !== false,
  is_expired: Boolean(share.is_expired),
  share_scope: String(share.share_scope ?? 'public'),
});

const sharesPath = (chatId: string) => apiPath`chats/${chatId}/share`;
const sharesKey = (chatId: string) => ['chatShares', chatId];

export const fetchChatShares = (chatId: string) =>
  callApi(sharesPath(chatId), {
    fallbackMessage: 'Failed to fetch chat shares',
    // The list may come bare or under `shares`.
    parse: (response) => asRecords(asRecord(response).shares ?? response, readChatShare),
  });

type NewShare = { chatId: string; password?: string; expires_in_hours?: number };

/**
 * Notes the known URLs before sending, as afterwards an old link would look the same as the new
 * one. If that request fails, creation goes on with what `newest` has for the key.
 */
export async function createChatShare({ chatId, password, expires_in_hours }: NewShare) {
  // Needed to recognise the new link if the response is lost.
  const sharesBefore = await fetchChatShares(chatId).catch(() => null);
  const knownUrls = newest(sharesKey(chatId), sharesBefore)?.map(({ share_url }) => share_url);
  // The name includes the password and the expiry, so a link with other choices counts as a
  // different task. In the lookup, if "a" was known and the list now has "b" and "a", only "b" can
  // be the new link. Without known URLs, it returns undefined instead of guessing.
  return makeOnce(
    `chat link ${JSON.stringify([chatId, password, expires_in_hours])}`,
    () =>
      callApi(sharesPath(chatId), {
        body: { password: password || undefined, expires_in_hours: expires_in_hours || undefined },
        fallbackMessage: currentCopy(getChatShareCopy).createFailed,
        parse: (response) => readChatShare(asRecord(asRecord(response).share ?? response)),
      }),
    // Looks for a new link, with a password if this one should have one.
    async () =>
      knownUrls &&
      (await fetchChatShares(chatId)).find(
        ({ share_url, has_password }) => !knownUrls.includes(share_url) && has_password === Boolean(password),
      ),
  );
}

/**
 * Without a chat, `skipToken` keeps the query from running. Data younger than 30 seconds is used
 * again without a new request when a component mounts.
 */
export const useChatShares = (chatId?: string | null) =>
  useQuery({
    queryKey: sharesKey(chatId ?? ''),
    queryFn: chatId ? () => fetchChatShares(chatId) : skipToken,
    staleTime: 30_000,
  });

export const useCreateChatShare = () =>
  useMutation({
    mutationFn: (share: NewShare) => trackUpload(createChatShare(share)),
    retry: false,
    onSuccess(share, { chatId }) {
      haptics.success();
      // Puts the link on screen without waiting for the next fetch, which may not list it yet.
      showNew(sharesKey(chatId), share, 'first');
    },
    // The link may have been created despite a failure.
    onSettled(_share, _error, { chatId }) {
      void queryClient.invalidateQueries({ queryKey: sharesKey(chatId) });
    },
  });

/** Returns the link to show. If the organisation forbids public sharing, public links are hidden. */
export const findActiveShare = (shares: ChatShare[], isRestricted: boolean) =>
  shares.find(
    ({ is_active, is_expired, share_scope }) =>
      is_active && !is_expired && !(isRestricted && share_scope === 'public'),
  );
