import { hasStatus } from '@/services/apiErrors';
import { mayHaveActed } from '@/services/makeOnce';
import type { ArtifactPage, pagesOfArtifact } from './artifactPages';
import {
  type PublishChoices,
  type PublishedArtifactLink,
  updatePublishedArtifact,
  type Visibility,
} from './publishArtifact';
import { type ChangeResult, describeFailure, type Failure } from './publishingState';

// Each time an artifact is published, it gets a new page, and the earlier ones stay online. The visibility chosen for
// the newest page limits them as well.

const VISIBILITY_RANK = { private: 0, unlisted: 1, public: 2 };
const narrowest = (a: Visibility, b: Visibility) => (VISIBILITY_RANK[a] < VISIBILITY_RANK[b] ? a : b);

/** After a lost response, assumes the wider visibility: the sheet must not promise more privacy than there is. */
const afterLostResponse = (link: PublishedArtifactLink, { visibility }: Partial<PublishChoices>) =>
  visibility && VISIBILITY_RANK[visibility] > VISIBILITY_RANK[link.visibility]
    ? { ...link, visibility }
    : link;

export const changePage = (
  token: string,
  change: Partial<PublishChoices>,
  failureIfRefused: Failure,
): Promise<ChangeResult> =>
  updatePublishedArtifact(token, change).then(
    () => ({ failure: null, applyToLink: (link) => ({ ...link, ...change }) }),
    (error) => ({
      failure: describeFailure(error, 'published artifact update', failureIfRefused),
      applyToLink: (link) => (mayHaveActed(error) ? afterLostResponse(link, change) : link),
    }),
  );

/**
 * Returns the earlier pages that have to change, with their new visibility: the chosen one, but never wider than before
 * the user's first choice (`originalPages`). A page that was "unlisted" can become "private", but not "public".
 * `openPages` are the pages that others can open now.
 */
export function findPagesToChange(
  originalPages: ArtifactPage[],
  openPages: ArtifactPage[],
  visibility: Visibility,
) {
  const allowedPages = originalPages.map((page) => ({
    ...page,
    visibility: narrowest(page.visibility, visibility),
  }));
  const visibilityNow = (token: string) =>
    openPages.find((page) => page.token === token)?.visibility ?? 'private';
  return {
    pagesToChange: allowedPages.filter((page) => page.visibility !== visibilityNow(page.token)),
    limitsEarlierPages: originalPages.some(
      (page) => narrowest(page.visibility, visibility) !== page.visibility,
    ),
  };
}

export async function changeEarlierPage(
  page: ArtifactPage,
  artifactPages: ReturnType<typeof pagesOfArtifact>,
): Promise<'changed' | 'deleted' | { failure: Failure }> {
  try {
    await updatePublishedArtifact(page.token, { visibility: page.visibility });
    await artifactPages.remember(page);
    return 'changed';
  } catch (error) {
    if (!hasStatus(error, 404))
      return { failure: describeFailure(error, 'published artifact update', 'updateVisibilityFailed') };
    // Nobody can open a deleted page, so it counts as private.
    await artifactPages.remember({ ...page, visibility: 'private' });
    return 'deleted';
  }
}
