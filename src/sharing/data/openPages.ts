import {
  joinPublishedPages,
  type PublishedPage,
  readPublishedPages,
} from '@/canvas/data/workspace/publishedPages';
import { keptRecords } from '@/services/kept';
import { asRecord, asTexts } from '@/services/parse';
import { serviceTime } from '@/services/session/serviceClock';
import { createTaskQueue } from '@/services/taskQueue';

const records = keptRecords('marrowtide:openPages:v1:', { days: 1000 });

export type OpenPage = Pick<PublishedPage, 'token' | 'visibility'>;

/** The canvas of an artifact, in which the user's other devices find the pages that this one has made. */
export type PagesInCanvas = {
  read: () => PublishedPage[];
  /** Takes over what the others have saved. */
  refresh: () => Promise<unknown>;
  keep: (pages: PublishedPage[]) => void;
};

function readRecord(record: unknown): PublishedPage[] {
  const { pages, tokens, unlisted } = asRecord(record);
  const isUnlisted = new Set(asTexts(unlisted));
  // Earlier versions noted only the open pages, and the first one their tokens alone: such a page may be a public one.
  const earlier = asTexts(tokens).map(
    (token): PublishedPage => ({ token, visibility: isUnlisted.has(token) ? 'unlisted' : 'public', at: 0 }),
  );
  return joinPublishedPages(readPublishedPages(pages), earlier);
}

/** The pages of which this device knows from what they were made. */
export async function readNotedPages(): Promise<string[]> {
  const noted = (await records.ids()).map(async (id) => readRecord(await records.at(id).read()));
  return (await Promise.all(noted)).flat().map(({ token }) => token);
}

/**
 * The pages that were made from one artifact and that others may open. The app remembers them, since the service
 * doesn't tell from what a page was made, nor who may see it: the canvas for all devices of the user, and this device
 * for when the artifact is in no canvas any more.
 */
export function openPagesOf(artifactId: string) {
  const record = records.at(artifactId);
  const inTurn = createTaskQueue();
  let canvas: PagesInCanvas | undefined;

  const readAll = async () => joinPublishedPages(readRecord(await record.read()), canvas?.read());

  return {
    showIn(pages: PagesInCanvas) {
      canvas = pages;
    },
    /** Each learns from the other: the canvas may have been closed when a page was made. */
    async refresh() {
      await canvas?.refresh();
      canvas?.keep(await readAll());
    },
    /** With those that were closed. */
    readAll: () => inTurn(readAll),
    read: (): Promise<OpenPage[]> =>
      inTurn(async () => (await readAll()).filter(({ visibility }) => visibility !== 'private')),
    note: ({ token, visibility }: OpenPage) =>
      inTurn(async () => {
        const known = await readAll();
        const at = Math.max(await serviceTime(), ...known.map((page) => page.at + 1));
        const pages = joinPublishedPages(known, [{ token, visibility, at }]);
        await record.write({ pages });
        canvas?.keep(pages);
      }),
  };
}
