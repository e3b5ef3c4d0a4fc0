import type { LibraryProjectId } from '@/services/ids';
import { digest } from '@/services/textDigest';
import type { ArtifactType } from '../artifactType';
import { joinPublishedPages, type PublishedPage } from './publishedPages';

/** What can be opened in the canvas. The field names are stored on the device and on the service. */
export type CanvasArtifact = {
  id: string;
  type: ArtifactType;
  title: string;
  code: string;
  language?: string;
  messageId?: string;
  /** Of the published copy. A page's storage belongs to it. */
  token?: string;
  sourceProjectId?: LibraryProjectId;
  previewUrl?: string | null;
  previewVersion?: unknown;
  workspaceProjectId?: string | null;
  sitePages?: string[];
  /** The text from which a delivered document was made. */
  documentBaseCode?: string;
  /** The event by which a run has delivered the text here last. */
  delivery?: { runId: string; eventId: number };
  updatedAt?: string;
  /** The digest of the text that the app itself put here last. Any other text has words of the user in it. */
  given?: string;
  /** The digest of the assistant's last edit that was taken or refused here. */
  handledEdit?: string;
  /** A whole new text has taken the place of another, and its user hasn't put the note about that away. */
  isRewritten?: boolean;
  /** What the chat drew on for the text, which then shows only once its user has taken it by a press. */
  takenBeside?: string;
  /** Published from it on any of the user's devices. */
  madePages?: PublishedPage[];
};

/** Only the service marks a tab as "superseded"; such a tab is never offered again. */
export type CanvasTab = CanvasArtifact & { archivedReason?: 'user_closed' | 'superseded' };

export const isEdited = ({ code, given }: CanvasTab) => code !== '' && given !== digest(code);

/** The user has written in it, or has had its document rewritten or restored since it was last delivered. */
export const isWanted = (tab: CanvasTab) => isEdited(tab) || tab.isRewritten !== undefined;

/** A text in its document. */
export const fingerprint = ({ id, code }: CanvasTab) => digest(`${id}\n${code}`);

export const closed = (tab: CanvasTab): CanvasTab => ({ ...tab, archivedReason: 'user_closed' });

/**
 * The text of a document that is gone on the service, as a document of its own. It has the same id on each of the
 * user's devices.
 */
export const survivorOf = (tab: CanvasTab): CanvasTab => {
  const { type, title, code, language, messageId, given, updatedAt, madePages } = tab;
  return {
    id: `harness-kept:${fingerprint(tab)}`,
    type,
    title,
    code,
    language,
    messageId,
    given,
    updatedAt,
    madePages,
  };
};

export const isRestorable = (tab: CanvasTab) => tab.archivedReason !== 'superseded';

/** Such an id names a thing on the service, not a message. */
export const isStableArtifactId = (id: string) => id.startsWith('harness-');

/** A chat's own project has the chat's id, which isn't repeated. */
export const harnessScope = (chatId: string, projectId?: LibraryProjectId | null) =>
  projectId && projectId !== chatId ? `${chatId}:${projectId}` : chatId;

export const harnessProjectTabId = (chatId: string, projectId?: LibraryProjectId | null) =>
  `harness-project:${harnessScope(chatId, projectId)}`;

export const harnessDocTabId = (chatId: string, docId: string) => `harness-doc:${chatId}:${docId}`;

type FrameIds = {
  canvasTabId?: string;
  docId?: string;
  projectId?: LibraryProjectId;
  chatId?: string | null;
};

export function harnessFrameTabId({ canvasTabId, docId, projectId, chatId }: FrameIds): string | null {
  if (canvasTabId) return canvasTabId;
  if (!chatId) return null;
  return docId ? harnessDocTabId(chatId, docId) : harnessProjectTabId(chatId, projectId);
}

/** "harness-doc:c1:plan" and "harness-file:c1:docs/plan.md" are one document: both give "c1|plan". */
export function harnessDocumentKey(id: string): string | null {
  const match =
    /^harness-doc:([^:]+):([^:]+)$/.exec(id) ??
    /^harness-file:([^:]+):(?:[^:]*:)?docs\/([^:/]+)\.md$/.exec(id);
  return match && `${match[1]}|${match[2]}`;
}

