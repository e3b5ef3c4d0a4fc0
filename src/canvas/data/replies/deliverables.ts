/*
 * Builds a canvas artifact from what a run delivered, choosing its type, language and id from
 * whatever fields the deliverable has, or returns null if it has no code or is of another kind.
 */
import { asOneOf, lookUp } from '@/services/parse';
import type { HarnessDeliverable } from '@/turns/data/turnTypes';
import { ARTIFACT_TYPES } from '../artifactType';
import { type CanvasArtifact, harnessFrameTabId } from '../workspace/canvasTabs';

/**
 * For types whose name isn't used as their language. An unknown type such as "csv" becomes "code"
 * and then "plaintext", unless the deliverable names a language.
 */
const LANGUAGE_BY_TYPE: Partial<Record<string, string>> = { code: 'plaintext', react: 'jsx' };

/** Turns a document or page that a run has delivered into an artifact. Other deliverables become attachments. */
export function harnessCanvasFromDeliverable(
  deliverable: HarnessDeliverable,
  chatId: string | null | undefined,
  messageId: string,
): CanvasArtifact | null {
  const { kind, code, artifactType, previewUrl, workspaceProjectId, sitePages } = deliverable;
  // Compared with undefined, so an empty document still opens.
  if (code === undefined || (kind !== 'canvas' && kind !== 'doc')) return null;
  const defaultType = kind === 'canvas' ? 'html' : 'markdown';
  // The default by kind is only for a missing type. An unknown one becomes "code", so it doesn't
  // run as a page.
  const type = artifactType ? (asOneOf(ARTIFACT_TYPES, artifactType) ?? 'code') : defaultType;
  // An empty project id becomes undefined. Only html and react artifacts get these fields.
  const site = { previewUrl, workspaceProjectId: workspaceProjectId || undefined, sitePages };
  return {
    id: harnessFrameTabId({ ...deliverable, chatId }) ?? (deliverable.url || deliverable.name),
    type,
    title: deliverable.title ?? deliverable.name,
    code,
    documentBaseCode: deliverable.documentBaseCode,
    language: deliverable.language ?? lookUp(LANGUAGE_BY_TYPE, type) ?? type,
    messageId,
    sourceProjectId: deliverable.projectId,
    ...((type === 'html' || type === 'react') && site),
  };
}
