import type { ArtifactType } from '../artifactType';

/** What is known of the turn that made a document. */
export type Occasion = {
  /** It got nothing that others may have written, or a press has asked for pages. */
  mayOpenPages: boolean;
  /** When the chat is set to a mode, and not to one model. */
  aiMode: string | null;
};

/** It runs as soon as it is open. */
export const isPage = (type: ArtifactType) => ['html', 'react', 'svg', 'javascript', 'python'].includes(type);

/**
 * Whether it may open by itself. What is typed into a page can leave it, in the address of a picture for example: so one
 * that a stranger's text may have asked for waits for a press. Other documents run nothing.
 */
export const mayOpen = (type: ArtifactType, { mayOpenPages }: Pick<Occasion, 'mayOpenPages'>) =>
  mayOpenPages || !isPage(type);
