/*
 * Provides Hindi tab names, visibility levels and an update label for a context.
 */
import type { getOwnContextCopy } from '@/contexts/ownContext.copy';
import type { Translation } from '@/i18n/copy';

export default {
  tabs: {
    overview: 'सारांश',
    documents: 'दस्तावेज़',
    instructions: 'निर्देश',
    live: 'लाइव डेटा',
    updates: 'अपडेट',
    brandkit: 'ब्रांड किट',
    discussion: 'चर्चा',
  },
  manageSharing: 'शेयरिंग प्रबंधित करें',
  // "को" means "on" here, so this suits a calendar date: "12 मार्च" gives "12 मार्च को अपडेट".
  updated: (date) => `${date} को अपडेट`,
  visibility: {
    private: 'निजी',
    unlisted: 'असूचीबद्ध',
    public: 'सार्वजनिक',
    team: 'टीम',
    organization: 'संगठन',
  },
} satisfies Translation<typeof getOwnContextCopy>;
