import { keptRecords } from '@/services/kept';
import { asRecord, asTexts } from '@/services/parse';
import { createTaskQueue } from '@/services/taskQueue';
import type { PublishedArtifactLink } from './publishArtifact';

const records = keptRecords('marrowtide:openPages:v1:', { days: 1000 });

export type OpenPage = Pick<PublishedArtifactLink, 'token' | 'visibility'>;

/**
 * The pages that were made from one artifact and that others may open. The device remembers them, since the service
 * doesn't tell from what a page was made, nor who may see it.
 */
export function openPagesOf(artifactId: string) {
  const record = records.at(artifactId);
  const inTurn = createTaskQueue();

  async function read(): Promise<OpenPage[]> {
    const { tokens, unlisted } = asRecord(await record.read());
    const isUnlisted = new Set(asTexts(unlisted));
    return asTexts(tokens).map((token) => ({
      token,
      // An earlier version noted tokens only: such a page may be a public one.
      visibility: isUnlisted.has(token) ? 'unlisted' : 'public',
    }));
  }

  return {
    read: () => inTurn(read),
    note: (page: OpenPage) =>
      inTurn(async () => {
        const others = (await read()).filter(({ token }) => token !== page.token);
        const pages = page.visibility === 'private' ? others : [...others, page];
        if (pages.length === 0) return record.remove();
        await record.write({
          tokens: pages.map(({ token }) => token),
          unlisted: pages.flatMap(({ token, visibility }) => (visibility === 'unlisted' ? token : [])),
        });
      }),
  };
}
