/*
 * Holds the Malay section names, sharing label and visibility levels for a project's detail view.
 */
import type { Translation } from '@/i18n/copy';
import type { getProjectDetailCopy } from '@/projects/projectDetail.copy';

export default {
  sections: 'Bahagian konteks',
  tabs: {
    overview: 'Gambaran keseluruhan',
    documents: 'Dokumen',
    instructions: 'Arahan',
    live: 'Data langsung',
    updates: 'Kemas kini',
    brandkit: 'Kit jenama',
    discussion: 'Perbincangan',
  },
  manageSharing: 'Urus perkongsian',
  // Inserts the date as given, so it must already be formatted for Malay readers: "3 Mei" gives
  // "Dikemas kini 3 Mei".
  updated: (date) => `Dikemas kini ${date}`,
  visibility: {
    private: 'Peribadi',
    unlisted: 'Tidak tersenarai',
    public: 'Awam',
    team: 'Pasukan',
    organization: 'Organisasi',
  },
} satisfies Translation<typeof getProjectDetailCopy>;
