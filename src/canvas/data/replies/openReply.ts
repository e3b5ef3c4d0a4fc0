import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { finalAnswerOf } from '@/chat/messages/data/content/internalText';
import { randomUuid } from '@/services/device/system/randomUuid';
import { digest } from '@/services/textDigest';
import { describeCode } from '../artifactTitle';
import { digestOfEdits, hasCanvasUpdate } from '../edits/editMarkers';
import { projectFromAttachments } from '../harnessProject';
import { type CanvasArtifact, findMatchingTab, hasHandled } from '../workspace/canvasTabs';
import {
  activeTabOf,
  findCanvasTabForMessage,
  findHarnessProjectArtifact,
  reachableTabs,
} from '../workspace/canvasWorkspace';
import { recoverHarnessProjectArtifact, withListedTitle } from './projectArtifact';
import { canvasOpenFallback, findCanvasArtifactForMessage } from './replyArtifacts';
import { sanitizeForCanvas } from './sanitizeForCanvas';

// Finds the document for "Open in canvas" at a reply or a code block. A project is the files that the assistant has
// made in a chat.

export type ReplyToOpen = {
  content: string;
  messageId: string;
  chatId?: string | null;
  attachments?: MessageAttachment[];
};

/** "unclear": the reply's files belong to several projects, or to an invalid one. */
const linkedProject = ({ chatId, attachments = [] }: ReplyToOpen) =>
  chatId ? projectFromAttachments(chatId, attachments) : 'none';

function linkedProjectId(reply: ReplyToOpen) {
  const project = linkedProject(reply);
  return typeof project === 'object' ? project.id : undefined;
}

/**
 * Finds what can be opened without a request: the reply's tab, the one that it has edited, the chat's project, or a
 * document in the reply.
 */
export function findDirectArtifact(canvas: CanvasController, reply: ReplyToOpen): CanvasArtifact | null {
  const { workspace } = canvas.state.snapshot();
  const { content, messageId, chatId } = reply;
  const editedTab = hasCanvasUpdate(content) ? findTabOfEdit(canvas, reply) : undefined;
  const project = linkedProject(reply) === 'none' ? findHarnessProjectArtifact(chatId, workspace) : undefined;
  const known = findCanvasTabForMessage(messageId, workspace) ?? editedTab;
  if (known) return known;
  // With a `messageId`, the project's tab belongs to another reply: this reply's tab would have been found above.
  if (project && !project.messageId) return project;
  const artifact = findCanvasArtifactForMessage(content, messageId);
  return artifact && (findTabOfText(canvas, artifact) ?? artifact);
}

/** Finds the tab in which this text was opened, even if the user has edited it since. */
function findTabOfText(canvas: CanvasController, { type, code }: CanvasArtifact) {
  const tabs = reachableTabs(canvas.state.snapshot().workspace).filter((tab) => tab.type === type);
  // `given` is the digest of the text before the user's edits.
  return tabs.find((tab) => tab.code === code) ?? tabs.find(({ given }) => given === digest(code));
}

/** If no tab remembers the reply's edit, assumes the only one that was ever edited by a reply, or else the active one. */
function findTabOfEdit(canvas: CanvasController, { content, messageId }: ReplyToOpen) {
  const { workspace, reviewSuggestions, failedEdits } = canvas.state.snapshot();
  const edit = digestOfEdits(content);
  const tabs = reachableTabs(workspace);
  const [editedTab, ...otherEditedTabs] = tabs.filter(({ handledEdit }) => handledEdit);
  return (
    tabs.find(
      (tab) =>
        hasHandled(tab, edit) ||
        reviewSuggestions[tab.id]?.edit === edit ||
        failedEdits[messageId]?.tabId === tab.id,
    ) ??
    (otherEditedTabs.length === 0 ? editedTab : undefined) ??
    activeTabOf(workspace) ??
    tabs[0]
  );
}

export async function recoverLinkedProject(reply: ReplyToOpen) {
  if (!reply.chatId || linkedProject(reply) === 'unclear') return null;
  return recoverHarnessProjectArtifact(reply.chatId, reply.messageId, linkedProjectId(reply));
}

/**
 * Finds the reply's document, maybe in the chat's project, or else uses the reply's own text. If the reply links to a
 * project that can't be loaded, nothing opens.
 */
export async function findArtifactOfReply(canvas: CanvasController, reply: ReplyToOpen) {
  const known = findDirectArtifact(canvas, reply);
  // Another tab or device may have made the document meanwhile.
  const [recovered] = known ? [null] : await Promise.all([recoverLinkedProject(reply), canvas.refresh()]);
  const direct = known ?? findDirectArtifact(canvas, reply);
  if (direct) return reply.chatId ? withListedTitle(reply.chatId, direct, linkedProjectId(reply)) : direct;
  const replyText = sanitizeForCanvas(finalAnswerOf(reply.content));
  const linksToProject = linkedProject(reply) !== 'none';
  // If the reply has no attachments, the file is from another one.
  const mayBeOwnFile = reply.attachments?.length && !hasTabOfOtherReply(canvas, recovered);
  const isFromOtherReply = !linksToProject && replyText !== '' && !mayBeOwnFile;
  return canvasOpenFallback(isFromOtherReply ? null : recovered, reply.messageId, replyText, linksToProject);
}

/** Whether another reply has already opened this file of the chat's project. */
function hasTabOfOtherReply(canvas: CanvasController, file: CanvasArtifact | null) {
  const tabs = reachableTabs(canvas.state.snapshot().workspace);
  const owner = file && findMatchingTab(tabs, file)?.messageId;
  return Boolean(owner) && owner !== file?.messageId;
}

/**
 * Returns the code block's tab, maybe with the user's edits, or else a new artifact. That gets no `messageId`, because
 * "Open in canvas" at the reply would then open the block instead of the whole reply.
 */
export function artifactOfCodeBlock(
  canvas: CanvasController,
  block: { code: string; language?: string },
): CanvasArtifact {
  const artifact = { id: randomUuid(), ...describeCode(block) };
  return findTabOfText(canvas, artifact) ?? artifact;
}
