// Reads the events ("frames") of a turn's stream.

import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { asAnyText, asNumber, asText, asTexts, isRecord } from '@/services/parse';
import { visibleText } from '@/services/visibleText';
import type { DocumentChange } from './documentChanges';
import type {
  HarnessApproval,
  HarnessDeliverable,
  HarnessFrame,
  HarnessRoute,
  HarnessToolCall,
} from './turnTypes';

/**
 * Turns null into undefined, so that the field counts as absent and is left out of JSON.
 */
const optionalText = (value: unknown) => asText(value) ?? undefined;

/**
 * Without an `execution_id`, the tool's name is the id. The start and end of a call then still
 * have the same id, but so do two calls of the same tool.
 */
export function readToolCall(frame: HarnessFrame): HarnessToolCall {
  const name = asText(frame.tool_name) ?? 'tool';
  // Any type but "tool_end" counts as running. An ended call has failed only if `success` is
  // exactly false: if the field is missing, the call is complete.
  const hasEnded = frame.type === 'tool_end';
  return {
    id: asText(frame.execution_id) ?? name,
    name,
    status: !hasEnded ? 'running' : frame.success === false ? 'error' : 'complete',
    displayName: optionalText(frame.display_name),
    input: typeof frame.tool_input === 'object' && frame.tool_input ? frame.tool_input : undefined,
  };
}

/** Returns null if there is nothing to show or open. */
export function readDeliverable(
  frame: HarnessFrame,
  kind: HarnessDeliverable['kind'],
): HarnessDeliverable | null {
  const url = asText(frame.url) ?? '';
  const code = asAnyText(frame.code);
  const isDocument = kind === 'doc' || kind === 'canvas';
  // A document can be shown from its code alone, whereas other kinds need an address. The
  // comparison with undefined lets an empty string pass as code.
  if (!url && !(isDocument && code !== undefined)) return null;

  // The last part of the path that isn't empty: "/out/report.pdf" gives "report.pdf", and
  // "out/site/" gives "site". A path of slashes alone gives undefined, so the general name is
  // used.
  const fileName = asText(frame.path)?.split('/').filter(Boolean).at(-1);
  const sitePages = asTexts(frame.pages);
  return {
    kind,
    url,
    name: asText(frame.name) ?? fileName ?? currentIosUiText(chatTexts, 'Attachment'),
    code,
    language: optionalText(frame.language),
    artifactType: optionalText(frame.artifactType),
    title: optionalText(frame.title),
    previewUrl: optionalText(frame.previewUrl),
    workspaceProjectId: asAnyText(frame.workspaceProjectId),
    docId: optionalText(frame.docId),
    projectId: optionalText(frame.projectId),
    projectSlug: optionalText(frame.projectSlug),
    sitePages: sitePages.length > 0 ? sitePages : undefined,
    mimeType: optionalText(frame.mime),
    size: asNumber(frame.bytes) ?? undefined,
    canvasTabId: optionalText(frame.canvasTabId),
    documentBaseCode: asAnyText(frame.documentBaseCode),
  };
}

/** Instead of a document, a canvas frame can report that one was deleted or restored. */
export function readDocumentChange({ documentAction, canvasTabId }: HarnessFrame): DocumentChange | null {
  // Null means that the frame reports no such change, or doesn't say which document it concerns.
  const id = asText(canvasTabId);
  if (!id || (documentAction !== 'deleted' && documentAction !== 'restored')) return null;
  return { action: documentAction, ids: [id] };
}

/**
 * Returns null without a `callId`, because `answerApproval` needs it to say which call the user
 * has decided on. The summary falls back to the tool's name, which may be empty, and a scope that
 * isn't a record is dropped.
 */
export function readApproval(frame: HarnessFrame): HarnessApproval | null {
  const callId = asText(frame.callId);
  const tool = asText(frame.tool) ?? '';
  const scope = isRecord(frame.scope) ? frame.scope : undefined;
  // The user decides by this text, which can contain others' text, such as a file's name. So invisible characters are
  // removed.
  const summary = visibleText(asText(frame.summary) ?? tool);
  return callId ? { callId, tool, summary, scope } : null;
}

/**
 * A route without a model tells nothing, so it gives null. A missing step counts as 0.
 */
export function readRoute(frame: HarnessFrame): HarnessRoute | null {
  const model = asText(frame.model);
  if (!model) return null;
  return {
    step: asNumber(frame.step) ?? 0,
    model,
    role: optionalText(frame.role),
    reason: optionalText(frame.reason),
  };
}
