import { readNewestFirst, selectListedChats } from '@/chat/data/chats';
import type { LibraryProjectId } from '@/services/ids';
import { makeOnce } from '@/services/makeOnce';
import { searchSpellings } from '@/services/normalizeForSearch';
import { asNumber, asRecord, asText, asTexts } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { untilUserChange } from '@/services/session/userChange';
import { listAttachedLibraryProjects } from './attachedProjects';
import { LOAD_FAILED, projectFailure, requestProjects, sanitizeSite } from './projectRequest';

/** A document or website of several files, which chats can edit. */
export type LibraryProject = ReturnType<typeof readProject>;

export type LibraryProjectPage = { projects: LibraryProject[]; nextOffset: number | null };

export const MAX_PROJECT_NAME_LENGTH = 120;

export const isRevision = (value: unknown): value is number =>
  Number.isSafeInteger(value) && Number(value) >= 0;

function readProject(project: Record<string, unknown>) {
  const { id, file_count } = project;
  if (typeof id !== 'string' || typeof file_count !== 'number') throw projectFailure(LOAD_FAILED);
  return {
    id,
    file_count,
    title: asText(project.title),
    // Goes up with every change. A request with an old revision is refused.
    revision: asNumber(project.revision),
    updated_at: asText(project.updated_at),
    // The kind of project, such as "canvas-documents-v1".
    profile: asText(project.profile) ?? '',
    /** Undefined if the response doesn't say: `useProjectSite` then loads it. */
    site: project.site === undefined ? undefined : sanitizeSite(project.site),
    last_chat_id: asText(project.last_chat_id),
    // The workspace from which the project's website is published.
    workspace_project_id: asText(project.workspace_project_id),
    chat_ids: asTexts(project.chat_ids),
  };
}

export async function listLibraryProjects(
  search: string,
  offset = 0,
  signal?: AbortSignal,
): Promise<LibraryProjectPage> {
  const load = (q: string) => requestProjects(apiPath`library/projects`, { query: { q, offset }, signal });
  const isFound = ({ projects }: { projects?: unknown }) => !Array.isArray(projects) || projects.length > 0;
  const { projects, nextOffset } = await searchSpellings(search, load, isFound);
  if (!Array.isArray(projects)) throw projectFailure(LOAD_FAILED);
  return {
    projects: projects.map(asRecord).map(readProject),
    nextOffset: typeof nextOffset === 'number' && nextOffset > offset ? nextOffset : null,
  };
}

export async function renameLibraryProject(project: LibraryProject, name: string): Promise<LibraryProject> {
  const title = name.trim();
  if (!title || title.length > MAX_PROJECT_NAME_LENGTH)
    throw projectFailure('Enter a project name of 1–120 characters.');
  if (!isRevision(project.revision)) throw projectFailure('Reload this project before renaming it.');

  async function findRenamed() {
    const { projects } = await listLibraryProjects(title);
    const current = projects.find(({ id }) => id === project.id);
    return current?.title === title ? { project: current } : undefined;
  }
  const response = await makeOnce<{ project?: unknown }>(
    `name ${project.id} ${title}`,
    () =>
      requestProjects(apiPath`library/projects/${project.id}`, {
        method: 'PATCH',
        body: { title, revision: project.revision },
        failure: 'The project could not be renamed. Please retry.',
      }),
    findRenamed,
  ).catch(async (error) => {
    // If an earlier response got lost, the project may already have the new name. The service then refuses the outdated
    // `revision`.
    const renamed = await findRenamed().catch(() => undefined);
    if (!renamed) throw error;
    return renamed;
  });
  const saved = asRecord(response.project);
  if (saved.id !== project.id || typeof saved.title !== 'string' || !Number.isSafeInteger(saved.revision))
    throw projectFailure('The saved name could not be confirmed. Reload the list.');
  return readProject({ ...project, ...saved, file_count: asNumber(saved.file_count) ?? project.file_count });
}

const CHATS_TO_CHECK = 5;
const fetchNewestChats = () => readNewestFirst(selectListedChats(), untilUserChange(), CHATS_TO_CHECK);

/** Starts a new chat with the project. */
export async function continueLibraryProject(projectId: LibraryProjectId) {
  // After a lost response, `makeOnce` keeps this list, and the retry looks for a chat that isn't on it.
  const knownIds = (await fetchNewestChats()).map(({ id }) => id);
  return makeOnce(
    `chat with project ${projectId}`,
    async () => {
      const path = apiPath`library/projects/${projectId}/continue`;
      const chatId = asText((await requestProjects(path, { method: 'POST' })).chatId);
      if (!chatId) throw projectFailure('The new chat could not be opened.');
      return chatId;
    },
    async () => {
      // The project is attached to the new chat.
      for (const { id } of await fetchNewestChats()) {
        if (knownIds.includes(id)) continue;
        if ((await listAttachedLibraryProjects(id)).some((project) => project.id === projectId)) return id;
      }
    },
  );
}

export async function fetchWorkspaceSite(workspaceId: string, signal?: AbortSignal) {
  const failure = 'Site status could not be loaded.';
  return sanitizeSite(
    (await requestProjects(apiPath`workspaces/${workspaceId}/publish`, { signal, failure })).site,
  );
}
