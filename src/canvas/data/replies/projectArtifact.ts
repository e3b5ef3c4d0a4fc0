import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import type { LibraryProjectId } from '@/services/ids';
import {
  fetchHarnessProjectFile,
  fetchHarnessProjectListing,
  type ProjectFile,
  type ProjectListing,
} from '../harnessProject';
import { type CanvasArtifact, harnessProjectTabId, harnessScope } from '../workspace/canvasTabs';

type ProjectOpenTarget = { file: ProjectFile; as: 'html' | 'markdown' | 'code' };

const isPage = ({ path }: ProjectFile) => /\.html?$/i.test(path);
const isMarkdown = ({ path, mime }: ProjectFile) =>
  /\.(?:mdx?|markdown)$/i.test(path) || mime === 'text/markdown';
const lastPart = (path: string) => path.slice(path.lastIndexOf('/') + 1);

/** Files that the user has attached are stored as "uploads/<uuid>-notes.md". */
const STORED_NAME = /^[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}-/i;

const targetFor = (file: ProjectFile): ProjectOpenTarget => ({
  file,
  as: isPage(file) || file.mime === 'text/html' ? 'html' : isMarkdown(file) ? 'markdown' : 'code',
});

/**
 * Picks the file that the canvas opens: the entry page if somebody has written it (`entryAuthored`), else a document,
 * else another page or text. Never picks a file that the user has attached, as that isn't a result.
 */
export function pickProjectOpenTarget({
  files,
  entry,
  entryAuthored,
}: ProjectListing): ProjectOpenTarget | null {
  const texts = files.filter(({ kind, path }) => kind === 'text' && !STORED_NAME.test(lastPart(path)));
  const entryPage = entryAuthored && texts.find(({ path }) => path === entry);
  if (entryPage) return targetFor(entryPage);

  const [wellKnown] = ['README.md', 'document.md', 'index.md'].flatMap((known) =>
    texts.filter(({ path, name }) => path === known || name === known),
  );
  const document = wellKnown ?? texts.find(isMarkdown);
  if (document) return { file: document, as: 'markdown' };

  // Here, the entry page is only scaffolding.
  const others = texts.filter(({ path }) => path !== entry);
  const file = others.find(isPage) ?? others[0];
  return file ? targetFor(file) : null;
}

/** Returns null if there is no text to open, or if it can't be loaded. */
export async function recoverHarnessProjectArtifact(
  chatId: string,
  messageId: string,
  projectId?: LibraryProjectId,
): Promise<CanvasArtifact | null> {
  const listing = await fetchHarnessProjectListing(chatId, projectId);
  const target = listing && pickProjectOpenTarget(listing);
  if (!target) return null;
  const { path, name } = target.file;
  const result = await fetchHarnessProjectFile(chatId, path, listing.id);
  if (!result || !('content' in result)) return null;

  const isEntryPage = path === listing.entry && target.as === 'html';
  const site = isEntryPage ? listing.site : null;
  return {
    id: isEntryPage
      ? harnessProjectTabId(chatId, listing.id)
      : `harness-file:${harnessScope(chatId, listing.id)}:${path}`,
    type: target.as,
    title: name.trim() || lastPart(path) || currentIosUiText(chatTexts, 'Document'),
    code: result.content,
    language: target.as === 'code' ? 'plaintext' : target.as,
    messageId,
    previewUrl: site?.previewUrl ?? undefined,
    workspaceProjectId: site?.workspaceProjectId ?? undefined,
    sitePages: site?.pages.length ? site.pages : undefined,
  };
}

/** Restores the user's name for a file that the user has attached. */
export async function withListedTitle(chatId: string, tab: CanvasArtifact, projectId?: LibraryProjectId) {
  if (!tab.id.startsWith('harness-file:') || !STORED_NAME.test(tab.title)) return tab;
  // The id is "harness-file:CHAT:PROJECT:PATH", or "harness-file:CHAT:PATH" for the chat's own project.
  const projectOrPath = tab.id.split(':')[2];
  const project =
    projectId ??
    (projectOrPath && projectOrPath !== chatId && !projectOrPath.includes('/') ? projectOrPath : undefined);
  const listing = await fetchHarnessProjectListing(chatId, project);
  const title = listing?.files.find(({ path }) => lastPart(path) === tab.title)?.name.trim();
  return title ? { ...tab, title } : tab;
}
