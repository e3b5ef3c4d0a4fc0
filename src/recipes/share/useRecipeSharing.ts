import { useState } from 'react';
import { useCopy } from '@/i18n/useCopy';
import { getLibraryCopy } from '@/library/library.copy';
import { showAlert } from '@/services/alerts';
import { readRefusal } from '@/services/apiErrors';
import { shareLink } from '@/services/device/files/downloads';
import { openInItsApp } from '@/services/device/pages/webPage';
import { haptics } from '@/services/device/system/haptics';
import { fetchAsUser } from '@/services/fetchAsUser';
import { openOutside } from '@/services/links/links';
import { makeSure } from '@/services/makeOnce';
import { asRecords, asText } from '@/services/parse';
import { apiPath, withRequestDeadline } from '@/services/requests';
import { getCurrentSession } from '@/services/session/session';
import { useClipboard } from '@/ui/hooks/useClipboard';
import { useTemporaryFlag } from '@/ui/hooks/useTemporaryFlag';
import { useUpdateRecipeVisibility } from '../data/recipeChanges';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { COPIED_MS } from './RecipeLinkBox';
import { describeShare, type SharedRecipe, type SocialPlatform } from './shareTargets';

type Platform = SocialPlatform | 'link' | 'qr' | 'native';

/** On a bad connection, the user shouldn't have to wait for longer before they can share. */
const REPORT_DEADLINE_MS = 5000;

export type BlockedShareContext = { id: string; name: string; reason: string };

/** Reports the share. Returns the private contexts for which the service refuses it, if any. */
async function trackShare(recipe_id: string, platform: Platform): Promise<BlockedShareContext[] | null> {
  const accessToken = (await getCurrentSession())?.access_token ?? null;
  const response = await makeSure(() =>
    fetchAsUser(apiPath`recipes/share`, { body: { recipe_id, platform }, accessToken }),
  );
  if (response.status !== 409) return null;
  return asRecords((await readRefusal(response)).body.blocked_contexts, ({ id, name, reason }) => ({
    id: asText(id) ?? '',
    name: asText(name) ?? '',
    reason: asText(reason) ?? '',
  }));
}

/** Shares a recipe. The user first has to agree that a private one becomes unlisted. */
export function useRecipeSharing(recipe: SharedRecipe, onStopped: () => void) {
  const copy = useCopy(getRecipeDetailCopy);
  const { text } = copy;
  const { unavailable, sharingUnavailable } = useCopy(getLibraryCopy);
  const { url, message, addresses } = describeShare(recipe, copy);
  const clipboard = useClipboard(COPIED_MS);
  const [wasCopiedInstead, showCopiedInstead] = useTemporaryFlag(COPIED_MS);
  const [blockedContexts, setBlockedContexts] = useState<BlockedShareContext[]>([]);
  // Set while the user is asked whether to make a private recipe unlisted.
  const [pendingPlatform, setPendingPlatform] = useState<Platform | null>(null);
  const update = useUpdateRecipeVisibility();

  async function reportShare(platform: Platform) {
    // A list if the service refuses, undefined if the request fails or takes long, and null for any other response.
    const refusedContexts = await withRequestDeadline(
      () => trackShare(recipe.id, platform),
      REPORT_DEADLINE_MS,
    ).catch(() => undefined);
    if (refusedContexts !== undefined) setBlockedContexts(refusedContexts ?? []);
    if (refusedContexts) showAlert(text('alert.shareBlocked'), text('alert.shareBlockedDescription'));
    return !refusedContexts;
  }

  /**
   * Browsers allow copying and new windows only directly on a press. So both begin at once, but finish only if
   * `isAllowed` resolves to true.
   */
  async function send(platform: Platform, isReady = Promise.resolve(true)) {
    const isAllowed = isReady.then((ready) => ready && reportShare(platform));
    if (platform === 'link' || platform === 'qr') {
      if (await clipboard.copy(url, isAllowed)) haptics.success();
    } else if (platform !== 'native') {
      const open = platform === 'email' ? openOutside : openInItsApp;
      await open(addresses[platform], isAllowed);
    } else if (await isAllowed) {
      // Safari refuses this if the report took long, as the press is then over.
      const outcome = await shareLink({ title: recipe.title, message }).catch(() =>
        showAlert(unavailable, sharingUnavailable),
      );
      if (outcome === 'copied') showCopiedInstead();
    }
  }

  function makeUnlistedAndShare() {
    const isNowUnlisted = update
      .mutateAsync(
        { recipeId: recipe.id, visibility: 'unlisted' },
        { onSuccess: () => haptics.success(), onSettled: () => setPendingPlatform(null) },
      )
      .then(
        () => true,
        (error) => {
          console.warn('[RecipeShare] Failed to make unlisted before share:', error);
          showAlert(text('alert.couldntUpdate'), text('alert.updateVisibilityFailed'));
          return false;
        },
      );
    if (pendingPlatform) void send(pendingPlatform, isNowUnlisted);
  }

  const stopSharing = () =>
    update
      .mutateAsync(
        { recipeId: recipe.id, visibility: 'private' },
        {
          onSuccess() {
            haptics.success();
            onStopped();
          },
        },
      )
      .catch((error) => {
        console.warn('[RecipeShare] Failed to stop sharing:', error);
        showAlert(text('alert.makePrivate'), text('alert.stopSharingFailed'));
      });

  return {
    url,
    blockedContexts,
    isCopied: clipboard.isCopied || wasCopiedInstead,
    changingTo: update.isPending ? update.variables.visibility : null,
    asksToMakeUnlisted: pendingPlatform !== null,
    share: (platform: Platform) =>
      recipe.visibility === 'private' ? setPendingPlatform(platform) : void send(platform),
    makeUnlistedAndShare,
    cancelUnlisting: () => setPendingPlatform(null),
    stopSharing,
  };
}
