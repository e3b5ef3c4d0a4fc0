/*
 * Labels the tabs, the sharing control and the five visibility levels of a context in Nepali.
 */
import type { getOwnContextCopy } from '@/contexts/ownContext.copy';
import type { Translation } from '@/i18n/copy';

export default {
  tabs: {
    overview: 'सारांश',
    documents: 'कागजात',
    instructions: 'निर्देशन',
    live: 'लाइभ डेटा',
    updates: 'अपडेट',
    brandkit: 'ब्रान्ड किट',
    discussion: 'छलफल',
  },
  manageSharing: 'सेयरिङ व्यवस्थापन',
  // Expects a date already formatted for display, since it goes in unchanged: “जुन 3” gives “जुन 3
  // मा अपडेट”.
  updated: (date) => `${date} मा अपडेट`,
  visibility: {
    private: 'निजी',
    unlisted: 'असूचीकृत',
    public: 'सार्वजनिक',
    team: 'टोली',
    organization: 'संस्था',
  },
} satisfies Translation<typeof getOwnContextCopy>;
