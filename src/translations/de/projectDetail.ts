/*
 * Provides German texts for a project's detail view: its tabs, sharing, last update and visibility
 * levels. The wording calls the project a "Kontext".
 */
import type { Translation } from '@/i18n/copy';
import type { getProjectDetailCopy } from '@/projects/projectDetail.copy';

export default {
  sections: 'Bereiche des Kontexts',
  tabs: {
    overview: 'Überblick',
    documents: 'Dokumente',
    instructions: 'Anweisungen',
    live: 'Live-Daten',
    updates: 'Neuigkeiten',
    brandkit: 'Markenkit',
    discussion: 'Diskussion',
  },
  manageSharing: 'Freigabe verwalten',
  // The date is inserted without formatting, so it must already be in German form: "3. Mai" gives
  // "Aktualisiert: 3. Mai".
  updated: (date) => `Aktualisiert: ${date}`,
  visibility: {
    private: 'Privat',
    unlisted: 'Nicht gelistet',
    public: 'Öffentlich',
    team: 'Team',
    organization: 'Organisation',
  },
} satisfies Translation<typeof getProjectDetailCopy>;
