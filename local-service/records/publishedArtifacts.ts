// Artifacts: documents and pages that users have published from the canvas.

import { randomBytes } from 'node:crypto';
import { oncePerService } from '../core/service';
import { now } from '../core/time';

const newArtifact = () => ({
  token: randomBytes(9).toString('hex'),
  user_id: '',
  title: '',
  type: 'html',
  code: '',
  /** "unlisted", "public", "private", or "enterprise" (for members of organisations). */
  visibility: 'unlisted',
  category: 'other',
  tags: [] as string[],
  /** The project's id, if the artifact is its site. */
  workspace_id: '',
  view_count: 0,
  featured: false,
  created_at: now(),
});
export type PublishedArtifact = ReturnType<typeof newArtifact>;

export const publishedArtifacts = oncePerService(({ tables }) =>
  tables.add({ name: 'published_artifacts', owner: 'user_id', newRow: newArtifact, unique: [['token']] }),
);
