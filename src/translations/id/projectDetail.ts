/*
 * Indonesian labels for a project's detail view: its tabs, sharing control, visibility levels and
 * last-updated line.
 */
import type { Translation } from '@/i18n/copy';
import type { getProjectDetailCopy } from '@/projects/projectDetail.copy';

export default {
  sections: 'Bagian konteks',
  tabs: {
    overview: 'Ikhtisar',
    documents: 'Dokumen',
    instructions: 'Instruksi',
    live: 'Data aktif',
    updates: 'Pembaruan',
    brandkit: 'Kit merek',
    discussion: 'Diskusi',
  },
  manageSharing: 'Kelola berbagi',
  // Adds only the prefix and leaves date formatting to the caller: '3 Mei' becomes 'Diperbarui 3
  // Mei'.
  updated: (date) => `Diperbarui ${date}`,
  visibility: {
    private: 'Pribadi',
    unlisted: 'Tak terdaftar',
    public: 'Publik',
    team: 'Tim',
    organization: 'Organisasi',
  },
} satisfies Translation<typeof getProjectDetailCopy>;
