import { callApi } from '@/services/callApi';
import type { LibraryProjectId } from '@/services/ids';
import { asNumber, asRecord, asRecords, asText, asTexts } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { parseUrl } from '@/services/urls';

// A chat's "project" contains the files that agents (the "harness") have made in it, sometimes a website.

export type ProjectFile = { path: string; name: string; kind: 'text' | 'other'; mime: string; bytes: number };

export type HarnessProjectSite = {
  previewUrl: string | null;
  /** The site's project in the library. */
  workspaceProjectId: string | null;
  pages: string[];
};

export type ProjectListing = {
  id: LibraryProjectId | null;
  files: ProjectFile[];
  /** The path of the first page. */
  entry: string | null;
  /** False if the page is only scaffolding. */
  entryAuthored: boolean;
  site: HarnessProjectSite | null;
};

const PROJECT_ID = /^[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}$/i;

/**
 * Reads the project from URLs such as "/api/chats/c1/project?project=…". "unclear" means several projects, or an
 * invalid id.
 */
export function projectFromAttachments(
  chatId: string,
  attachments: { url?: string }[],
): 'none' | 'unclear' | { id: LibraryProjectId } {
  const projectIds = attachments.flatMap(({ url }) => {
    // Only the path matters, so a relative URL can have any base.
    const address = url ? parseUrl(url, 'https://base.invalid') : null;
    if (address?.pathname !== `/api/chats/${chatId}/project`) return [];
    // The chat's own project has the chat's id.
    return [address.searchParams.get('project') ?? chatId];
  });
  const [id, ...others] = new Set(projectIds);
  if (id === undefined) return 'none';
  return others.length > 0 || (id !== chatId && !PROJECT_ID.test(id)) ? 'unclear' : { id };
}

/** Returns null if the project has no files, or if the request fails. */
export async function fetchHarnessProjectListing(
  chatId: string,
  projectId?: LibraryProjectId,
): Promise<ProjectListing | null> {
  const response = asRecord(await requestProject(chatId, { project: projectId }));
  const files = asRecords(response.files, (file) => ({
    path: asText(file.path) ?? '',
    name: asText(file.name) ?? '',
    kind: file.kind === 'text' ? ('text' as const) : ('other' as const),
    mime: asText(file.mime) ?? '',
    bytes: asNumber(file.bytes) ?? 0,
  }));
  if (files.length === 0) return null;
  return {
    id: asText(response.id) ?? projectId ?? null,
    files,
    entry: asText(response.entry),
    entryAuthored: response.entryAuthored === true,
    site: parseHarnessProjectSite(response.site),
  };
}

export const fetchHarnessSiteBinding = async (chatId: string) =>
  parseHarnessProjectSite(asRecord(await requestProject(chatId, {})).site);

function parseHarnessProjectSite(value: unknown): HarnessProjectSite | null {
  const { previewUrl, workspaceProjectId, pages } = asRecord(value);
  const site = {
    previewUrl: asText(previewUrl),
    workspaceProjectId: asText(workspaceProjectId),
    pages: asTexts(pages),
  };
  return site.previewUrl || site.workspaceProjectId || site.pages.length > 0 ? site : null;
}

/** Returns null if the file isn't available. */
export async function fetchHarnessProjectFile(
  chatId: string,
  path: string,
  projectId?: LibraryProjectId | null,
): Promise<{ content: string } | { url: string } | null> {
  const response = asRecord(await requestProject(chatId, { path, project: projectId }));
  if (response.tooLarge === true) return null;
  if (typeof response.content === 'string') return { content: response.content };
  const url = asText(response.url);
  return url ? { url } : null;
}

export const projectPdfFiles = ({ files }: ProjectListing) =>
  files.filter(({ mime, path }) => mime === 'application/pdf' || /\.pdf$/i.test(path));

/** Most chats have no project, so a 404 is normal. A project that a link names may be new, so its 404 is retried. */
const requestProject = (chatId: string, query: { path?: string; project?: string | null }) =>
  callApi(apiPath`chats/${chatId}/project`, { query, expects404: query.project ? undefined : true }).catch(
    () => null,
  );
