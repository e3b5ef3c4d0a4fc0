/*
 * Pidgin labels for a project page's tabs, sharing and visibility levels.
 */
import type { Translation } from '@/i18n/copy';
import type { getProjectDetailCopy } from '@/projects/projectDetail.copy';

export default {
  sections: 'Context sections',
  tabs: {
    overview: 'Overview',
    documents: 'Documents',
    instructions: 'Instructions',
    live: 'Live data',
    updates: 'Updates',
    brandkit: 'Brand kit',
    discussion: 'Discussion',
  },
  manageSharing: 'Manage sharing',
  // The date goes in unformatted, so it should arrive as display text: "3 May" gives "E update 3
  // May".
  updated: (date) => `E update ${date}`,
  visibility: {
    private: 'Private',
    unlisted: 'Unlisted',
    public: 'Public',
    team: 'Team',
    organization: 'Organization',
  },
} satisfies Translation<typeof getProjectDetailCopy>;
