import { fetchHarnessSiteBinding } from '@/canvas/data/harnessProject';
import type { CanvasArtifact } from '@/canvas/data/workspace/canvasTabs';
import { readPublishedPages } from '@/canvas/data/workspace/publishedPages';
import { fetchWorkspaceSite } from '@/library/projects/data/libraryProjects';
import { callApi } from '@/services/callApi';
import { deviceRecords } from '@/services/deviceRecords';
import { makeSure } from '@/services/makeOnce';
import { findLostResult, makeOnceAcrossRestarts } from '@/services/makeOnceAcrossRestarts';
import { asRecord, asRecords, asText } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { digest } from '@/services/textDigest';
import type { ArtifactCategory } from './artifactCategories';
import { type pagesOfArtifact, readKnownTokens } from './artifactPages';
import { resolveBoundSiteUrl, resolvePublishedShareUrl, resolveShareWorkspaceProjectId } from './shareUrls';

// Publishes an artifact as a web page. If the service has created the page but its response got lost, publishing the
// same text again finds and updates that page.

export type Visibility = 'unlisted' | 'public' | 'private';

export type PublishChoices = { visibility: Visibility; category: ArtifactCategory; tags: string[] };

/**
 * Has the choices that apply to the page, as far as the app knows. `siteUrl` is set if the page belongs to a website.
 */
export type PublishedArtifactLink = PublishChoices & { token: string; url: string; siteUrl: string | null };

export type Publication = {
  artifact: CanvasArtifact;
  chatId: string | null;
  /** Whether the page's visitors can use the contexts and meetings of the chat. */
  inheritAuthorRag: boolean;
  /** Called if the chat has a project that the artifact doesn't know yet. */
  onProjectFound: (workspaceProjectId: string) => void;
};

/** A connection can hang without closing. */
const DEADLINE_MS = 20_000;
const PUBLISHING_DEADLINE_MS = 60_000;

const refreshLists = () => void queryClient.invalidateQueries({ queryKey: queryKeys.artifacts.all });

const fetchOwnPages = () =>
  callApi(apiPath`canvas/artifacts`, {
    query: { limit: 20, offset: 0, sort: 'newest', scope: 'mine' },
    deadlineMs: DEADLINE_MS,
    parse: (response) =>
      asRecords(asRecord(response).artifacts, ({ token, title, type }) => ({
        token: asText(token) ?? '',
        title: asText(title) ?? '',
        type,
      })),
  });

/** `addLostPage` adds the `token` of the page that the attempt has created. */
const lastAttempts = deviceRecords('marrowtide:lastSent:', { days: 3 });

/**
 * Finds the page of an attempt whose response was lost: the oldest one with this title and type that isn't `known`.
 * Later ones were published elsewhere.
 */
async function findLostPage({ title, type }: { title?: unknown; type?: unknown }, known: string[]) {
  const knownTokens = [...known, ...(await readKnownTokens())];
  const pages = await fetchOwnPages();
  return pages.findLast(
    (page) => !knownTokens.includes(page.token) && page.title === title && page.type === type,
  );
}

/** If the last attempt to publish seemed to fail but has created a page, remembers that page. */
export async function addLostPage(artifactId: string, artifactPages: ReturnType<typeof pagesOfArtifact>) {
  const record = lastAttempts.at(artifactId);
  const lastAttempt = await record.read();
  if (!lastAttempt) return;
  // `findLostResult` only looks for a page if the response to that attempt was lost.
  await findLostResult(`${lastAttempt.key}`, async (_earliestTime, tokensBefore) => {
    await artifactPages.refresh();
    const knownTokens = (await artifactPages.readAll()).map(({ token }) => token);
    const token = (await findLostPage(lastAttempt, [...tokensBefore, ...knownTokens]))?.token;
    // Adds the visibility that was chosen in that attempt.
    const [page] = readPublishedPages([{ ...lastAttempt, token }]);
    if (!page) return undefined;
    await record.write({ ...lastAttempt, token });
    await artifactPages.remember(page);
    return page;
  });
}

export async function publishArtifact(
  { artifact, chatId, inheritAuthorRag, onProjectFound }: Publication,
  choices: PublishChoices,
): Promise<PublishedArtifactLink> {
  const [chatSite, pagesBefore] = await Promise.all([
    chatId ? fetchHarnessSiteBinding(chatId) : null,
    fetchOwnPages(),
  ]);
  const workspaceProjectId = resolveShareWorkspaceProjectId(artifact.workspaceProjectId, { site: chatSite });
  if (workspaceProjectId && !artifact.workspaceProjectId) onProjectFound(workspaceProjectId);

  const { id, title, code, type, language } = artifact;
  const { visibility, category, tags } = choices;

  async function updatePage(token: string) {
    // The choices may have changed since the earlier attempt.
    for (const change of [{ visibility }, { category }, { tags }])
      await updatePublishedArtifact(token, change);
    const site = workspaceProjectId ? await fetchWorkspaceSite(workspaceProjectId).catch(() => null) : null;
    return linkOf(choices, { token, siteUrl: site?.url });
  }

  const key = `page ${id} ${digest(JSON.stringify([type, title, code, inheritAuthorRag]))}`;
  const record = lastAttempts.at(id);
  const lastAttempt = await record.read();
  // The page that `addLostPage` has found for the same text.
  const earlierPage =
    lastAttempt?.key === key && pagesBefore.find(({ token }) => token === lastAttempt.token);
  if (earlierPage) {
    const link = await updatePage(earlierPage.token);
    await record.remove();
    return link;
  }
  await record.write({ key, title, type, visibility });

  // After a lost response, this looks for a page that didn't exist before.
  return makeOnceAcrossRestarts(
    key,
    async () => {
      const response = await callApi(apiPath`canvas/artifacts`, {
        deadlineMs: PUBLISHING_DEADLINE_MS,
        body: {
          title,
          code,
          type,
          language,
          visibility,
          chatId,
          category,
          tags,
          inheritAuthorRag,
          workspaceProjectId,
        },
      });
      const publishedSite = asRecord(response.site);
      return linkOf(choices, {
        token: asText(response.token),
        apiUrl: asText(response.url),
        slug: asText(publishedSite.slug) ?? asText(response.slug),
        siteUrl: asText(response.siteUrl) ?? asText(publishedSite.url),
      });
    },
    async (_earliestTime, tokensBefore) => {
      const page = await findLostPage(artifact, tokensBefore);
      return page && updatePage(page.token);
    },
    pagesBefore.map(({ token }) => token),
  ).finally(refreshLists);
}

type PageAddress = {
  token: string | null;
  apiUrl?: string | null;
  slug?: string | null;
  siteUrl?: string | null;
};

function linkOf(choices: PublishChoices, { token, apiUrl, ...site }: PageAddress): PublishedArtifactLink {
  if (!token) throw new Error('The response has no artifact token');
  return {
    ...choices,
    token,
    url: resolvePublishedShareUrl({ ...site, token, apiUrl }),
    siteUrl: resolveBoundSiteUrl(site),
  };
}

export const updatePublishedArtifact = (token: string, change: Partial<PublishChoices>) =>
  makeSure(() =>
    callApi(apiPath`canvas/artifacts/${token}`, {
      method: 'PATCH',
      body: change,
      deadlineMs: DEADLINE_MS,
    }),
  ).finally(refreshLists);
