import type { ArtifactType } from '../artifactType';
import type { CanvasArtifact } from '../workspace/canvasTabs';

export type AutoOpenFacts = {
  /** Set if the assistant has read no texts by others, or if the user has asked for pages with a button. */
  mayOpenPages: boolean;
  /**
   * The ids of the chat's contexts, meetings and people. Undefined if the assistant may have read further texts by
   * others.
   */
  sources?: string;
  /** Whether the assistant has read the user's mail, or a text or file that they sent along. */
  hasReadPrivateText?: boolean;
};

/** Whether an artifact of this type runs as soon as it is opened. */
export const isPage = (type: ArtifactType) => ['html', 'react', 'svg', 'javascript', 'python'].includes(type);

/**
 * A page can send away what is typed into it, and a picture's URL can contain private text. So a document waits for a
 * press if a text by somebody else may have asked for it. The exception is a new text for a page that the user has
 * already opened, with the same sources (`takenBeside`).
 */
export const mayOpenAutomatically = (
  { type, code, takenBeside }: Pick<CanvasArtifact, 'type' | 'code' | 'takenBeside'>,
  { mayOpenPages, sources, hasReadPrivateText }: AutoOpenFacts,
) =>
  mayOpenPages ||
  (sources !== undefined && sources === takenBeside) ||
  !(isPage(type) || (hasReadPrivateText && code.includes('![')));
