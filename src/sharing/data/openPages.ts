import { keptRecords } from '@/services/kept';
import { asRecord, asTexts } from '@/services/parse';
import { createTaskQueue } from '@/services/taskQueue';
import type { PublishedArtifactLink } from './publishArtifact';

const records = keptRecords('marrowtide:openPages:v1:', { days: 1000 });

/**
 * The tokens of the pages that were made from one artifact and that others may open. The device remembers them,
 * since the service doesn't tell from what a page was made.
 */
export function openPagesOf(artifactId: string) {
  const record = records.at(artifactId);
  const inTurn = createTaskQueue();
  const read = async () => asTexts(asRecord(await record.read()).tokens);

  return {
    read: () => inTurn(read),
    note: ({ token, visibility }: Pick<PublishedArtifactLink, 'token' | 'visibility'>) =>
      inTurn(async () => {
        const others = (await read()).filter((other) => other !== token);
        const tokens = visibility === 'private' ? others : [...others, token];
        await (tokens.length > 0 ? record.write({ tokens }) : record.remove());
      }),
  };
}
