import type { ArtifactType } from '../artifactType';
import type { CanvasArtifact } from '../workspace/canvasTabs';

/** What is known about the turn in which a document was made. */
export type Occasion = {
  /**
   * Whether pages may open automatically. They may if the assistant knew no texts by others, or if the user has asked
   * for pages with a button.
   */
  mayOpenPages: boolean;
  /**
   * The ids of the contexts, meetings and people that the chat uses. Undefined if the assistant also knew other texts
   * by others.
   */
  sources?: string;
  /**
   * Whether the assistant knew the user's mail, or a text or file that they had sent along. Pictures from other sites
   * then only load after a press.
   */
  holdsForeign?: boolean;
};

/** Whether an artifact of this type runs as soon as it is opened. */
export const isPage = (type: ArtifactType) => ['html', 'react', 'svg', 'javascript', 'python'].includes(type);

/**
 * Whether a document may open automatically. A page can send away what is typed into it, for example in the URL of a
 * picture. So if a text by somebody else may have asked for it, it waits for a press. Other documents run nothing, but
 * loading their pictures can also send something away. Once the user has accepted a page made with the same sources,
 * the next one doesn't have to wait.
 */
export const mayOpen = (
  { type, code, takenBeside }: Pick<CanvasArtifact, 'type' | 'code' | 'takenBeside'>,
  { mayOpenPages, sources, holdsForeign }: Occasion,
) =>
  mayOpenPages ||
  (sources !== undefined && sources === takenBeside) ||
  !(isPage(type) || (holdsForeign && code.includes('![')));
