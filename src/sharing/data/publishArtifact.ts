import { fetchHarnessSiteBinding } from '@/canvas/data/harnessProject';
import type { CanvasArtifact } from '@/canvas/data/workspace/canvasTabs';
import { callApi } from '@/services/callApi';
import { asRecord, asText } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import type { ArtifactCategory } from './artifactCategories';
import { resolveBoundSiteUrl, resolvePublishedShareUrl, resolveShareWorkspaceProjectId } from './shareUrls';

export type Visibility = 'unlisted' | 'public' | 'private';

export type PublishChoices = { visibility: Visibility; category: ArtifactCategory; tags: string[] };

/** With the choices as the service last confirmed them. Its addresses never change. */
export type PublishedArtifactLink = PublishChoices & { token: string; url: string; siteUrl: string | null };

export type Publication = {
  artifact: CanvasArtifact;
  chatId: string | null;
  /** Its visitors may draw on the contexts and meetings of the chat. */
  inheritAuthorRag: boolean;
  /** The chat has a project of which the artifact didn't know. */
  onBound: (workspaceProjectId: string) => void;
};

const refreshLists = () => void queryClient.invalidateQueries({ queryKey: queryKeys.artifacts.all });

export async function publishArtifact(
  { artifact, chatId, inheritAuthorRag, onBound }: Publication,
  choices: PublishChoices,
): Promise<PublishedArtifactLink> {
  const binding = chatId ? await fetchHarnessSiteBinding(chatId) : null;
  const workspaceProjectId = resolveShareWorkspaceProjectId(artifact.workspaceProjectId, { site: binding });
  if (workspaceProjectId && !artifact.workspaceProjectId) onBound(workspaceProjectId);

  const { title, code, type, language } = artifact;
  const { visibility, category, tags } = choices;
  const answer = await callApi(apiPath`canvas/artifacts`, {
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
  refreshLists();

  const token = asText(answer.token);
  if (!token) throw new Error('The answer names no artifact');
  const publishedSite = asRecord(answer.site);
  const site = {
    slug: asText(publishedSite.slug) ?? asText(answer.slug),
    siteUrl: asText(answer.siteUrl) ?? asText(publishedSite.url),
  };
  return {
    ...choices,
    token,
    url: resolvePublishedShareUrl({ ...site, token, apiUrl: asText(answer.url) }),
    siteUrl: resolveBoundSiteUrl(site),
  };
}

export async function updatePublishedArtifact(token: string, change: Partial<PublishChoices>) {
  await callApi(apiPath`canvas/artifacts/${token}`, { method: 'PATCH', body: change });
  refreshLists();
}
