import { callApi } from '@/services/callApi';
import type { LibraryProjectId } from '@/services/ids';
import { asNumber, asRecord, asRecords, asText, asTexts } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { parseUrl } from '@/services/urls';

/** One file of a project that an agent turn delivered. */
export type ProjectFile = { path: string; name: string; kind: 'text' | 'other'; mime: string; bytes: number };

export type HarnessProjectSite = {
  previewUrl: string | null;
  workspaceProjectId: string | null;
  pages: string[];
};

export type ProjectListing = {
  id: LibraryProjectId | null;
  files: ProjectFile[];
  /** The path of the first page. */
  entry: string | null;
  entryAuthored: boolean;
  site: HarnessProjectSite | null;
};

const PROJECT_ID = /^[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}$/i;

/** The project that a message's files belong to. "unclear": several, or an id that can't be one. */
export function projectFromAttachments(
  chatId: string,
  attachments: { url?: string }[],
): 'none' | 'unclear' | { id: LibraryProjectId } {
  const named = attachments.flatMap(({ url }) => {
    // Only the path counts, so it doesn't matter where a relative address leads.
    const address = url ? parseUrl(url, 'https://base.invalid') : null;
    if (address?.pathname !== `/api/chats/${chatId}/project`) return [];
    return [address.searchParams.get('project') ?? chatId];
  });
  const [id, ...others] = new Set(named);
  if (id === undefined) return 'none';
  return others.length > 0 || (id !== chatId && !PROJECT_ID.test(id)) ? 'unclear' : { id };
}

/** Null when the chat has no project with files, or nobody can tell. */
export async function fetchHarnessProjectListing(
  chatId: string,
  projectId?: LibraryProjectId,
): Promise<ProjectListing | null> {
  const answer = asRecord(await ask(chatId, { project: projectId }));
  const files = asRecords(answer.files, (file) => ({
    path: asText(file.path) ?? '',
    name: asText(file.name) ?? '',
    kind: file.kind === 'text' ? ('text' as const) : ('other' as const),
    mime: asText(file.mime) ?? '',
    bytes: asNumber(file.bytes) ?? 0,
  }));
  if (files.length === 0) return null;
  return {
    id: asText(answer.id) ?? projectId ?? null,
    files,
    entry: asText(answer.entry),
    entryAuthored: answer.entryAuthored === true,
    site: parseHarnessProjectSite(answer.site),
  };
}

/** Where the chat's own project is hosted, if it is. */
export const fetchHarnessSiteBinding = async (chatId: string) =>
  parseHarnessProjectSite(asRecord(await ask(chatId, {})).site);

function parseHarnessProjectSite(value: unknown): HarnessProjectSite | null {
  const { previewUrl, workspaceProjectId, pages } = asRecord(value);
  const site = {
    previewUrl: asText(previewUrl),
    workspaceProjectId: asText(workspaceProjectId),
    pages: asTexts(pages),
  };
  return site.previewUrl || site.workspaceProjectId || site.pages.length > 0 ? site : null;
}

/** A file's text, or where it can be had; null when neither can be. */
export async function fetchHarnessProjectFile(
  chatId: string,
  path: string,
  projectId?: LibraryProjectId | null,
): Promise<{ content: string } | { url: string } | null> {
  const answer = asRecord(await ask(chatId, { path, project: projectId }));
  if (answer.tooLarge === true) return null;
  if (typeof answer.content === 'string') return { content: answer.content };
  const url = asText(answer.url);
  return url ? { url } : null;
}

export const projectPdfFiles = ({ files }: ProjectListing) =>
  files.filter(({ mime, path }) => mime === 'application/pdf' || /\.pdf$/i.test(path));

/** Most chats have no project. One that a link names was made, and may be late. */
const ask = (chatId: string, query: { path?: string; project?: string | null }) =>
  callApi(apiPath`chats/${chatId}/project`, { query, mayLack: query.project ? undefined : true }).catch(
    () => null,
  );
