/*
 * Defines the English labels for a user's own context: its tabs, sharing and visibility.
 */
import { defineCopy } from '@/i18n/copy';

export const getOwnContextCopy = defineCopy('ownContext', {
  tabs: {
    overview: 'Overview',
    documents: 'Documents',
    instructions: 'Instructions',
    live: 'Live Data',
    updates: 'Updates',
    brandkit: 'Brand Kit',
    discussion: 'Discussion',
  },
  manageSharing: 'Manage sharing',
  // Expects a date that is already formatted, as it's inserted unchanged.
  updated: (date: string) => `Updated ${date}`,
  visibility: {
    private: 'Private',
    unlisted: 'Unlisted',
    public: 'Public',
    team: 'Team',
    organization: 'Organization',
  },
});
