import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { answerOf } from '@/chat/messages/data/content/workings';
import { randomUuid } from '@/services/device/system/randomUuid';
import { digest } from '@/services/textDigest';
import { describeCode } from '../artifactTitle';
import { digestOfEdits, hasCanvasUpdate } from '../edits/editMarkers';
import { projectFromAttachments } from '../harnessProject';
import { type CanvasArtifact, findMatchingTab } from '../workspace/canvasTabs';
import {
  activeTabOf,
  findCanvasTabForMessage,
  findHarnessProjectArtifact,
  reachableTabs,
} from '../workspace/canvasWorkspace';
import { recoverHarnessProjectArtifact, withListedTitle } from './projectArtifact';
import { canvasOpenFallback, findCanvasArtifactForMessage } from './replyArtifacts';
import { sanitizeForCanvas } from './sanitizeForCanvas';

export type ReplyToOpen = {
  content: string;
  messageId: string;
  chatId?: string | null;
  attachments?: MessageAttachment[];
};

const linkedProject = ({ chatId, attachments = [] }: ReplyToOpen) =>
  chatId ? projectFromAttachments(chatId, attachments) : 'none';

function linkedProjectId(reply: ReplyToOpen) {
  const project = linkedProject(reply);
  return typeof project === 'object' ? project.id : undefined;
}

/** What opens without asking the service: the reply's tab, the chat's project, or what its text holds. */
export function findDirectArtifact(canvas: CanvasController, reply: ReplyToOpen): CanvasArtifact | null {
  const { workspace } = canvas.state.snapshot();
  const { content, messageId, chatId } = reply;
  const edited = hasCanvasUpdate(content) ? findTabOfEdit(canvas, reply) : undefined;
  const project = linkedProject(reply) === 'none' ? findHarnessProjectArtifact(chatId, workspace) : undefined;
  return (
    findCanvasTabForMessage(messageId, workspace) ??
    edited ??
    (project && !project.messageId ? project : findCanvasArtifactForMessage(content, messageId))
  );
}

/** The document that a reply has changed, or wanted to change. Of an older edit only the active one can be assumed. */
function findTabOfEdit(canvas: CanvasController, { content, messageId }: ReplyToOpen) {
  const { workspace, reviewSuggestions, unmadeEdits } = canvas.state.snapshot();
  const edit = digestOfEdits(content);
  const tabs = reachableTabs(workspace);
  return (
    tabs.find(
      ({ id, handledEdit }) =>
        handledEdit === edit || reviewSuggestions[id]?.edit === edit || unmadeEdits[messageId]?.tabId === id,
    ) ??
    activeTabOf(workspace) ??
    tabs[0]
  );
}

export async function recoverLinkedProject(reply: ReplyToOpen) {
  if (!reply.chatId || linkedProject(reply) === 'unclear') return null;
  return recoverHarnessProjectArtifact(reply.chatId, reply.messageId, linkedProjectId(reply));
}

/** A reply that links a project never opens as its own text: that is not what the user asks for. */
export async function findArtifactOfReply(canvas: CanvasController, reply: ReplyToOpen) {
  const known = findDirectArtifact(canvas, reply);
  // Another tab or device may have made the reply's document after this canvas was loaded.
  const [recovered] = known ? [null] : await Promise.all([recoverLinkedProject(reply), canvas.refresh()]);
  const direct = known ?? findDirectArtifact(canvas, reply);
  if (direct) return reply.chatId ? withListedTitle(reply.chatId, direct, linkedProjectId(reply)) : direct;
  return canvasOpenFallback(
    recovered,
    reply.messageId,
    sanitizeForCanvas(answerOf(reply.content)),
    linkedProject(reply) !== 'none',
  );
}

/**
 * A block that has a tab opens in it, as its user has edited it since. Another gets its own, since the message's tab
 * may hold the user's edits.
 */
export function artifactOfCodeBlock(
  canvas: CanvasController,
  block: { code: string; language?: string; messageId?: string },
): CanvasArtifact {
  const tabs = reachableTabs(canvas.state.snapshot().workspace);
  const artifact = { id: randomUuid(), ...describeCode(block), messageId: block.messageId };
  const ofType = tabs.filter(({ type }) => type === artifact.type);
  const twin =
    ofType.find(({ code }) => code === artifact.code) ??
    ofType.find(({ given }) => given === digest(artifact.code));
  return twin ?? (findMatchingTab(tabs, artifact) ? { ...artifact, messageId: undefined } : artifact);
}
