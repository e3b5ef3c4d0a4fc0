import { randomBytes } from 'node:crypto';
import { perService } from '../core/service';
import { now } from '../core/time';

const newArtifact = () => ({
  token: randomBytes(9).toString('hex'),
  user_id: '',
  title: '',
  type: 'html',
  code: '',
  /** "unlisted", "public", "private", or "enterprise" for the members of organisations. */
  visibility: 'unlisted',
  category: 'other',
  tags: [] as string[],
  /** The project whose site it is. */
  workspace_id: '',
  view_count: 0,
  featured: false,
  created_at: now(),
});
export type PublishedArtifact = ReturnType<typeof newArtifact>;

/** What users have published from their canvases. */
export const publishedArtifacts = perService(({ tables }) =>
  tables.add({ name: 'published_artifacts', owner: 'user_id', newRow: newArtifact, unique: [['token']] }),
);
