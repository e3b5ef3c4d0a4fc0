import type { LibraryProjectId } from '@/services/ids';
import { digest } from '@/services/textDigest';
import type { ArtifactType } from '../artifactType';
import { joinPublishedPages, type PublishedPage } from './publishedPages';

/** A document, page or project that can be opened in the canvas. It is stored, so its fields can't be renamed. */
export type CanvasArtifact = {
  id: string;
  type: ArtifactType;
  title: string;
  code: string;
  language?: string;
  messageId?: string;
  /** The earlier replies that have delivered this document. */
  earlierMessageIds?: string[];
  /** The token of the published page, to which its storage belongs. */
  token?: string;
  sourceProjectId?: LibraryProjectId;
  previewUrl?: string | null;
  previewVersion?: unknown;
  workspaceProjectId?: string | null;
  sitePages?: string[];
  /** The text that the assistant started from, for merging with the user's edits. */
  documentBaseCode?: string;
  /** The event of a run that last delivered a text to this tab. */
  delivery?: { runId: string; eventId: number };
  updatedAt?: string;
  /**
   * The digest of the text as it was last delivered or rewritten. If that of `code` differs, the user has edited the
   * text or accepted an edit.
   */
  given?: string;
  /** The digest of the assistant's last edit that was applied or rejected here. */
  handledEdit?: string;
  /** The digests of the latest such edits, the last one first. Older versions of the app only know `handledEdit`. */
  handledEdits?: string[];
  /**
   * Set if the whole text was rewritten or restored since its delivery: true while the canvas shows a notice about it,
   * then false.
   */
  isRewritten?: boolean;
  /** The pages that were published from this document on any device. */
  madePages?: PublishedPage[];
};

/** Only the service marks a tab as "superseded". Such a tab can't be reopened. */
export type CanvasTab = CanvasArtifact & { archivedReason?: 'user_closed' | 'superseded' };

export const isEdited = ({ code, given }: CanvasTab) => code !== '' && given !== digest(code);

export const isChangedSinceDelivery = (tab: CanvasTab) => isEdited(tab) || tab.isRewritten !== undefined;

const MAX_HANDLED_EDITS = 30;

/** Returns the fields that remember these edits and those handled before. The last one comes first in `edits`. */
export function withHandled({ handledEdit, handledEdits = [] }: CanvasTab, edits: string[]) {
  const all = new Set([...edits, ...(handledEdit ? [handledEdit] : []), ...handledEdits]);
  return edits.length > 0
    ? { handledEdit: edits[0], handledEdits: [...all].slice(0, MAX_HANDLED_EDITS) }
    : {};
}

export const hasHandled = ({ handledEdit, handledEdits = [] }: CanvasTab, edit?: string) =>
  edit !== undefined && [handledEdit, ...handledEdits].includes(edit);

export const fingerprint = ({ id, code }: CanvasTab) => digest(`${id}\n${code}`);

export const closed = (tab: CanvasTab): CanvasTab => ({ ...tab, archivedReason: 'user_closed' });

/** Makes a new document of a deleted one's text, with the same id on all devices. */
export const recreateDocument = (tab: CanvasTab): CanvasTab => {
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

/**
 * An id from the harness, the part of the service that writes the replies, stays when a later message changes the
 * document. Other tabs belong to a single message.
 */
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

/** A frame is an event by which a run delivers a document or a project. */
export function harnessFrameTabId({ canvasTabId, docId, projectId, chatId }: FrameIds): string | null {
  if (canvasTabId) return canvasTabId;
  if (!chatId) return null;
  return docId ? harnessDocTabId(chatId, docId) : harnessProjectTabId(chatId, projectId);
}

/** "harness-doc:c1:plan" and "harness-file:c1:docs/plan.md" are the same document: both return "c1|plan". */
export function harnessDocumentKey(id: string): string | null {
  const match =
    /^harness-doc:([^:]+):([^:]+)$/.exec(id) ??
    /^harness-file:([^:]+):(?:[^:]*:)?docs\/([^:/]+)\.md$/.exec(id);
  return match && `${match[1]}|${match[2]}`;
}

/** A message has at most one tab of each type, apart from those with a stable id. */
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

/** If the artifact has no code, the tab's text and site stay. */
export function mergeOpenedArtifact(tab: CanvasTab, artifact: CanvasArtifact): CanvasTab {
  const isFromOtherReply = artifact.messageId && artifact.messageId !== tab.messageId;
  const merged: CanvasTab = {
    ...tab,
    title: artifact.title || tab.title,
    type: artifact.type || tab.type,
    language: artifact.language ?? tab.language,
    messageId: artifact.messageId ?? tab.messageId,
    earlierMessageIds:
      isFromOtherReply && tab.messageId
        ? [...(tab.earlierMessageIds ?? []), tab.messageId]
        : tab.earlierMessageIds,
    sourceProjectId: artifact.sourceProjectId ?? tab.sourceProjectId,
    previewVersion: artifact.previewVersion ?? tab.previewVersion,
    token: artifact.token ?? tab.token,
  };
  if (!artifact.code) return merged;

  // Null clears the tab's value, and undefined keeps it.
  const newValueOf = (field: 'previewUrl' | 'workspaceProjectId') =>
    artifact[field] === undefined ? (tab[field] ?? null) : artifact[field];
  return {
    ...merged,
    code: artifact.code,
    given: artifact.code === tab.code ? tab.given : (artifact.given ?? digest(artifact.code)),
    delivery: artifact.delivery ?? tab.delivery,
    isRewritten: artifact.code === tab.code ? tab.isRewritten : undefined,
    updatedAt: new Date().toISOString(),
    previewUrl: newValueOf('previewUrl'),
    workspaceProjectId: newValueOf('workspaceProjectId'),
    sitePages: artifact.sitePages ?? tab.sitePages ?? [],
  };
}

const artifactIdentity = (tab: CanvasTab) =>
  isStableArtifactId(tab.id) ? `id:${tab.id}` : `${tab.type}:${tab.messageId || tab.id}`;

/** Of two tabs with the same identity, the later one stays, at its own position. Keeps the last `limit` tabs. */
export function dedupeArtifactsByIdentity(tabs: CanvasTab[], limit: number): CanvasTab[] {
  const tabByIdentity = new Map<string, CanvasTab>();
  const identityById = new Map<string, string>();
  for (const tab of tabs) {
    const identity = artifactIdentity(tab);
    // An earlier tab with this id may have had another message or type.
    const key = identityById.get(tab.id) ?? identity;
    const earlier = tabByIdentity.get(key);
    tabByIdentity.delete(key);
    tabByIdentity.set(identity, earlier ? withMissingFields(tab, earlier) : tab);
    identityById.set(tab.id, identity);
  }
  return [...tabByIdentity.values()].slice(-limit);
}

const withMissingFields = (tab: CanvasTab, earlier: CanvasTab): CanvasTab => ({
  ...withPublishedPages(tab, earlier),
  language: tab.language ?? earlier.language,
  messageId: tab.messageId ?? earlier.messageId,
  updatedAt: tab.updatedAt ?? earlier.updatedAt,
  token: tab.token ?? earlier.token,
});

export const withPublishedPages = (tab: CanvasTab, { madePages }: CanvasTab): CanvasTab =>
  madePages ? { ...tab, madePages: joinPublishedPages(tab.madePages, madePages) } : tab;
