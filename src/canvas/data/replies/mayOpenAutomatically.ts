import type { ArtifactType } from '../artifactType';
import type { CanvasArtifact } from '../workspace/canvasTabs';

export type AutoOpenFacts = {
  /**
   * Set if the assistant has read no texts by others, or the user has selected code mode, a preset or a recipe. Never
   * set in agent mode.
   */
  mayOpenPages: boolean;
  /**
   * The ids of the chat's contexts, meetings and people, and of its messages with texts by others. Undefined if the
   * assistant may also have read others' texts from elsewhere.
   */
  sources?: string;
};

/** Whether an artifact of this type runs as soon as it is opened. */
export const isPage = (type: ArtifactType) => ['html', 'react', 'svg', 'javascript', 'python'].includes(type);

/**
 * Whether an artifact may open without a press. Somebody else's text may have asked the assistant for a harmful page,
 * which can send away what is typed into it. Such a page waits for a press, unless the user has opened an earlier text of
 * it with the same sources (`takenBeside`). A document may always open, as a `MediaGate` blocks its pictures.
 */
export const mayOpenAutomatically = (
  { type, takenBeside }: Pick<CanvasArtifact, 'type' | 'takenBeside'>,
  { mayOpenPages, sources }: AutoOpenFacts,
) => mayOpenPages || !isPage(type) || (sources !== undefined && sources === takenBeside);
