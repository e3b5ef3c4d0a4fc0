import { VISIBILITIES } from '@/canvas/data/workspace/madePages';
import { keptRecords } from '@/services/kept';
import { asNumber, asOneOf, asText, asTexts } from '@/services/parse';
import { ARTIFACT_CATEGORY_KEYS } from './artifactCategories';
import type { PublishChoices } from './publishArtifact';

/** A page that went out to the service, as long as nobody knows whether it has arrived. */
export type BegunPage = {
  /** What it was made of. */
  content: string;
  sentAt: number;
  choices: PublishChoices;
  /** The user's pages that were there before. */
  known: string[];
};

/** By artifact. The service doesn't tell of what a page was made: after a day another may have the same title. */
const records = keptRecords('marrowtide:begunPages:', { days: 1 });

export function begunPageOf(artifactId: string) {
  const record = records.at(artifactId);
  return {
    write: ({ choices, ...page }: BegunPage) => record.write({ ...choices, ...page }),
    remove: record.remove,
    async read(): Promise<BegunPage | null> {
      const stored = await record.read();
      return (
        stored && {
          content: asText(stored.content) ?? '',
          sentAt: asNumber(stored.sentAt) ?? 0,
          choices: {
            visibility: asOneOf(VISIBILITIES, stored.visibility) ?? 'public',
            category: asOneOf(ARTIFACT_CATEGORY_KEYS, stored.category) ?? 'other',
            tags: asTexts(stored.tags),
          },
          known: asTexts(stored.known),
        }
      );
    },
  };
}
