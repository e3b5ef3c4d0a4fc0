// The simulated service's artifacts: documents and pages that users have published from the canvas.

import { randomBytes } from 'node:crypto';
import { oncePerService } from '../core/service';
import { now } from '../core/time';

const newArtifact = () => ({
  token: randomBytes(9).toString('hex'),
  user_id: '',
  title: '',
  type: 'html',
  code: '',
  /** "unlisted", "public", "private", or "enterprise", which is for members of organisations. */
  visibility: 'unlisted',
  category: 'other',
  tags: [] as string[],
  /** The id of the project, if the artifact is published as a project's site. */
  workspace_id: '',
  view_count: 0,
  featured: false,
  created_at: now(),
});
export type PublishedArtifact = ReturnType<typeof newArtifact>;

export const publishedArtifacts = oncePerService(({ tables }) =>
  tables.add({ name: 'published_artifacts', owner: 'user_id', newRow: newArtifact, unique: [['token']] }),
);