/** A message holds at most one tab of each type. */
export function isSameCanvasTab(a: CanvasArtifact, b: CanvasArtifact): boolean {
  if (a.id && a.id === b.id) return true;
  const key = harnessDocumentKey(a.id);
  if (key !== null && key === harnessDocumentKey(b.id)) return true;
  if (isStableArtifactId(a.id) || isStableArtifactId(b.id)) return false;
  return Boolean(a.messageId) && a.messageId === b.messageId && a.type === b.type;
}

export const findMatchingTab = (tabs: CanvasTab[], artifact: CanvasArtifact) =>
  tabs.find(({ id }) => id === artifact.id) ?? tabs.find((tab) => isSameCanvasTab(tab, artifact));

export const withoutMatchingTabs = (tabs: CanvasTab[], artifact: CanvasArtifact) =>
  tabs.filter((tab) => !isSameCanvasTab(tab, artifact));

export const hasHarnessArtifactForMessage = (tabs: CanvasTab[], messageId: string) =>
  tabs.some((tab) => isStableArtifactId(tab.id) && tab.messageId === messageId);

export const hasHarnessHtmlTab = (tabs: CanvasTab[], messageId: string) =>
  tabs.some(
    (tab) => tab.type === 'html' && (tab.id.startsWith('harness-project:') || tab.messageId === messageId),
  );

/** An artifact without code only renames the tab: its text and its site stay. */
export function mergeOpenedArtifact(tab: CanvasTab, artifact: CanvasArtifact): CanvasTab {
  const merged: CanvasTab = {
    ...tab,
    title: artifact.title || tab.title,
    type: artifact.type || tab.type,
    language: artifact.language ?? tab.language,
    messageId: artifact.messageId ?? tab.messageId,
    sourceProjectId: artifact.sourceProjectId ?? tab.sourceProjectId,
    previewVersion: artifact.previewVersion ?? tab.previewVersion,
    token: artifact.token ?? tab.token,
  };
  if (!artifact.code) return merged;

  // A null is an answer here: it clears the tab's value.
  const given = (field: 'previewUrl' | 'workspaceProjectId') =>
    artifact[field] === undefined ? (tab[field] ?? null) : artifact[field];
  return {
    ...merged,
    code: artifact.code,
    given: artifact.code === tab.code ? tab.given : (artifact.given ?? digest(artifact.code)),
    delivery: artifact.delivery ?? tab.delivery,
    isRewritten: artifact.code === tab.code ? tab.isRewritten : undefined,
    updatedAt: new Date().toISOString(),
    previewUrl: given('previewUrl'),
    workspaceProjectId: given('workspaceProjectId'),
    sitePages: artifact.sitePages ?? tab.sitePages ?? [],
  };
}

const artifactIdentity = (tab: CanvasTab) =>
  isStableArtifactId(tab.id) ? `id:${tab.id}` : `${tab.type}:${tab.messageId || tab.id}`;

/** Of two tabs of one document the later wins, in the later place. */
export function dedupeArtifactsByIdentity(tabs: CanvasTab[], limit: number): CanvasTab[] {
  const filed = new Map<string, CanvasTab>();
  const identityById = new Map<string, string>();
  for (const tab of tabs) {
    const identity = artifactIdentity(tab);
    const key = identityById.get(tab.id) ?? identity;
    const earlier = filed.get(key);
    filed.delete(key);
    filed.set(identity, earlier ? completedBy(tab, earlier) : tab);
    identityById.set(tab.id, identity);
  }
  return [...filed.values()].slice(-limit);
}

const completedBy = (tab: CanvasTab, earlier: CanvasTab): CanvasTab => ({
  ...withPublishedPages(tab, earlier),
  language: tab.language ?? earlier.language,
  messageId: tab.messageId ?? earlier.messageId,
  updatedAt: tab.updatedAt ?? earlier.updatedAt,
  token: tab.token ?? earlier.token,
});

/** The tab with what another one of its document knows of the pages made from it. */
export const withPublishedPages = (tab: CanvasTab, { madePages }: CanvasTab): CanvasTab =>
  madePages ? { ...tab, madePages: joinPublishedPages(tab.madePages, madePages) } : tab;
