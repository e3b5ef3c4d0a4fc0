import type { Wish } from '@/chat/messages/data/requestBehind';
import type { ArtifactType } from '../artifactType';

/** What the user wants of a turn. */
export type Occasion = {
  wish: Wish;
  /** When the chat is set to a mode, and not to one model. */
  aiMode: string | null;
};

export const isPage = (type: ArtifactType) => ['html', 'react', 'svg', 'javascript'].includes(type);

/** Whether it may open by itself. */
export function mayOpen(type: ArtifactType, { wish, aiMode }: Occasion, isAskedFor = false) {
  if (wish === 'work') return true;
  // The mode was chosen by a press.
  if (isPage(type)) return aiMode === 'code' && wish === 'text';
  return isAskedFor || wish === 'text' || (wish === 'account' && type === 'markdown');
}
