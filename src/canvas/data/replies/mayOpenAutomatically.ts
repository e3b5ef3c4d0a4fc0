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
  /** Whether the assistant has read the user's mail, or a text or file that they sent along. */
  hasReadPrivateText?: boolean;
};

/** Whether an artifact of this type runs as soon as it is opened. */
export const isPage = (type: ArtifactType) => ['html', 'react', 'svg', 'javascript', 'python'].includes(type);

/** In HTML tables and quotations, the tags in "!<col>[" are removed. */
const PICTURE = /!(?:<[^<>]*>)*\[/;

/**
 * Whether a document may open without a press. Somebody else's text may have asked the assistant for a harmful one: a
 * page can send away what is typed into it, and a picture's URL can contain private text. Such a document waits for a
 * press, unless the user has opened an earlier text of it with the same sources (`takenBeside`).
 */
export const mayOpenAutomatically = (
  { type, code, takenBeside }: Pick<CanvasArtifact, 'type' | 'code' | 'takenBeside'>,
  { mayOpenPages, sources, hasReadPrivateText }: AutoOpenFacts,
) => {
  if (mayOpenPages) return true;
  if (!isPage(type)) return !hasReadPrivateText || !PICTURE.test(code);
  return sources !== undefined && sources === takenBeside;
};
