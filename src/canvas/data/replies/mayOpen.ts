import type { ArtifactType } from '../artifactType';
import type { CanvasArtifact } from '../workspace/canvasTabs';

/** What is known of the turn that made a document. */
export type Occasion = {
  /** It got nothing that others may have written, or a press has asked for pages. */
  mayOpenPages: boolean;
  /** What the chat draws on, unless anything else keeps pages from opening. */
  sources?: string;
  /** It got the user's mail, or what they have sent along: what a foreign host would send is fetched by a press. */
  holdsForeign?: boolean;
};

/** It runs as soon as it is open. */
export const isPage = (type: ArtifactType) => ['html', 'react', 'svg', 'javascript', 'python'].includes(type);

/**
 * Whether it may open by itself. What is typed into a page can leave it, in the address of a picture for example: so one
 * that a stranger's text may have asked for waits for a press. Other documents run nothing, but the canvas fetches the
 * pictures of a text. Whoever has taken a page from the same sources before isn't asked about it again.
 */
export const mayOpen = (
  { type, code, takenBeside }: Pick<CanvasArtifact, 'type' | 'code' | 'takenBeside'>,
  { mayOpenPages, sources, holdsForeign }: Occasion,
) =>
  mayOpenPages ||
  (sources !== undefined && sources === takenBeside) ||
  !(isPage(type) || (holdsForeign && code.includes('![')));
